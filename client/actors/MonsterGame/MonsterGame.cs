using Kessar.Engine;

namespace Kessar;

/// <summary>
/// A monster of the map, or the pet of a character. The server reports what happens to it; between two messages
/// it roams, rests, attacks and falls by itself. x and y are its feet.
/// </summary>
public partial class MonsterGame : mObj
{
    /// <summary>Kinds of motion: stands, walks (three kinds alike), flies, flies and perches, hides.</summary>
    public const sbyte T_DUNG = 0, T_DI = 1, T_JUMP = 2, T_LET = 3, T_FLY = 4, T_FLY_DAU = 5, T_HIDE = 6;

    /// <summary>States. Gone, dying, resting, attacking, perched, moving, dropping back, flinching; the last three do nothing by themselves.</summary>
    public const sbyte S_INHELL = 0, S_DEADFLY = 1, S_STAND_WAIT = 2, S_ATTACK = 3, S_STAND_FLY = 4, S_WALK = 5, S_FALL = 6,
        S_DAMAGE = 7, S_NOTACTIVE = 8, S_DISSAPPEAR = 9, S_STANDWALK = 10;

    /// <summary>The id of all pets; other monsters have their index in the server's list.</summary>
    const int PET = -1;

    /// <summary>Ticks of an upward motion that a fall begins with, and steps of a recoil.</summary>
    const int RISE = 5, RECOIL = 4;

    public int hp, maxHp, x, y, templateId;

    /// <summary>The element: it colours the health bar.</summary>
    public int sys;
    public short id, levelBoss, level;
    public bool isBoss, removeWhenDie;

    /// <summary>Right 1, left -1; dirV, for flying monsters: down 1, up -1.</summary>
    public sbyte dir = 1;
    public int dirV = 1;

    /// <summary>Counters of the current state: ticks or the speed down, the drift sideways, the pause after a bounce.</summary>
    public int status, p1, p2, p3, timeStatus, frameIndex;

    /// <summary>The middle of the area in which the monster roams.</summary>
    public int xFirst, yFirst;
    public long timeCurrent;

    /// <summary>Effects on the monster.</summary>
    public bool isDisable, isDontMove, isDontAttack, isDownDie, isFire, isAm, isIce, isWind, isThieuDotTavrix, isDownMoveQuyenTruc;

    /// <summary>Has the title of a double.</summary>
    public bool isTheThan;

    /// <summary>The current attack: on a character, a dummy or another monster, and what it will do.</summary>
    public Char cFocus;
    public BuNhin bFocus;
    public MonsterGame monsterToAttack;
    public sbyte typeAtt, typeAtk, typeTool;
    public short idSkill_atk;
    public int dame, dameMp;
    public bool isDontTruDame, isBusyAttackSomeOne = true;

    /// <summary>The attacker from whom the monster recoils.</summary>
    public Char damageBy;
    public bool damageThenDie;

    public ChatPopupEff chatPopup;

    /// <summary>The character last seen attacking monsters, whose skill shapes how they fall.</summary>
    public static Char interestChar;

    /// <summary>How long walking monsters rest, in milliseconds; the same for all.</summary>
    public static long timewait;
    public static int INDEX_LAYER_PET;

    public MonsterGame() => cata = T_MOB;

    public MonsterGame(int mobId, bool isDisable, bool isDontMove, bool isFire, bool isIce, bool isWind, bool isAm,
        bool isThieuDotTavrix, int templateId, int sys, int hp, int level, int maxHp, int pointx, int pointy, int status,
        int levelBoss, bool isBoss, bool removeWhenDie, bool isDontAttack, bool isDownDie) : this()
    {
        (id, this.templateId, this.sys, this.hp, this.maxHp) = ((short)mobId, templateId, sys, hp, maxHp);
        (this.level, this.levelBoss, this.isBoss, this.removeWhenDie) = ((short)level, (sbyte)levelBoss, isBoss, removeWhenDie);
        (this.isDisable, this.isDontMove, this.isDontAttack, this.isDownDie) = (isDisable, isDontMove, isDontAttack, isDownDie);
        (this.isFire, this.isIce, this.isWind, this.isAm, this.isThieuDotTavrix) = (isFire, isIce, isWind, isAm, isThieuDotTavrix);
        placeAt((short)pointx, (short)pointy);
        this.status = templateId is 168 or 175 or 179 or 202 ? S_NOTACTIVE : (sbyte)status;
        if (getTemplate() is { spr: null } template) template.loadSprite();
        timewait = Util.random(2000, 3500);
    }

    public override float X() => x;
    public override float Y() => y;
    public override int H() => getTemplate()?.h ?? 0;
    public override int W() => getTemplate()?.w ?? 0;
    public override int getHP() => hp;
    public override int getMaxHP() => maxHp;
    public override string getName() => getTemplate()?.name;
    public override int getStatus() => status;

    public override Color getHPColor() => sys is >= 2 and <= 4 ? colorHe[sys - 1] : colorHe[0];

    public MonsterGameTemplate getTemplate() => ManagerDataGame.listMonsterTemplate?[templateId];

    public bool checkDie() => hp <= 0 || status < S_STAND_WAIT;

    public void setStatus(int s) => status = s;

    public bool iBoss() => isBoss;

    /// <summary>Makes the monster flinch, if it is alive.</summary>
    public override void setInjure()
    {
        if (hp > 0 && status >= S_STAND_WAIT) (frameIndex, timeStatus, status) = (0, RECOIL, S_DAMAGE);
    }

    public void setAttack(Char c)
    {
        (cFocus, typeAtt, isBusyAttackSomeOne) = (c, ON_CHAR, true);
        (status, p1, p2, frameIndex) = (S_ATTACK, 0, 0, 0);
    }

    /// <summary>Attacks a dummy. An attack on a character that has begun lands first.</summary>
    public void setAttack(BuNhin b)
    {
        if (isBusyAttackSomeOne) endAttack();
        (bFocus, typeAtt) = (b, ON_DUMMY);
        (status, p1, p2, frameIndex) = (S_ATTACK, 0, 0, 0);
    }

    public void setTypeAtk(short idSkill_atk, sbyte typeAtk, sbyte typeTool) =>
        (this.idSkill_atk, this.typeAtk, this.typeTool) = (idSkill_atk, typeAtk, typeTool);

    public void attackOtherMonster(MonsterGame m) => monsterToAttack = m;

    /// <summary>Lets the monster fall out of view.</summary>
    public void startDie()
    {
        (hp, damageBy) = (0, null);
        fallDead(-4 * dir);
    }

    void fallDead(int drift) => (status, p1, p2, p3, frameIndex) = (S_DEADFLY, -RISE, drift, 0, 0);

    /// <summary>Removes the monster at once, with all that is drawn on it. An attack that has begun still lands.</summary>
    public void startDieNow()
    {
        if (isBusyAttackSomeOne) endAttack();
        (p1, p2, timeStatus, status) = (0, 0, 0, S_INHELL);
        close();
    }

    /// <summary>Puts the monster back at its place, whatever it was doing.</summary>
    public void revive()
    {
        (status, p1, p2, p3) = (S_WALK, 0, 0, 0);
        (x, y, damageThenDie) = (xFirst, yFirst, false);
    }

    /// <summary>Puts the monster at a place, around which it roams from now on.</summary>
    public void placeAt(int toX, int toY) => (x, y) = (xFirst, yFirst) = (toX, toY);
}
