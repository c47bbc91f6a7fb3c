/*
 * Looks for static state that leaks from one hero to the next. A random player plays the first
 * hero, hands over to a second one, and the static fields are read as text; after a restart with a
 * third hero they are read again. A field that differs between the two readings and is not listed
 * in STAYS fails the test.
 */
namespace Kessar.Tests;

// Much of the game's state is static, so the game has to reset what belongs to a hero, a game or a connection.
public sealed class NextHeroTests
{
    /// <summary>
    /// A leak shows only if play has changed the field, so the number of moves decides how much of
    /// the state is put to the test.
    /// </summary>
    const int MOVES = 1000;

    // State that may stay, or that is set before it is read: a class and its fields, or a class alone for all of them.
    const string STAYS = """
        # Time, pointer and keys
        CanvasState gameTick
        GameCanvas accum frames tick timeleft px py pxLast pyLast kPress kReleas
        LastInput
        StrayInput

        # Counted from the program's start
        Session_ME recvByteCount sendByteCount
        GlobalMessage countPing
        Answers replies

        # Loaded, built or measured once
        ManagerImgSmall
        MyFontLib otherWidths
        WorldPicture listPosCorver
        Modal all
        FlyTextObjMap spares
        mSpriteRender spares
        Char wSizeHP sprLine sprLineBgRect
        MonsterGame sizeHP sprLine sprLineBgRect
        ItemInMapObj img988
        NpcGame img988

        # Measured on the line since the login
        PictureQueue portion runBytes

        # The current map's contents and look, and what the hero has picked up there
        Attempts
        Effect02 vEffect2
        MapScr listItemMap
        LoadMapgame objEffMap imgBg yBg_0 yBg_1 yBg_2 yBg_3
        waterFrameObj indexStar
        MySound indexMusicPLaying

        # The form for a new hero offers the class that was chosen last
        CreatePlayerScr indexWP

        # Set by the code that reads it, before it does
        GameMidlet access_token
        LoadMapgame originalPos
        CreatePlayerScr indexGender indexHair
        PopupTopInfo count0 objBg pos posTo text unseen
        GameCanvas dirTaskUI indexSubTask scaleSubTaskUI scaleToSubTaskUI
        MapScr IDMapGoTo indexRow isEntryChosen textWaitAction
        MonsterGame timewait
        MenuLeftQor xMenu
        ClanPopupQor indexCellKho
        LatHinhPopupQor listItemLatHinh
        LuyenDaPopupQor isTypeXu
        ServerSelectScr menu IPChangeKenh portChangeKenh

        # Never read
        MapScr effUpok isRefreshSkill quyenTruc

        # Sent by the server about itself
        InappSDKPopup PRICE_DOLA PRICE_VANG PRODUCT_ID
        GameCanvas linkVote
        ServerSelectScr page
        ManagerDataGame listItemInMapTemplate
        """;

    /// <summary>
    /// Turns each line into lookup keys: "GlobalMessage countPing" gives "GlobalMessage.countPing",
    /// and "LastInput" stays as it is and covers the whole class. The first word of a line is taken
    /// as the class, so a long list of fields must repeat the class name when it goes on in a new
    /// line.
    /// </summary>
    static readonly HashSet<string> stays = [.. STAYS.Split('\n').Where(line => !line.StartsWith('#')).Select(line => line.Split(' ')).SelectMany(
        words => words.Length == 1 ? words : words.Skip(1).Select(field => $"{words[0]}.{field}"))];

    /// <summary>
    /// The seed fixes the random player's choices, so a failing case can be played again with the
    /// same number.
    /// </summary>
    [Theory]
    [MemberData(nameof(Seeds.First), 2, MemberType = typeof(Seeds))]
    public void The_next_hero_finds_the_game_as_after_a_restart(int seed)
    {
        using Diary diary = new(seed, "heroes-");
        using RandomPlayer player = new(seed, diary);
        player.StartGame();
        player.Play(MOVES);
        // The first reading must come after the change of hero and before the restart, because the
        // restart renews the very state that is to be compared.
        player.MakeWayFor("Ben");
        Dictionary<string, string> left = Statics.Read();
        player.RestartFor("Lan");

        // The second reading serves as the model. Each of its keys must also be in the first,
        // since the indexer throws on a missing one. A field is excused by its full name or by its
        // class, the part before the first dot.
        string[] kept = [.. Statics.Read()
            .Where(field => left[field.Key] != field.Value && !stays.Contains(field.Key) && !stays.Contains(field.Key.Split('.')[0]))
            .Select(field => $"{field.Key} is {left[field.Key]} and not {field.Value}")];
        // Reports all leaks at once, each with the value left to the second hero and then the one
        // found after the restart.
        Assert.True(kept.Length == 0, string.Join('\n', kept));
    }
}
