using System.Numerics;
using Kessar.Engine;

namespace Kessar;

/// <summary>
/// The button of the scrolls in the bag. A tap fires the chosen one; held, it fans them all out, and the one that the finger
/// is lifted from is chosen and fired.
/// </summary>
class ScrollWheel
{
    // Milliseconds after which a press is no tap.
    const int HOLD_TIME = 400;

    // The fan: degrees of its first place and between two, its radius, how fast it opens, and when an entry counts as there.
    const int FIRST_ANGLE = 98, ANGLE_APART = 32, RADIUS = 65, EASE_RATE = 20, ARRIVED = 5;

    const int NOBODY = -1, NOWHERE = -1;

    /// <summary>One of each kind that the bag holds: the best.</summary>
    public readonly List<ItemGame> scrolls = [];
    readonly List<ItemGame> inBag = [];
    public bool isOpen;

    ScrollButton hub;
    ScrollButton[] fan = [];
    UIObject ring;
    long pressedAt;

    public UIObject root => hub?.click.image;

    ItemGame chosen => scrolls[MapScr.indexSelectQuyenTruc];

    // Reads the scrolls from the bag. If they have changed, the next paint builds the buttons anew; the chosen kind stays chosen.
    void followBag()
    {
        inBag.Clear();
        foreach (ItemGame item in Char.itMe().listItemBag ?? [])
            if (item?.template != null && item.isQuyenTruc()) offer(item);
        if (inBag.SequenceEqual(scrolls)) return;

        int index = scrolls.Count > 0 ? indexOf(inBag, chosen) : NOWHERE;
        if (index != NOWHERE) MapScr.indexSelectQuyenTruc = (sbyte)index;
        else if (MapScr.indexSelectQuyenTruc >= inBag.Count) MapScr.indexSelectQuyenTruc = 0;
        scrolls.Clear();
        scrolls.AddRange(inBag);
        if (root != null) root.Destroy();
        (hub, fan, isOpen, MapScr.quyenTruc) = (null, [], false, null);
    }

    void offer(ItemGame scroll)
    {
        int index = indexOf(inBag, scroll);
        if (index != NOWHERE)
        {
            if (inBag[index].upgrade >= scroll.upgrade) return;
            inBag.RemoveAt(index);
        }
        inBag.Add(scroll);
    }

    // The index of the scroll of that kind.
    static int indexOf(List<ItemGame> scrolls, ItemGame kind)
    {
        for (int i = 0; i < scrolls.Count; i++)
            if (scrolls[i].template.id == kind.template.id) return i;
        return NOWHERE;
    }

    public void paint(MapScr screen)
    {
        // Nothing changes while a finger holds the button.
        if (!ImageClickButton.isHeld(hub?.click)) followBag();
        if (scrolls.Count == 0) return;
        if (root == null) create(screen);
        hub.show(chosen);
        if (!isOpen) return;
        for (int i = 0; i < fan.Length; i++) fan[i].show(scrolls[i]);
    }

    void create(MapScr screen)
    {
        hub = new(screen, screen.objBg, SkillBar.middleOf(MapScr.xQuyenTruc, MapScr.yQuyenTruc));
        root.Name = "objBgQuyenTruc";
        createFan(screen);
        ring = mUILib.CreateImage(root, 0, 0, LoadData.sprBgSkill[1]);
        ring.Active = false;
        select(MapScr.indexSelectQuyenTruc);
    }

    public void createFan(MapScr screen)
    {
        if (root == null || fan.Length > 0) return;
        fan = [.. scrolls.Select(_ => new ScrollButton(screen, root, Vector2.Zero))];
        foreach (ScrollButton entry in fan) entry.click.image.Active = false;
    }

    public void select(ItemGame item)
    {
        followBag();
        int index = indexOf(scrolls, item);
        if (index != NOWHERE) select(index);
    }

    void select(int index)
    {
        MapScr.indexSelectQuyenTruc = (sbyte)index;
        MapScr.quyenTruc = ScrollButton.recipeOf(chosen);
    }

    public void press()
    {
        pressedAt = Input.Moment;
        showRing(Vector2.Zero);
    }

    public void release()
    {
        if (Input.Moment - pressedAt < HOLD_TIME) fire();
        close();
    }

    /// <summary>Each tick: the scrolls glide to their places, and the ring follows the finger.</summary>
    public void update()
    {
        if (root == null || !hub.click.isClick) return;
        if (!isOpen && Input.Moment - pressedAt >= HOLD_TIME) open();
        if (!isOpen) return;
        showRing(Vector2.Zero);
        for (int i = 0; i < fan.Length; i++)
        {
            Vector2 goal = placeOf(i);
            fan[i].moveTo(Vector2.Lerp(fan[i].place, goal, Math.Clamp(EASE_RATE * Clock.Delta, 0, 1)));
            if (fan[i].click.isEnter && Vector2.Distance(fan[i].place, goal) < ARRIVED) showRing(goal);
        }
    }

    static Vector2 placeOf(int entry)
    {
        int angle = Util.fixangle(FIRST_ANGLE + ANGLE_APART * entry);
        return new((RADIUS * Util.cos(angle)) >> 10, (-RADIUS * Util.sin(angle)) >> 10);
    }

    void showRing(Vector2 at)
    {
        if (ring == null) return;
        ring.Active = true;
        mUILib.setPosition(ring, at.X, at.Y);
    }

    public void open()
    {
        isOpen = true;
        foreach (ScrollButton entry in fan)
        {
            entry.click.image.Active = true;
            entry.moveTo(Vector2.Zero);
        }
        showRing(Vector2.Zero);
    }

    public void close()
    {
        int touched = isOpen ? Array.FindIndex(fan, static entry => entry.click.isEnter) : -1;
        fold();
        if (touched < 0) return;
        select(touched);
        fire();
    }

    /// <summary>Folds the scrolls away without choosing one.</summary>
    public void fold()
    {
        isOpen = false;
        if (root == null) return;
        hub.click.isClick = ring.Active = false;
        foreach (ScrollButton entry in fan) entry.click.isEnter = entry.click.image.Active = false;
    }

    public void fire()
    {
        if (scrolls.Count == 0) return;
        QuyenTrucTemplateQor recipe = ScrollButton.recipeOf(chosen);
        if (ScrollButton.secondsLeft(recipe) > 0) return;

        Char me = Char.itMe();
        bool isSummons = recipe.ID == QuyenTrucTemplateQor.T_TRIEU_HOI;
        bool isForMonsters = recipe.ID != QuyenTrucTemplateQor.T_NGUYEN_RUA;
        if (recipe.ID == QuyenTrucTemplateQor.T_GIAI) Service.gI().attackQuyenTrucChar(recipe.idItemTemplate, NOBODY);
        else if (me.monsterFocus != null && isForMonsters) Service.gI().attackQuyenTrucNpc(recipe.idItemTemplate, me.monsterFocus.id);
        else if (isSummons || me.isMeCanAttackOtherPlayer(me.charFocus))
            Service.gI().attackQuyenTrucChar(recipe.idItemTemplate, me.charFocus?.charID ?? NOBODY);
    }
}
