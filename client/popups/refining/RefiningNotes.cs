using Kessar.Engine;

namespace Kessar;

/// <summary>The lines about price, chance and rules, one below the other from <c>top</c>.</summary>
public class RefiningNotes(DisplayObject parent, float top, float w, int font = mUILib.TAHOMA_WHITE)
{
    public const int INK = 0x903C17;

    // The currencies' usual colours are too pale for cream paper.
    const int INK_YEN = 0xB8480A, INK_XU = 0x4C5866, INK_GOLD = 0x946200;

    const float PITCH = 12, MARGIN = 3, ICON = 8, ICON_GAP = 4;

    readonly UIObject obj = mUILib.CreatePanel(parent, 0, top, w, 0, "notes");
    int count;

    public void clear()
    {
        obj.DestroyChildren();
        count = 0;
    }

    public mTextLib add(string text, int ink = INK) =>
        Label.left(obj, text, MARGIN - w / 2, PITCH * (count++ + 0.5f) + MARGIN, font, ink, w - 2 * MARGIN);

    public void add(IEnumerable<string> lines)
    {
        foreach (string line in lines) add(line);
    }

    /// <summary>Adds a line that goes on in another colour.</summary>
    public mTextLib add(string head, string rest, int color, int ink = INK) =>
        Label.after(add(head, ink), rest, font, color, w - 2 * MARGIN);

    public void addYen(long price, string head = null) => addPrice(price, INK_YEN, LoadData.sprIconYen, head);

    public void addXu(long price) => addPrice(price, INK_XU, LoadData.sprIconXu);

    public void addGold(long price, string head = null) => addPrice(price, INK_GOLD, LoadData.sprIconVang, head);

    void addPrice(long price, int color, Sprite icon, string head = null)
    {
        mTextLib amount = add(head ?? $"- {mText.can}: ", GameCanvas.getMoneys(price), color);
        mUILib.CreateImage(obj, amount.x + amount.width / 2 + ICON_GAP + ICON / 2, amount.y, ICON, ICON, icon);
    }
}
