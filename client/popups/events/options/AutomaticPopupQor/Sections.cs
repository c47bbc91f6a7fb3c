/*
 * Builds the auto-play window as one scrolling page and ties its controls to the settings. init
 * opens the window, fills one page above and one below the place of the badges, and lets a watch
 * on the badge list lay them out. Most controls write straight to static settings or to arrays in
 * MapScr, while the badge is only a working copy until the window closes. Two flags record changes
 * to the clone's threshold and the cloak, which apply handles at closing.
 */
namespace Kessar;

// The window: one long page, section by section.
public partial class AutomaticPopupQor
{
    const int FULL_HEIGHT = 245, LOW_HEIGHT = 210, TOP_STONE = 11;

    // Indices in the tables of captions and hints.
    const int SKILLS = 0, CHASE = 1, MONSTERS = 2, TARGET = 3, PICKING = 4, FOOD = 5, REVIVAL = 6, BADGES = 7, BUFFS = 8, CLOAK = 9;
    /// <summary>
    /// Differs from REVIVAL: the caption stands at 6 in its table, but the hint at 5 in the other.
    /// </summary>
    const int REVIVAL_HINT = 5;
    /// <summary>
    /// Indices in AUTO_TEXT, a different table from the one of the headers.
    /// </summary>
    const int USE_HP = 0, USE_MP = 1, REVIVALS = 2, USE_CLONE_MP = 3;

    public int w = 370, h;

    public void init()
    {
        // A screen 245 high or lower gets the low window; from 246 on, the full height fits.
        h = GameCanvas.h > FULL_HEIGHT ? FULL_HEIGHT : LOW_HEIGHT;
        WindowFrame frame = openWindow("AutomaticPopup", w, h, mText.auto, close, y: 10, border: LoadData.sprBgPopup);
        MapScr.gI().loadOtherBuffs();
        // A working copy. apply compares it with the hero's badge at closing and sends it only if
        // it differs.
        typeHuyHieu = Char.itMe().typeHuyHieu;
        // The instance is reused, so flags left from the last opening would make apply repeat work
        // for changes not made this time.
        isChangeMPPhanThan = isChangeCloak = false;

        ScrollList list = new(frame.body, 0, 0, w - 24, h - 24);
        modal.keys.text = list.view;
        // Two pages, so that the badges can be put between them or replaced without building the
        // other controls again.
        SettingsPage above = new(list), below = new(list);
        addPotions(above);
        addSkills(above);
        addBuffs(above);
        addTargets(above);
        addCloak(above);
        addPicking(above);
        addCare(above);
        below.addHeader(mText.hideFashion);
        below.addYesNo(() => isHideFashion, isYes => isHideFashion = isYes);
        addRevivals(below);
        // Only the badges can change while the window is open. If there are none at first, they come last, so that they move nothing.
        bool hasBadges = Char.itMe().listHuyHieu.Count > 0;
        // A list's hash code belongs to the object, not to its contents: a new list object changes
        // the watched value, but a badge added to the same list does not. hasBadges is read once,
        // so the place of the badges stays fixed while the window is open.
        StateWatch.on(objBg, () => Char.itMe().listHuyHieu.GetHashCode(),
            () => SettingsPage.show(list, hasBadges ? [above, badges(list), below] : [above, below, badges(list)]));
    }

    static void addRevivals(SettingsPage page)
    {
        page.addHeader(mText.TEXT_BG_AUTO[REVIVAL], mText.TEXT_BG_AUTO_INFO[REVIVAL_HINT]);
        // The slider's position is the count itself, not a share of a maximum: position 30 means
        // 30 revivals.
        page.addSliders(new SettingsPage.Scale(mText.AUTO_TEXT[REVIVALS], numberHoiSinh, $"{numberHoiSinh}", count =>
        {
            numberHoiSinh = (sbyte)count;
            return $"{count}";
        }));
    }

    void addPotions(SettingsPage page)
    {
        page.addSliders(threshold(USE_HP, perHp, percent => perHp = percent), threshold(USE_MP, perMp, percent => perMp = percent));
        // Any move sets the flag, even one back to the old value, and apply then sends this
        // threshold in a message of its own.
        page.addSliders(threshold(USE_CLONE_MP, perMpPhanThan, percent => (perMpPhanThan, isChangeMPPhanThan) = (percent, true)));
    }

