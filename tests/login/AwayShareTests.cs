/*
 * Starts the game with its pictures behind a symbolic link that plays the share, then checks that
 * the map heals once the link is back, and that one unreadable picture does not make it load
 * again. Each test replaces the static Resources.Files, so Dispose has to put the first one back.
 */
using Kessar.Engine;

namespace Kessar.Tests;

// The game's folder lies on a network share.
public class AwayShareTests : LoginRoad
{
    const int Rampart = 27;

    readonly ResourceFiles own = Resources.Files;

    public override void Dispose()
    {
        Resources.Files = own;
        base.Dispose();
    }

    [Fact]
    public void Pictures_missing_on_map_entry_appear_once_the_share_is_back()
    {
        string share = Path.Combine(DataFolder.root, "share");
        Directory.CreateSymbolicLink(share, own.Root);
        Resources.Files = new(share);
        play();
        press(mText.vaoGame);
        press(mText.T_ChoiNhanh);
        createCharacter();

        // Only the link goes. The pictures stay in own.Root, so a new link brings them back.
        Directory.Delete(share);
        travel(Rampart);
        LoadData.matAll.Tint = Color.Black; // as while the hero sleeps
        Directory.CreateSymbolicLink(share, own.Root);
        frames(200);
        Assert.Equal(Color.Black, LoadData.matAll.Tint);
        string[] healed = inSight();
        // A second entry with the share present gives the list to compare with.
        travel(1);
        travel(Rampart);
        Assert.Equal(inSight(), healed);
        Assert.Contains("ingame/background/03", healed);
    }

    [Fact]
    public void An_unreadable_picture_does_not_rebuild_the_map()
    {
        play();
        press(mText.vaoGame);
        press(mText.T_ChoiNhanh);
        createCharacter();
        frames(50);
        string damaged = Path.Combine(DataFolder.root, "damaged.svg");
        File.WriteAllText(damaged, "");
        Resources.Files = new(DataFolder.root);
        File.Delete(damaged);
        // The file was there when ResourceFiles was made and is gone now, so loading yields null.
        Assert.Null(Resources.Sprite("damaged"));

        mSpriteRender hill = LoadMapgame.imgBg[0][0];
        frames(300);
        Assert.Same(hill, LoadMapgame.imgBg[0][0]);
    }

    /// <summary>
    /// A missing picture becomes a null entry and so shows up as a difference.
    /// </summary>
    static string[] inSight() =>
    [
        .. LoadMapgame.sprBG.Select(layer => layer?.Path),
        .. MapScr.listNpc.Select(npc => npc.sprNPC?[0]?.Path),
        LoadMapgame.objEffMap?.Name,
        $"{LoadMapgame.listObject.Count(thing => thing.obj != null)} things",
    ];
}
