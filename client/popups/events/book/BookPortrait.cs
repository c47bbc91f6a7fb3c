using Kessar.Engine;

namespace Kessar;

/// <summary>The moving picture of an entry of the exploration book, and its name.</summary>
abstract class BookPortrait
{
    public string name { get; protected init; }

    protected readonly UIObject obj;

    protected BookPortrait(UIObject frame, float y) => obj = mUILib.CreatePanel(frame, 0, y, 10, 10, "objObjAva");

    /// <summary>Null if the game data lacks the monster, item or badge.</summary>
    public static BookPortrait of(BookExploreTemplate entry, UIObject frame) => entry.type switch
    {
        BookExploreTemplate.T_MONSTER when ManagerDataGame.listMonsterTemplate.ElementAtOrDefault(entry.idItem) is { } monster => new MonsterPortrait(frame, monster),
        BookExploreTemplate.T_LINHTHU when ManagerDataGame.getItemTemplate(entry.idItem) is { } beast => new BeastPortrait(frame, beast),
        BookExploreTemplate.T_HUY_HIEU when ManagerDataGame.getHuyHieuTemplate(entry.idItem) is { } badge => new BadgePortrait(frame, badge),
        _ => null,
    };

    /// <summary>An image without a size; the first picture sets it.</summary>
    protected UIImage createImage() => mUILib.createImageColor(obj, 0, 0, 0, 0, Color.White);

    /// <summary>Called once every fixed step.</summary>
    public virtual void update()
    {
        // Skeletons move by themselves.
    }
}
