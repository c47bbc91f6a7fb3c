/*
 * Draws one member in two stages: the constructor draws the head and the name, which stay as they
 * are, and refresh brings zone, health and shade up to date. When something drawn in the
 * constructor changes, isOf returns false and PartyPanel builds new rows.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>A member of the party: head, name, zone and health; grey while elsewhere.</summary>
class PartyRow
{
    const int SAND = 0xD6AF6F;
    const float NAME_ROOM = 54;

    static readonly Color grey = new(0.5f, 0.5f, 0.5f);

    /// <summary>
    /// All that the constructor draws from the member; a new value drawn only there belongs in here
    /// too, or its change goes unseen.
    /// </summary>
    readonly (string Name, int Gender, int Hair, bool IsSkin) looks;
    readonly float width = mUILib.getWidth(LoadData.sprBgAvt_Party);
    readonly UISkeleton head;
    readonly HudGauge health;
    readonly HudText name, zone;

    public PartyRow(UIObject list, float y, PartyObj member)
    {
        looks = looksOf(member);
        UIImage plate = mUILib.CreateImage(list, 0, y, LoadData.sprBgAvt_Party);
        plate.Name = "partyRow";
        UIObject window = mUILib.CreatePanel(plate, 13 - width / 2, 0, 26, 24, "avatar");
        window.Clips = true;
        head = Heads.create(window, member.isSkin ? Heads.ofCostume(member.hair) : Heads.ofHair(member.gender, member.hair), 0.85f);
        mUILib.setPosition(head, 0, 21.5f);
        health = new(mUILib.CreateImage(plate, 12, 5, LoadData.sprBgHP_Party), 0, 0, LoadData.sprHP_Party, "partyHP");

        name = HudText.create(plate, mUILib.ROBOTO_BORDER_SMALL, 0xFFFFFF, 0, NAME_ROOM);
        name.set(PlainText.Of(member.name));
        name.setLeft(26.5f - width / 2, -4);
        zone = HudText.create(plate, mUILib.NUMBER_YELLOW_SMALL);
    }

    static (string, int, int, bool) looksOf(PartyObj member) => (member.name, member.gender, member.hair, member.isSkin);

    /// <summary>
    /// Compares values, not references, so another PartyObj with the same four values keeps the
    /// row.
    /// </summary>
    public bool isOf(PartyObj member) => looks == looksOf(member);

    public void refresh(PartyObj member)
    {
        if (zone.isStale(mText.ZONE_LETTER, member.zoneID)) zone.set(mText.ZONE_LETTER + member.zoneID);
        zone.setRight(width / 2 - 3, -4);

        Char c = member.c;
        // A member without a character gets a full gauge, in grey. One whose character is neither
        // the hero nor in the map's list keeps the last health shown.
        if (c == null) health.set(1, 1);
        else if (c == Char.itMe() || MapScr.listCharInMap.Contains(c)) health.set(c.HP, c.maxHP);

        Color shade = c == null ? grey : Color.White;
        head.Color = health.image.Color = name.text.Color = shade;
        zone.text.Color = c == null ? grey : mUILib.getColor(SAND);
    }
}
