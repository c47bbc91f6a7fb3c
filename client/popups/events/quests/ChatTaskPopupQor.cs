using Kessar.Engine;

namespace Kessar;

/// <summary>An NPC's words about a quest, with the answers to choose from. Quest guidance chooses the answer itself.</summary>
public class ChatTaskPopupQor : PopupQor
{
    // Milliseconds for reading, before guidance answers.
    const int READING_TIME = 5000;

    const int FREE_LINES = 5, LINE_HEIGHT = 15, ANSWER_PITCH = 60, FOCUS_TINT = 0xFBC3C3;

    // The last quest after which guidance goes on.
    const int LAST_LED_QUEST = 30;

    // The step with an escort: its text stays until the player clicks on it.
    static readonly (int Quest, int Step) escort = (17, 1);

    // The steps after whose talk guidance goes on, by quest.
    static readonly Dictionary<int, int[]> stepsThatGoOn = new()
    {
        [0] = [0, 1, 2, 3, 4, 5, 6], [1] = [0, 5], [3] = [0, 1, 2], [4] = [1], [5] = [1], [6] = [1], [7] = [1, 6, 11, 16],
        [8] = [1, 2, 3, 4, 5], [9] = [1], [10] = [0], [12] = [1], [13] = [1], [14] = [0, 1], [15] = [0, 1, 2, 3, 4], [16] = [0, 1],
        [18] = [1, 3], [19] = [1], [20] = [1], [21] = [1], [22] = [0, 1], [23] = [1], [24] = [1], [25] = [1], [26] = [1], [27] = [1],
        [28] = [1], [29] = [1], [30] = [1],
    };

    public static ChatTaskPopupQor me;

    public static ChatTaskPopupQor gI() => me ??= new();

    public float w = SpeechBox.WIDTH, h;
    public List<CommandGame> vmenu = [];
    public NpcGame npc;
    public string info;

    /// <summary>Shown in place of the NPC's name.</summary>
    public string nameTask = "";

    /// <summary>After a refusal, and in a side quest, a click beside the answers only closes the box.</summary>
    public bool isError, isTaskPhu;

    /// <summary>When the time for reading began; 0 if the box does not answer by itself.</summary>
    public long timeNhanNV;

    /// <summary>Guidance by the main quest answers without the player.</summary>
    public bool answersByItself => timeNhanNV > 0 && MapScr.isClickTaskMain;

    /// <summary>The highlighted answer; -1 for none.</summary>
    public int indexFocus = -1;

    /// <summary>The answer that accepts the offered quest; -1 if none is offered.</summary>
    int accept => vmenu.FindIndex(static answer => mText.says(answer.caption, mText.nhan));

    static bool isEscorting => Char.itMe().questStep == escort;

    public void start(string info, string[] menu, NpcGame npc)
    {
        GameCanvas.endPopup();
        (this.info, this.npc) = (info, npc);
        vmenu = [.. (menu ?? []).Select(caption => new CommandGame(caption, this, 0))];

        openCover("ChatTaskPopup", Modal.CLEAR).onTap(new IActionButton(this, IActionButton.T_BG, 0));
        modal.setKeys(objBg, objBg);
        int linesBeyond = Math.Max(0, info.Split('\n').Length - FREE_LINES);
        string speaker = string.IsNullOrEmpty(nameTask) ? npc?.template.name.ToUpperInvariant() ?? "" : nameTask;
        speech = new(objBg, speaker, info, SpeechBox.LEAST_HEIGHT + LINE_HEIGHT * linesBeyond, vmenu.Count > 0);
        h = speech.h;
        if (npc != null) speech.keepClearOf(npc);
        foreach ((int i, UIImage answer) in speech.addAnswers(vmenu, ANSWER_PITCH, i => new IActionButton(this, IActionButton.T_BUTTON, i)).Index())
        {
            if (i == indexFocus) answer.Color = mUILib.getColor(FOCUS_TINT);
            if (i == 0 || i == indexFocus) modal.setKeys(answer, objBg);
        }
    }

    public void clickButton(int type, int index)
    {
        bool isAnswer = type == IActionButton.T_BUTTON, isPutOff = accept >= 0 && index != accept;
        if (isAnswer && !isPutOff) speech.stay();
        close();
        if (isAnswer)
        {
            MySound.playClick();
            if (isPutOff) leaveOpen();
            Service.gI().getTask(npc.template.npcTemplateId, index, -1);
        }
        else if (vmenu.Count > 0) leaveOpen();
        else if (!isTaskPhu) actOnWords();
        isTaskPhu = false;
    }

    // Ends guidance, which would only lead back to the same question.
    void leaveOpen()
    {
        bool hasRouteAsked = isTaskPhu ? MapScr.isClickTaskPhu : MapScr.isClickTaskMain || MapScr.isClickTaskOrder;
        if (hasRouteAsked) MapScr.gI().clearImgAuto();
    }

    // Three texts begin a lesson; after others, guidance may go on.
    void actOnWords()
    {
        MapScr map = MapScr.gI();
        if (mText.says(info, mText.TASK_6)) GameCanvas.setTaskUI(TutorialStep.MENU);
        else if (mText.says(info, mText.USE_THUC_AN))
        {
            map.doHanhTrang();
            InfoMeObj.addInfo(mText.chonThucAnDeSuDung);
            map.clearImgAuto();
        }
        else if (mText.says(info, mText.BUY_THUC_AN)) GameCanvas.pointAtShop();
        else if (!isError) goOn(map, Char.itMe());
    }

    static void goOn(MapScr map, Char hero)
    {
        if (MapScr.isClickTaskOrder)
        {
            map.clearImgAuto();
            return;
        }
        if (isEscorting) hero.closeEffTask();
        bool goesOn = hero.taskMaint is { } quest
            ? stepsThatGoOn.GetValueOrDefault(quest.taskId, []).Contains(quest.index)
            : hero.ctaskId is >= 1 and <= LAST_LED_QUEST;
        if (MapScr.isClickTaskMain && goesOn) map.clickTaskAuto(null, true);
    }

    public override void update()
    {
        if (!answersByItself || GameCanvas.getTime() - timeNhanNV <= READING_TIME) return;
        timeNhanNV = 0;
        if (accept >= 0) clickButton(IActionButton.T_BUTTON, accept);
        else if (vmenu.Count == 0 && !isEscorting) clickButton(IActionButton.T_BG, 0);
    }

    public override void performPopup(short idAction, short indexAction)
    {
        if (idAction == 0) Service.gI().getTask(npc.template.npcTemplateId, MenuQor.gI().index, -1);
    }

    public override void close()
    {
        MapScr.CloseWait();
        nameTask = "";
        base.close();
    }

    public class IActionButton(ChatTaskPopupQor me, sbyte type, int index) : IActionQor
    {
        public const sbyte T_BG = 0, T_BUTTON = 1;

        public void performAction() => me.clickButton(type, index);
    }
}
