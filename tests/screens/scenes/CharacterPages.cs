/*
 * Scenes of the character window's other tabs, of another player's window and of two tutorial
 * steps. Most go through openPage, which trains the sample hero, applies the scene's change, opens
 * the window and picks the tab; viewPlayer does the like for the other window. Helpers such as
 * unschool, saddle and collect are such changes and run before the window opens.
 */
namespace Kessar.Tests;

partial class Scenes
{
    static readonly Scene[] characterPages =
    [
        new("page-skills", () => openPage(BagPopupQor.TAB_SKILLS).clickSkill(1)),
        new("page-skills-unlearnt", () => openPage(BagPopupQor.TAB_SKILLS).clickSkill(9)),
        new("page-skills-none", () => openPage(BagPopupQor.TAB_SKILLS, unschool)),
        new("page-keys", chooseKey),
        new("page-potential", () => openPage(BagPopupQor.TAB_POTENTIAL).clickCellTiemNang(0, 1)),
        new("page-potential-none", () => openPage(BagPopupQor.TAB_POTENTIAL, unschool)),
        new("page-account", () => openPage(BagPopupQor.TAB_ACCOUNT).performPopup(BagPopupQor.EYE, 0)),
        new("page-account-none", () => openPage(BagPopupQor.TAB_ACCOUNT, unschool)),
        new("page-mounts", () => openPage(BagPopupQor.TAB_MOUNTS, saddle).clickItemThuCuoi(MountPage.RIDDEN)),
        new("page-mounts-none", () => openPage(BagPopupQor.TAB_MOUNTS)),
        new("page-collection", () => openPage(BagPopupQor.TAB_COLLECTION, collect)),
        new("page-collection-locked", () => openPage(BagPopupQor.TAB_COLLECTION, _ => Samples.LoadCollection())),
        new("page-player", () => viewPlayer(_ => { })),
        new("page-player-item", () => viewPlayer(unschool).performPopup(PlayerInfoPopupQor.CLICK_BODY, ItemGame.T_WEAPON)),
        new("tutorial-7", () => { openPage(BagPopupQor.TAB_SKILLS).chooseRaisableSkill(); GameCanvas.setTaskUI(7); }),
        new("tutorial-8", () => { openPage(BagPopupQor.TAB_POTENTIAL); GameCanvas.setTaskUI(8); }),
    ];

    static Char trainedHero()
    {
        Char me = Samples.Hero();
        // Hero has just rebuilt the class list with bare ids and names, so the skills are loaded
        // after it and the class is then read from the list again. The hero learns the first five
        // skills, each at index 3 or at its last: a template with two entries gives index 1.
        Samples.LoadSkills();
        me.classChar = ManagerDataGame.listClasss[1];
        me.listSkill = [.. me.classChar.skillTemplates.Take(5).Select(template => template.skills[Math.Min(3, template.skills.Length - 1)])];
        (me.sPoint, me.pPoint, me.potential) = (12, 1250, [385, 40, 1200, 5]);
        (me.HP, me.maxHP, me.MP, me.maxMP, me.dame, me.speed) = (11_980, 13_450, 540, 540, 1895, 3.5f);
        (me.userID, me.username, me.phone, me.bd) = (204_817, "hoamai_1999", "", "14/2/1999");
        return me;
    }

    /// <summary>
    /// The change may be null. It runs before init, and the tab is clicked after it, since the
    /// window must be open by then.
    /// </summary>
    static BagPopupQor openPage(int tab, Action<Char> change = null)
    {
        (GameCanvas.isSieuTap, GameCanvas.isSubmit) = (true, false);
        Char me = MapScr.curCharViewInfo = trainedHero();
        change?.Invoke(me);
        BagPopupQor.gI().init();
        BagPopupQor.gI().clickTab(tab);
        return BagPopupQor.gI();
    }

    /// <summary>
    /// Turns the hero into a level 3 beginner of class 0 without skills. The two assignments must
    /// stay apart: in a single tuple, me.classChar would still be the old class when its
    /// skillTemplates are emptied.
    /// </summary>
    static void unschool(Char me)
    {
        (me.classChar, me.level, me.sPoint, me.pPoint, me.potential) = (ManagerDataGame.listClasss[0], 3, 0, 0, [5, 5, 5, 5]);
        (me.classChar.skillTemplates, me.listSkill) = ([], []);
    }

    static void chooseKey()
    {
        BagPopupQor window = openPage(BagPopupQor.TAB_SKILLS);
        List<Skill> known = Char.itMe().listSkill;
        MapScr.placeControls(GameCanvas.w, GameCanvas.h);
        // Needs five known skills. The third is left off the keys, and the nulls are keys without
        // a skill.
        MapScr.listSkillFire = [known[0], known[1], known[3], null, known[4], null, null];
        // Selects the skill that ganSkill then works on.
        window.clickSkill(1);
        window.ganSkill();
    }

    static void saddle(Char me)
    {
        ItemGame tiger = Samples.Item(1025, upgrade: 23, isLock: true);
        (tiger.sys, tiger.typeUI, tiger.options) = (2, ItemGame.U_MON, Samples.Options(1025));
        // Overwrites the first option's value after the sample options are set, so that list must
        // not be empty. The tiger goes to index 4, and index 1 stays an empty place.
        tiger.options[0].param = 250;
        me.listItemThuNuoi = [Samples.Item(444), null, Samples.Item(446), Samples.Item(447), tiger];
    }

    static void collect(Char me)
    {
        // As this runs inside openPage before init, the window's indexBST is already 2 when it
        // opens.
        Samples.LoadCollection();
        (me.arrCollectFushion, me.indexColectFashion, BagPopupQor.gI().indexBST) = ([9, -1, 2, -1], 2, 2);
    }

    static PlayerInfoPopupQor viewPlayer(Action<Char> change)
    {
        // The other player is the shared hero under a new name, not a second character.
        Char other = MapScr.curCharViewInfo = trainedHero();
        other.name = "Hoa Sơn Kiếm";
        other.listItemBody[ItemGame.T_WEAPON].options = Samples.Options(other.listItemBody[ItemGame.T_WEAPON].template.id);
        // Comes last, so a change such as unschool overrides the trained values but keeps the
        // weapon's options.
        change(other);
        PlayerInfoPopupQor.gI().showViewInfo();
        return PlayerInfoPopupQor.gI();
    }
}
