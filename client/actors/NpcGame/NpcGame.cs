namespace Kessar;

/// <summary>An NPC: a character that stands on the map to be talked to.</summary>
public partial class NpcGame : Char
{
    /// <summary>Kinds of NPCs: indices of the templates.</summary>
    public const sbyte BINH_KHI = 0, PHONG_CU = 1, TRANG_SUC = 2, DUOC_PHAM = 3, TAP_HOA = 4, THU_KHO = 5, DA_LUYEN = 6,
        XA_PHU_LANG = 7, XA_PHU_TRUONG = 8, CHU_NHIEM_HOA = 9, CHU_NHIEM_THUY = 10, CHU_NHIEM_GIO = 11, TRUONG_LANG_TONE = 12,
        KHU_VUC = 13, GIAO_THU_1 = 14, GIAO_THU_2 = 15, GIAO_THU_3 = 16, CHAU_BA_REI = 17, TRUONG_LANG_CHAI = 18,
        TRUONG_LANG_KOJIN = 19, TRUONG_LANG_CHAKUMI = 20, TRUONG_LANG_ECHIGO = 21, TRUONG_LANG_SANZU = 22, TRUONG_LANG_OSHIN = 23,
        TIEN_TRANG = 24, DAU_TRUONG = 25, THUONG_NHAN = 26, TRU_CO_QUAN = 27, KY_TRAN = 28;

    const int TASK_WAITS = 57, TASK_DONE = 62;

    public NpcGameTemplate template;
    public int npcId, sys;
    public bool isFocus = true;

    public NpcGame() => (catalory, cata) = (NPC, T_NPC);

    public NpcGame(int npcId, int status, int x, int y, int templateId) : this()
    {
        (this.npcId, statusM, this.x, this.y) = (npcId, status, x, y);
        template = ManagerDataGame.listNpcTemplate[templateId];
        name = template.name;
        loadPictures();
    }

    public override void update()
    {
        if (obj != null) mSpriteRender.setPositionObj(obj, x, y);
        int mark = effTask == null ? getTaskMark() : 0;
        if (mark > 0) callEffTask(mark);
        base.update();
    }

    /// <summary>The mark of the hero's quest over this NPC; 0 for none.</summary>
    int getTaskMark()
    {
        Char me = itMe();
        TaskGame task = me.taskMaint;
        bool isLast = task != null && task.index + 1 == task.subNames.Length;
        bool isPupil = me.ctaskId is (9 or 10) && me.classId > 0;
        bool isOwnMaster = me.classMainID > 0 && QuestTables.schoolOf(me.classMainID).master == template.npcTemplateId;
        if (isPupil && isOwnMaster)
            return task == null ? TASK_WAITS : isLast ? TASK_DONE : 0;
        return MapScr.gI().getTaskNpcId() != template.npcTemplateId ? 0 : isLast ? TASK_DONE : TASK_WAITS;
    }

    /// <summary>Removes the marks, which are then chosen anew.</summary>
    public static void clearEffTask()
    {
        foreach (NpcGame npc in MapScr.listNpc) npc.closeEffTask();
    }

    /// <summary>Hides the NPC until the server shows it again.</summary>
    public void hide()
    {
        setStatus(S_HIDE);
        chatPopup = null;
    }
}
