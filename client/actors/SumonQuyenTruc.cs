namespace Kessar;

/// A companion for a limited time; its owner runs and draws it.
public partial class SumonQuyenTruc : Char
{
    public mTextMesh textSumon, MyTextTimeLive;
    public Char parent;
    public bool isMe, isMove;
    public MonsterGame monsterAtt;
    public Char charAtt;
    public short timeLive;

    public SumonQuyenTruc() => typeC = C_SUMON_QUYEN_TRUC;

    public void updateSumon() { }

    public void fixupdateSumon() { }

    public void setAttackMonster(MonsterGame m) { }

    public void setAttackChar(Char c) { }
}
