using System.Globalization;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// A companion for a limited time; its owner updates and draws it. The hero's own finds its path here and reports it,
/// those of others follow the reports. It attacks what the server tells it to.
/// </summary>
public class SumonQuyenTruc : Char
{
    // It walks back when its owner is farther away than LEASH, and helps only within SIGHT.
    const int LEASH = 70, SIGHT = 200;

    // Between these distances it walks up to its owner's target.
    const int NEAR_TARGET = 48, FAR_TARGET = 120;

    const int REACH = 24, LINE = 8;

    // Ticks between two searches for a path.
    const int SEARCH_PAUSE = 15;

    int searchPause;

    public mTextMesh textSumon, MyTextTimeLive;
    public Char parent;

    /// <summary>Its owner is the hero.</summary>
    public bool isMe;

    /// <summary>On its way to its owner or a target.</summary>
    public bool isMove;
    public MonsterGame monsterAtt;
    public Char charAtt;

    /// <summary>Seconds; -1 when they are over or not counted.</summary>
    public short timeLive;

    public SumonQuyenTruc() => typeC = C_SUMON_QUYEN_TRUC;

    protected override Char owner => parent;
    protected override bool isSteered => isMe;
    protected override (int floor, int water) landingSpeeds => (4, 6);

    protected override void speedUpFall() => pullDown();

    protected override void report(bool isUpdate) => Service.gI().sumonQuyenTrucMove((int)x, (int)y, isUpdate);
    protected override void report(float dx, float dy) => Service.gI().sumonQuyenTrucMove((int)x, (int)y, dx, dy, statusM);

    public void updateSumon()
    {
        if (isMe) updateSetMove();
        updateKeyChar();
        updateBuocChan();
        updateSkillPaint();
        HP = Math.Min(HP, maxHP);
        tick = (tick + 1) % 100;
        updateListMove();
        updateMotion();
    }

    /// <summary>Arrives on a new map with its owner, and forgets what it was about to do.</summary>
    public void joinOwner()
    {
        stopFindPath();
        isMove = false;
        (monsterAtt, charAtt, monsterFocus, charFocus) = (null, null, null, null);

        arriveAt(parent.x, parent.y);
        (dir, vx, vy) = (parent.dir, 0, 0);
        setStatus(S_FALL);
    }

    void updateSetMove()
    {
        // A walk without a path ends here.
        if (isMove && !isFindPath && !isAutoTask) finishFindPath();
        if (searchPause > 0) searchPause--;
        if (isMove || searchPause > 0 || parent.statusM is not (S_STAND or S_RUN)) return;

        mObj target = parent.monsterFocus != null ? parent.monsterFocus : parent.charFocus;
        if (target != null && distanceTo(parent) <= SIGHT)
        {
            if (distanceTo(target) is > NEAR_TARGET and <= FAR_TARGET) setMoveAutoToTarget(target);
        }
        else if (distanceTo(parent) > LEASH) setMoveAutoToTarget(parent);
    }

    public override void setMoveAutoToTarget(mObj obj)
    {
        (objFocusMove, isMove, searchPause) = (obj, true, SEARCH_PAUSE);
        moveAutoToTarget((int)obj.X(), (int)obj.Y());
    }

    public override void finishFindPath()
    {
        isMove = false;
        doAttack();
    }

    public void setAttackMonster(MonsterGame m)
    {
        (monsterAtt, charAtt) = (m, null);
        approach(m);
    }

    public void setAttackChar(Char c)
    {
        (monsterAtt, charAtt) = (null, c);
        approach(c);
    }

    void approach(mObj target)
    {
        if (isMe && distanceTo(target) > REACH) setMoveAutoToTarget(target);
        else doAttack();
    }

    // Attacks once for each order of the server.
    void doAttack()
    {
        mObj target = monsterAtt != null ? monsterAtt : charAtt;
        if (target == null || ManagerDataGame.sks?.ElementAtOrDefault(0) is not { } plainAttack) return;

        setSkillPaint(plainAttack, 0);
        turnTo(target);
        (monsterFocus, charFocus) = (monsterAtt, charAtt);
        listAttactMonster = monsterAtt == null ? null : [monsterAtt];
        listAttackChar = charAtt == null ? null : [charAtt];
        (monsterAtt, charAtt) = (null, null);
    }

    public override void updateTime()
    {
        if (timeLive >= 0) timeLive--;
        if (timeLive < 0) clean(ref MyTextTimeLive);
        else MyTextTimeLive?.setText(timeLive.ToString(CultureInfo.InvariantCulture));
    }

    public void fixupdateSumon()
    {
        fixupdateChar();
        placeRoot();
        obj.Active = statusM != S_HIDE && !isRushing && !isConcealed;
        if (!obj.Active || !GameCanvas.isPaint(x, y))
        {
            dropOutOfView();
            return;
        }
        if (GameCanvas.isShowUI) paintTexts();
        fixupdateEffChar();
    }

    void paintTexts()
    {
        if (textName == null) textName = createLabel(PlainText.Of(name), mTextMesh.TAHOMA_7_WHITE, "textName");
        if (isQuyenTruc && textSumon == null) textSumon = createLabel(mText.conRoi, mTextMesh.TAHOMA_7_BLUE1, "textTime");
        if (timeLive >= 0 && MyTextTimeLive == null)
            MyTextTimeLive = createLabel(timeLive.ToString(CultureInfo.InvariantCulture), mTextMesh.TAHOMA_7_YELLOW, "MyTextTimeLive");

        paintLine(textName, 1);
        paintLine(textSumon, 2);
        paintLine(MyTextTimeLive, 3);
    }

    void paintLine(mTextMesh label, int line)
    {
        if (label != null) centre(label, -h - line * LINE);
    }
}