    /// <summary>
    /// The slider's percentage fits in an sbyte, whose top is 127. The set action stores it, and
    /// the returned text goes into the figure.
    /// </summary>
    static SettingsPage.Scale threshold(int caption, int percent, Action<sbyte> set) => new(mText.AUTO_TEXT[caption], percent, $"{percent}%", moved =>
    {
        set((sbyte)moved);
        return $"{moved}%";
    });

    /// <summary>Adds a row for the hero and one for each clone.</summary>
    static void addSkills(SettingsPage page)
    {
        foreach ((int set, short[] ids) in (MapScr.arrSelectKey ?? []).Index())
        {
            // Ids of zero or less become null instead of being dropped, so each skill keeps its
            // slot. In [5, 0, 7], skill 7 stays at slot 2, where its tick is.
            Skill[] skills = Array.ConvertAll(ids ?? [], id => id > 0 ? ManagerDataGame.getSkillTemplate(id) : null);
            List<SettingsPage.Icon> icons = iconsOf(skills, () => MapScr.isAutoSelectSkill?.ElementAtOrDefault(set),
                skill => skill.template.type is Skill.S_CLICK_USE_ATTACK or Skill.S_CLICK_NPC or Skill.S_CLICK_LIVE);
            // Checked before the header is added, so a set without listed skills leaves no bare
            // header.
            if (icons.Count == 0) continue;
            page.addHeader(mText.TEXT_BG_AUTO[SKILLS] + (set == 0 ? "" : $" {mText.phanThan} {set}"));
            page.addIcons(icons, perRow: 5);
        }
    }

    static void addBuffs(SettingsPage page)
    {
        List<SettingsPage.Icon> icons = iconsOf(MapScr.listSkillBuff ?? [], () => MapScr.isAutoSelectSkillBuff[MapScr.key], _ => true);
        if (icons.Count == 0) return;
        page.addHeader(mText.TEXT_BG_AUTO[BUFFS] + (Char.itMe().isPhanThan() ? mText.cuaPhanThan : ""));
        page.addIcons(icons, perRow: 5);
    }

    /// <summary>The icons of the skills, with their ticks. These are looked up each time: the server may replace or remove them meanwhile.</summary>
    static List<SettingsPage.Icon> iconsOf(Skill[] skills, Func<bool[]> ticks, Predicate<Skill> isListed)
    {
        List<SettingsPage.Icon> icons = [];
        foreach ((int slot, Skill skill) in skills.Index())
            if (skill != null && isListed(skill)) icons.Add(new(skill.template.iconId, () => ticks()?.ElementAtOrDefault(slot) == true, () => toggle(slot)));
        return icons;

        // Flips the tick in the array that is current at the click. If that array is gone or too
        // short, the comparison is false and the click does nothing.
        void toggle(int slot)
        {
            if (slot < ticks()?.Length) ticks()[slot] ^= true;
        }
    }

    static void addTargets(SettingsPage page)
    {
        page.addHeader(mText.TEXT_BG_AUTO[CHASE], mText.TEXT_BG_AUTO_INFO[CHASE]);
        page.addChoice(mText.TEXT_DUOI_THEO, () => isTheoDuoiMucTieu ? 0 : 1, index => chase(index == 0));

        page.addHeader(mText.TEXT_BG_AUTO[MONSTERS], mText.TEXT_BG_AUTO_INFO[MONSTERS]);
        // Pairs are compared by value, so three monsters of one kind give one box. The list is
        // taken at opening and does not follow later arrivals.
        List<(int Id, string Name)> kinds = [.. MapScr.listMob.Select(monster => ((int)monster.templateId, monster.getTemplate().name)).Distinct()];
        // The box for any kind comes last, and only if there are monsters; otherwise the header
        // stands alone.
        if (kinds.Count > 0) kinds.Add((MapScr.ANY_KIND, mText.ALL));
        // If the chosen kind is not among these, FindIndex gives -1 and no box is ticked, but the
        // setting stays until a click. A choice also clears questPrey.
        page.addChoice([.. kinds.Select(kind => kind.Name)], () => kinds.FindIndex(kind => kind.Id == idTemplateMobAutoFire),
            index => (idTemplateMobAutoFire, MapScr.questPrey) = ((short)kinds[index].Id, null));

        page.addHeader(mText.TEXT_BG_AUTO[TARGET], mText.TEXT_BG_AUTO_INFO[TARGET]);
        // The box's index is stored as the setting, so the captions must keep the order of the T_
        // constants; isHuntingPlayers relies on index 1.
        page.addChoice(mText.TEXT_CHON_MUC_TIEU, () => typeChonMucTieu, index => typeChonMucTieu = (sbyte)index);
    }

