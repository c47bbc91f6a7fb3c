/*
 * Loads the shared templates, materials and sprites into static fields, which other code reads
 * directly. preload can fetch the heaviest templates first; init then empties the pools, runs
 * loadShared and resets the world tint. loadShared calls one loader for each kind of asset, and
 * fillGaps runs it again when Resources has found something that was missing. Pictures under
 * getPath depend on the zoom level, and the tile map depends on the low graphics setting, so
 * loadFrames and loadTileMap are public and can be run alone. Numbered files go through series and
 * pairs, which turn a path pattern into arrays.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>The pictures, materials and templates that the whole game shares, by the names that windows use.</summary>
public static partial class LoadData
{
    /// <summary>
    /// Filled by loadBody, loadBodyUI and loadAuras. getCharUI makes the portrait from objCharUI
    /// for classes other than 9 and 10, and gives null while that template is null.
    /// </summary>
    public static Template objCharUI, objChar, objCharAura, objCharEye, objEffUpdateCharUI, objEffUpdateChar;

    /// <summary>For classes 9 and 10.</summary>
    public static Template[] objCharzorvekUI, objCharZorvek;

    public static Material matEffCell, matWater, matVuKhi;

    /// <summary>Shared by all world sprites: its tint tints the world.</summary>
    public static Material matAll;

    public static Sprite sprRectFill, imageLogo18, sprBgAvt_Party, sprBgHP_Party, sprHP_Party, sprAdd, sprBtHP,
        sprTitleReward, sprPopupReward, sprClose, sprTick, sprPopupInfo, sprMenu, sprHP, sprMP, sprLineMenuLeft,
        sprHelp, sprMap, sprArrow, sprInfoTeam, sprChatTeam, sprMenuTeam, sprBtXoa;

    public static Sprite sprChangeFocus, sprButChatMini, sprLoetReward, sprRefresh, sprBgAvatar, sprPerHP, sprPerMP,
        sprPerArmor, sprPerAura, sprHand, sprThongBao, sprFocusItem, sprArrLeft, sprArrTop, sprNew, sprAddMoney,
        sprChangeMove, sprIconYen, sprIconXu, sprIconVang, sprChat, sprBgZone, sprChangeZone, sprBgName, sprSort,
        sprLockItem, sprBgCharInven, sprArrFashion, sprMenuHanhTrang;

    /// <summary>Each screen density may have its own.</summary>
    public static Sprite sprBgCell, sprBgPannel, sprButOK, sprButNO, sprPopupMenu, sprBgPopup, sprBgPopup_1,
        sprBgPopup_2, sprBgTrangBi, sprBgSub2, sprBgMoney, sprBgTextKynang, sprTF, sprHoaVan, sprPopupLeftMenu,
        sprBgBanbe, sprBgBanBeFocus;

    /// <summary>
    /// loadSeries fills these, except sprCell and sprPopupChat: loadFrames sets those two, because
    /// they take pictures from the density folder.
    /// </summary>
    public static Sprite[] sprLogo18, sprMail, sprGiftIcon, sprStarThuCuoi, sprDotChar, sprChangeChar,
        sprButChonChar, sprQ_P_Button, sprTextQuest, sprTextParty, sprMenuNpc, sprCell, sprBgItemChar, sprMonsterHP,
        sprCellKyNang, sprBgSkill, sprFight, sprTabChatMini, sprIconAuto, sprBtEye, sprPopupTask, sprHP111,
        sprIconChangeChar, sprTabTitle, sprBgCellIcon, sprTileWater, sprTab, sprCellColor, sprIconGame, sprPk,
        sprIconMenuLeft, sprIconMenuNpc, sprBgCheck, sprPopupChat, sprAvtTeam, sprEffWalk;

    /// <summary>Footprints of mounts, by element.</summary>
    public static Sprite[][] sprBuoChanThuCuoi;

    /// <summary>Pairs of icons: as it is, and chosen.</summary>
    public static Sprite[][] SprIconTab, sprIconShop, sprIconTeam, sprIconInven, sprIconTop;

    /// <summary>Shapes of a scroll area's window. None is loaded: the area is a plain rectangle.</summary>
    public static Sprite sprRectMask, sprRectMask1;

    /// <summary>By tile number, with gaps.</summary>
    public static Sprite[] sprTile;

    /// <summary>The folder of this screen's density. Missing pictures come from the finest one.</summary>
    public static string getPath() => $"ingame/UI/{density}/";
    /// <summary>
    /// Ends in a slash so that a file name can follow directly; preloadGroups builds the same
    /// folder without the slash, as Preload is given folder names.
    /// </summary>
    public static string getPathSDK() => $"sdk/{density}/";

    /// <summary>
    /// The cast drops the fraction before the clamp, so zoom 3.7 gives 3, zoom 1.5 gives 1 and then
    /// 2, and zoom 5 gives 4. Only the folders 2, 3 and 4 can therefore be asked for.
    /// </summary>
    static int density => Math.Clamp((int)Zoom.zoomLevel, 2, 4);

    /// <summary>Loads what takes longest, on other threads while the first picture is seen.</summary>
    public static void preload() =>
        Parallel.Invoke(loadBody, loadBodyUI, loadHeroes, loadAuras, () => Resources.Template(attack.Path), () => Resources.Template(follow.Path));

    /// <summary>
    /// A separate method from loadBodyUI so that preload can run the two side by side.
    /// </summary>
    static void loadBody() => objChar = Resources.Template("Char/clone1");

    static void loadBodyUI() => objCharUI = Resources.Template("Char/headUI");

    /// <summary>
    /// The order in both arrays is a rule: index 0 is class 9 and index 1 is class 10, because
    /// getCharUI looks up classID - 9. A new class needs its template at the matching index and a
    /// wider test there.
    /// </summary>
    static void loadHeroes()
    {
        objCharzorvekUI = [Resources.Template("Char/ZorvekChar/export/Zorvek_UI"), Resources.Template("Char/ZorvekChar/export/Tavrix_UI")];
        objCharZorvek = [Resources.Template("Char/ZorvekChar/export/cloneZorvek"), Resources.Template("Char/ZorvekChar/export/cloneTavrix")];
    }

    /// <summary>
    /// Writes four fields that no other loader writes. preload relies on this, since it runs the
    /// loaders at the same time without a lock; Parallel.Invoke returns only when all of them are
    /// done.
    /// </summary>
    static void loadAuras()
    {
        objCharAura = Resources.Template("Char/cloneCharAura");
        objCharEye = Resources.Template("Char/cloneEye");
        objEffUpdateCharUI = Resources.Template("Char/FXeff/cloneUI");
        objEffUpdateChar = Resources.Template("Char/FXeff/clone");
    }

    /// <summary>The load at the start. CanvasState.perScale is known after it, and loadEffChar needs that.</summary>
    public static void init()
    {
        Resources.Preload("UI", "ingame/UI/" + density, "ingame/tile", "ingame/imgWalk");
        // The pools are cleared before loadShared assigns the templates anew. fillGaps does not
        // clear them, so pooled objects stay in place when missing pictures turn up later.
        clearPools();
        loadShared();
        // Must come after loadShared, because loadMaterials assigns matAll and there would be no
        // material to tint before the first load.
        matAll.Tint = Color.White;
    }

    /// <summary>Tries again to load what could not be read. False if nothing new was found.</summary>
    public static bool fillGaps()
    {
        // Leaves early so that the whole shared set is not assigned again for nothing.
        if (!Resources.FillGaps()) return false;
        // Every shared field is assigned again, not only those that were missing. Code that copied
        // a field into its own variable keeps the earlier value until it reads the field again.
        loadShared();
        return true;
    }

    /// <summary>
    /// Repeats the four loaders that preload also runs, so the fields are set whether or not
    /// preload came first. A new loader for shared assets belongs here, since both init and
    /// fillGaps reach it through this method.
    /// </summary>
    static void loadShared()
    {
        loadBody();
        loadBodyUI();
        loadHeroes();
        loadAuras();
        loadMaterials();
        loadSprites();
        loadFrames();
        loadSeries();
        loadTabIcons();
        loadTileMap();
        loadImageAnalog();
    }

    static void loadMaterials()
    {
        matEffCell = Resources.Material("UI/eff3D/matEffCell");
        matAll = Resources.Material("matall");
        matWater = Resources.Material("matalleater");
        matVuKhi = Resources.Material("Char/char1-anim_Material");
    }

    /// <summary>
    /// None of these paths contains the density, so a change of zoom does not call for running this
    /// again. Pictures that come in several densities belong in loadFrames.
    /// </summary>
    static void loadSprites()
    {
        sprRectFill = Resources.Sprite("rect");
        imageLogo18 = Resources.Sprite("logoImg18");
        sprBgAvt_Party = Resources.Sprite("UI/party_quest/Q-P_Nametag");
        sprBgHP_Party = Resources.Sprite("UI/party_quest/Q-P_HP_2");
        sprHP_Party = Resources.Sprite("UI/party_quest/Q-P_HP_1");
        sprAdd = Resources.Sprite("UI/imgGame/add");
        sprBtHP = Resources.Sprite("UI/imgGame/Bt_HP");
        // The title and the body of the reward popup are files 0 and 1 of one numbered name, but
        // they go to two separate fields instead of an array.
        sprTitleReward = Resources.Sprite("UI/imgGame/sprPopupReward0");
        sprPopupReward = Resources.Sprite("UI/imgGame/sprPopupReward1");
        sprClose = Resources.Sprite("UI/imgGame/sprClosePopup");
        sprTick = Resources.Sprite("UI/imgGame/sprTickMenu");
        sprPopupInfo = Resources.Sprite("UI/imgGame/popupinfo");
        sprMenu = Resources.Sprite("UI/imgGame/menu0");
        sprHP = Resources.Sprite("UI/imgGame/HP0");
        sprMP = Resources.Sprite("UI/imgGame/Mana0");
        sprLineMenuLeft = Resources.Sprite("UI/menuIcon/menuLeftline");
        sprHelp = Resources.Sprite("UI/imgGame/setting/sprHelp");
        sprMap = Resources.Sprite("UI/imgWM");
        sprArrow = Resources.Sprite("UI/sprChat/sprArrow");
        sprInfoTeam = Resources.Sprite("UI/team/Info");
        sprChatTeam = Resources.Sprite("UI/team/Chat");
        sprMenuTeam = Resources.Sprite("UI/team/Menu");
        sprBtXoa = Resources.Sprite("UI/team/Xoa");

        sprChangeFocus = Resources.Sprite("UI/imgGame/sprChangeFocus");
        sprButChatMini = Resources.Sprite("UI/imgGame/sprButChatMini");
        sprLoetReward = Resources.Sprite("UI/imgGame/sprLoetReward");
        sprRefresh = Resources.Sprite("UI/imgGame/sprRefresh");
        sprBgAvatar = Resources.Sprite("UI/imgGame/sprBgAvatar");
        sprPerHP = Resources.Sprite("UI/imgGame/sprPerHP");
        sprPerMP = Resources.Sprite("UI/imgGame/sprPerMP");
        sprPerArmor = Resources.Sprite("UI/imgGame/sprPerArmor");
        sprPerAura = Resources.Sprite("UI/imgGame/sprPerAura");
        sprHand = Resources.Sprite("UI/imgGame/sprHand");
        sprThongBao = Resources.Sprite("UI/imgGame/sprThongBao");
        sprFocusItem = Resources.Sprite("UI/imgGame/sprFocusItem");
        sprArrLeft = Resources.Sprite("UI/imgGame/sprArrLeft");
        sprArrTop = Resources.Sprite("UI/imgGame/sprArrTop");
        sprNew = Resources.Sprite("UI/imgGame/sprNew");
        sprAddMoney = Resources.Sprite("UI/imgGame/sprAddMoney");
        sprChangeMove = Resources.Sprite("UI/imgGame/sprChangeMove");
        sprIconYen = Resources.Sprite("UI/imgGame/sprIconYen");
        sprIconXu = Resources.Sprite("UI/imgGame/sprIconXu");
        sprIconVang = Resources.Sprite("UI/imgGame/sprIconVang");
        sprChat = Resources.Sprite("UI/imgGame/sprChat");
        sprBgZone = Resources.Sprite("UI/imgGame/sprBgZone");
        sprChangeZone = Resources.Sprite("UI/imgGame/sprChangeZone");
        sprBgName = Resources.Sprite("UI/bag/sprBgName");
        sprSort = Resources.Sprite("UI/bag/sprSort");
        sprLockItem = Resources.Sprite("UI/bag/sprLockItem");
        sprBgCharInven = Resources.Sprite("UI/bag/sprBgCharInven");
        sprArrFashion = Resources.Sprite("UI/bag/sprArrFashion");
        sprMenuHanhTrang = Resources.Sprite("UI/bag/sprMenuHanhTrang");
    }

    /// <summary>
    /// The folder is worked out once per call, so after the zoom moves to another density these
    /// fields keep the old pictures until this runs again. Objects that already show a sprite are
    /// not touched here.
    /// </summary>
    public static void loadFrames()
    {
        string folder = getPath();
        sprBgCell = Resources.Sprite(folder + "bgCell0");
        sprBgPannel = Resources.Sprite(folder + "popupbgInfo_0");
        sprButOK = Resources.Sprite(folder + "sprButOK");
        sprButNO = Resources.Sprite(folder + "sprButNO");
        sprPopupMenu = Resources.Sprite(folder + "sprPopupMenu");
        sprBgPopup = Resources.Sprite(folder + "bagBG_0");
        sprBgPopup_1 = Resources.Sprite(folder + "bagBG_1");
        sprBgPopup_2 = Resources.Sprite(folder + "bagBG_2");
        sprBgTrangBi = Resources.Sprite(folder + "bagBGSub_0");
        sprBgSub2 = Resources.Sprite(folder + "bagBGSub_2");
        sprBgMoney = Resources.Sprite(folder + "sprBgMoney");
        sprBgTextKynang = Resources.Sprite(folder + "textBg");
        sprTF = Resources.Sprite(folder + "sprTF");
        sprHoaVan = Resources.Sprite(folder + "sprHoaVan");
        sprPopupLeftMenu = Resources.Sprite(folder + "sprPopupLeftMenu");
        sprBgBanbe = Resources.Sprite(folder + "friendBG");
        sprBgBanBeFocus = Resources.Sprite(folder + "friendBGF");
        sprCell = series(folder + "sprCell", 2);
        // Index 0 is the picture for this density and index 1 the common one, so the two files
        // share a name but not a folder, and series cannot build the pair.
        sprPopupChat = [Resources.Sprite(folder + "sprPopupChat"), Resources.Sprite("UI/imgGame/sprPopupChat")];
    }

    /// <summary>
    /// Each count must match the numbered files and the highest index that windows use: a count of
    /// 3 gives indexes 0 to 2, and reading index 3 throws.
    /// </summary>
    static void loadSeries()
    {
        sprLogo18 = series("sprLogo18_", 2);
        sprMail = series("UI/imgGame/sprMail", 2);
        sprGiftIcon = series("UI/imgGame/sprGiftIcon", 2);
        sprStarThuCuoi = series("UI/bag/sprStarThuCuoi", 2);
        sprDotChar = series("UI/chammap", 2);
        sprChangeChar = series("UI/imgGame/sprChangeChar", 2);
        sprButChonChar = series("UI/createChar/sprButChonChar", 2);
        // The third argument is the first file number, so Q-P_Button_1 lands at index 0 and
        // Q-P_Button_2 at index 1.
        sprQ_P_Button = series("UI/party_quest/Q-P_Button_", 2, 1);
        sprTextQuest = series("UI/party_quest/Q-P_Quest_", 2);
        sprTextParty = series("UI/party_quest/Q-P_Party_", 2);
        sprMenuNpc = series("UI/menuIcon/sprMenuNpc", 2);
        sprBgItemChar = series("UI/imgGame/sprBgItemChar", 2);
        sprMonsterHP = series("UI/imgGame/sprMonsterHP", 2);
        sprCellKyNang = series("UI/bag/sprCellKyNang", 2);
        sprBgSkill = series("UI/imgGame/sprBgSkill", 2);
        sprFight = series("UI/imgGame/sprFight", 2);
        sprTabChatMini = series("UI/sprChat/sprTabChatMini", 2);
        sprIconAuto = series("UI/imgGame/sprIconAuto", 2);
        sprBtEye = series("UI/bag/btEye_", 2);
        sprPopupTask = series("UI/imgGame/sprPopupTask", 3);
        sprHP111 = series("UI/imgGame/sprHP111e_", 3);
        sprIconChangeChar = series("UI/imgGame/sprIconChangeChar", 3);
        sprTabTitle = series("UI/imgGame/sprTabTitle", 4);
        sprBgCellIcon = series("UI/bag/sprBgCellIcon", 4);
        sprTileWater = series("ingame/tile/water", 4);
        sprTab = series("UI/imgGame/sprtabshop", 5);
        sprCellColor = series("UI/bag/sprCellColor", 5);
        sprIconGame = series("UI/imgGame/sprIconGame", 11);
        sprPk = series("UI/imgGame/sprPk", 16);
        sprIconMenuLeft = series("UI/menuIcon/menuLeft", 17);
        // The prefix is only the folder, so the file names are bare numbers from 0 to 52.
        sprIconMenuNpc = series("UI/menuIcon/", 53);
        sprBgCheck = [Resources.Sprite("UI/tuDong/sprBgCheck0"), Resources.Sprite("UI/imgChuyenHoa/sprCheck1")];
        // Avatar_1 to Avatar_6 land at indexes 0 to 5, so the picture with number n is at n - 1.
        sprAvtTeam = series("UI/team/avt/Avatar_", 6, 1);
        // The outer index is the number after "effect", 0 to 3. Each inner array is as long as the
        // set of frames found for it, so the lengths may differ.
        sprBuoChanThuCuoi = [.. Enumerable.Range(0, 4).Select(i => Resources.Sprites("ingame/imgWalk/effect" + i))];
        sprEffWalk = Resources.Sprites("ingame/imgWalk");
    }

    /// <summary>
    /// The first index is the tab's number and the second picks the picture of the pair. The path
    /// patterns differ in their separators: SprIconTab uses a comma, as in "UI/imgicontab/7,1", and
    /// the others an underscore.
    /// </summary>
    static void loadTabIcons()
    {
        SprIconTab = pairs(30, static (t, j) => $"UI/imgicontab/{t},{j}");
        sprIconShop = pairs(5, static (t, j) => $"UI/imgicontab/iconShop/iCon{t}_{j}");
        sprIconTeam = pairs(4, static (t, j) => $"UI/imgicontab/iconTeam/icon{t}_{j}");
        sprIconInven = pairs(6, static (t, j) => $"UI/imgicontab/iconBag/icon{t}_{j}");
        sprIconTop = pairs(3, static (t, j) => $"UI/imgicontab/iconTop/icon{t}_{j}");
    }

    /// <summary>Tiles are named by their numbers; other names are passed over.</summary>
    public static void loadTileMap()
    {
        // The setting is read only here, so switching lowGraphic changes the tiles at the next
        // call.
        Sprite[] tiles = Resources.Sprites(CanvasState.lowGraphic ? "ingame/tile/tilemaplow" : "ingame/tile/tilemap");
        // Starts from an empty array so that no tile of the previous map remains in a number that
        // the new one lacks.
        sprTile = [];
        foreach (Sprite tile in tiles)
        {
            if (!int.TryParse(tile.Name, out int number) || number < 0) continue;
            // Grows just enough for this number, and the slots in between stay null: with length
            // 3, tile 7 makes the length 8 and leaves 3 to 6 empty unless later tiles fill them.
            // Readers must check both the length and null.
            if (number >= sprTile.Length) Array.Resize(ref sprTile, number + 1);
            // If two names give the same number, such as "7" and "07", the later one in the list
            // wins.
            sprTile[number] = tile;
        }
    }

    /// <summary>
    /// Loads prefix + first up to prefix + (first + count - 1), and the result always has count
    /// elements. The spread runs the query at once, so all loading is done when this returns.
    /// </summary>
    static Sprite[] series(string prefix, int count, int first = 0) =>
        [.. Enumerable.Range(first, count).Select(i => Resources.Sprite(prefix + i))];

    /// <summary>
    /// Makes one two-element array for each table: with 5 tables, ten sprites are loaded, and
    /// result[4][1] comes from path(4, 1).
    /// </summary>
    static Sprite[][] pairs(int tables, Func<int, int, string> path) =>
        [.. Enumerable.Range(0, tables).Select(t => new[] { Resources.Sprite(path(t, 0)), Resources.Sprite(path(t, 1)) })];
}
