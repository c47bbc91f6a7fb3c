using System.Collections;
using System.Runtime.CompilerServices;

namespace Kessar.Tests;

public sealed class EndingTests : PlayingTest
{
    static readonly string[] stays =
    [
        // The same for every hero
        "ManagerDataGame.listMapTemplate", "ManagerDataGame.listHuyHieuTemplate", "ManagerDataGame.bookExploreTemplates",
        "ManagerDataGame.listItemInMapTemplate", "TanThuPopupQor.listTanThu",

        // Display objects, which are reused
        "FlyTextObjMap.spares", "mSpriteRender.spares", "Modal.all",

        // Filled by the next map
        "LoadMapgame.listItemInMap", "LoadMapgame.listSprObject", "LoadMapgame.listObject",

        // Kept until the same hero returns
        "News.waiting",

        // Connections of their own
        "MainTest.sessionTest",

        // Never read
        "GameCanvas.listTest", "GameCanvas.listText", "MapScr.listFriendWait",
    ];

    // Some lists are filled by the map, or need a real object that can be closed. Each of the others gets an empty one.
    [Fact]
    public void Lists_keep_nothing_of_this_game_for_the_next()
    {
        new TakenItems(1).take(Me.listItemBag[0]);
        MapScr.listMobSoul.Add(new(0, 0));
        foreach (IList list in Statics.Lists().Values)
            if (list.Count == 0) list.Add(Something(list.GetType().GetGenericArguments()[0]));

        using Complaints complaints = new();
        GameCanvas.doResetToLoginScr();
        complaints.AssertNone();
        Assert.Empty(Statics.Lists().Where(list => list.Value.Count > 0).Select(list => list.Key).Except(stays));
    }

    static object Something(Type type) =>
        type == typeof(string) ? ""
        : type == typeof(IQueuedPicture) ? new MyImageQor()
        : RuntimeHelpers.GetUninitializedObject(type);
}