    /// <summary>Switches the pursuit of targets. On auto-play's map, the hero's current place becomes the one to come back to.</summary>
    static void chase(bool isChasing)
    {
        isTheoDuoiMucTieu = isChasing;
        if (iDMapAuto == LoadMapgame.mapID) MapScr.checkMapAuto(true);
    }

    void addCloak(SettingsPage page)
    {
        page.addHeader(mText.TEXT_BG_AUTO[CLOAK]);
        // The choice is stored at once, but the hero's look is refreshed only at closing, because
        // of the flag.
        page.addChoice(mText.TEXT_FASHION, () => typeThoiTrang, index => (typeThoiTrang, isChangeCloak) = ((sbyte)index, true));
    }

    static void addPicking(SettingsPage page)
    {
        page.addHeader(mText.TEXT_BG_AUTO[PICKING], mText.TEXT_BG_AUTO_INFO[PICKING]);
        // Here too the index is the stored value, so the captions must follow T_KHONG_NHAT,
        // T_NHAT_TAT_CA and T_NHAT_VP_HUU_DUNG.
        page.addChoice(mText.TEXT_NHAT_VAT_PHAM, () => typeNhatVP, index => typeNhatVP = (sbyte)index);
        page.addSliders(new SettingsPage.Scale(mText.rock, levelDaNhat * 100 / TOP_STONE, $"{levelDaNhat + 1}", percent =>
        {
            // Levels run from 0 to 11 and are shown as 1 to 12. The division cuts off: 9% gives 0,
            // shown as 1; 50% gives 5, shown as 6; only 100% gives 11.
            levelDaNhat = (sbyte)(percent * TOP_STONE / 100);
            return $"{levelDaNhat + 1}";
        }));
    }

    static void addCare(SettingsPage page)
    {
        page.addHeader(mText.TEXT_BG_AUTO[FOOD]);
        // These two boxes switch independently, unlike those of addChoice.
        page.addBoxes(
        [
            new(mText.TEXT_DUNG_THUC_AN[0], () => isDungTA, () => isDungTA = !isDungTA),
            new(mText.TEXT_DUNG_THUC_AN[1], () => isDungDang, () => isDungDang = !isDungDang),
        ]);
        page.addHeader(mText.quayLaiDiemCu);
        page.addYesNo(() => isGoBack, isYes => isGoBack = isYes);
    }

    /// <summary>Lists the badges. A click on the chosen one takes it off.</summary>
    SettingsPage badges(ScrollList list)
    {
        SettingsPage page = new(list);
        List<HuyHieuObj> badges = Char.itMe().listHuyHieu;
        // An empty page has no length, so it takes no room in the list.
        if (badges.Count == 0) return page;
        page.addHeader(mText.TEXT_BG_AUTO[BADGES]);
        // Clicks change only the working copy. With a badge of type 3, the first click sets 3 and
        // the second sets -1, for none.
        page.addBoxes([.. badges.Select(badge => new SettingsPage.Box(
            ManagerDataGame.getHuyHieuTemplate(badge.type)?.name ?? "",
            () => typeHuyHieu == badge.type,
            () => typeHuyHieu = typeHuyHieu == badge.type ? (sbyte)-1 : badge.type,
            () => GameCanvas.getTimeString(badge.time)))]);
        return page;
    }
}
