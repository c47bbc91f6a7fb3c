/*
 * Builds one sliced row inside a scroll list and fills it in one of three ways: a place in a
 * ranking, a team that has entered, or a pairing of two teams. The constructor fixes the row's
 * columns, and the caller then picks one paint method, which adds its labels to obj. Positions
 * count from the row's centre, with y growing downwards.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>A row of the ranking window: the place, and two lines with a text at either end.</summary>
sealed class RankingRow
{
    const int FONT = mUILib.TAHOMA_NEW, MEDALS = 3;
    const int BLACK = 0, PLACE = 0x9D764D, CAPTION = 0x7E784D, VALUE = 0x985C58, STAKE = 0x96731A, VERSUS = 0xF37C74;
    const float UPPER = -7, LOWER = 6, MARGIN = 15, COIN = 10, GAP = 4;

    public readonly UIImage obj;

    readonly int index;
    readonly float xMarker, left, right;

    public RankingRow(ScrollList list, int index, float pitch)
    {
        this.index = index;
        obj = mUILib.CreateImageSliced(list.content, 0, 0, list.w - 8, pitch - 2, LoadData.sprBgBanbe);
        // The first medal's width sets the columns for all rows, so numbered rows line up with
        // those that have medals. With a list 200 wide and a medal 20 wide, xMarker is -80, left
        // is -65 and right is 85.
        float edge = list.w / 2, wMedal = mUILib.getWidth(medal(0));
        (xMarker, left, right) = (10 + wMedal / 2 - edge, wMedal + MARGIN - edge, edge - MARGIN);
    }

    static Sprite medal(int place) => Resources.Sprite("UI/imgGame/sprRankIcon" + place);

    public void paintPlace(TOPInfoQor who, int table)
    {
        // Indices 0 to 2 get a medal; index 3 is the first to show a number, 4.
        if (index < MEDALS) mUILib.CreateImage(obj, xMarker, 0, medal(index));
        else paintNumber();
        // In the clan table the leader is painted first, while this argument is evaluated, and the
        // name gets only the room that is left.
        writeLeft(who.name, UPPER, BLACK, table == TopPopupQor.T_GIATOC ? paintLeader(who) : right);

        // A table without a case here shows just place and name.
        switch (table)
        {
            case TopPopupQor.T_DAIGIA:
                paintMoney(LoadData.sprIconYen, GameCanvas.getMoneys(who.coin_lock), Colors.textXuOnPaper);
                break;
            case TopPopupQor.T_LEVEL or TopPopupQor.T_CLASS:
                paintLevel(who);
                // The room equals half the list's width, so a long text reaches at most MARGIN
                // left of the centre and stays clear of the level.
                Label.right(obj, PlainText.Of(who.des), right, LOWER, FONT, CAPTION, right + MARGIN);
                break;
            case TopPopupQor.T_GIATOC:
                paintLevel(who);
                writePair(mText.soThanhVien, who.des, LOWER);
                break;
            case TopPopupQor.T_HANGDONG:
                writeLeft(mText.soRuong[0] + mText.count(who.des, mText.soRuong[1]), LOWER, CAPTION, right);
                break;
            case TopPopupQor.T_CUONG_HOA:
                writeLeft(who.des, LOWER, CAPTION, right);
                break;
        }
    }

    public void paintEntrant(TOPInfoQor team)
    {
        paintNumber();
        writeLeft(team.name, UPPER, Colors.ink, paintLeader(team));
        paintMoney(LoadData.sprIconVang, $"{team.coin_lock}", STAKE);
    }

    /// <summary>Paints two teams; one without an opponent is in the middle.</summary>
    public void paintPairing(TOPInfoQor team, TOPInfoQor opponent)
    {
        const float MIDDLE = 12;
        if (opponent == null)
        {
            // A team alone may use the full width between both margins.
            paintTeam(Label.middle, team, 0, 2 * right);
            return;
        }
        // Each team stops MIDDLE short of the centre, which keeps 24 free for "VS".
        paintTeam(Label.left, team, -right, right - MIDDLE);
        Label.middle(obj, "VS", 0, 0, FONT, VERSUS);
        paintTeam(Label.right, opponent, right, right - MIDDLE);
    }

    /// <summary>
    /// The label function passed in decides whether x is the text's left end, middle or right end,
    /// so one body serves all three places.
    /// </summary>
    void paintTeam(Func<DisplayObject, string, float, float, int, int, float, mTextLib> write, TOPInfoQor team, float x, float room)
    {
        write(obj, PlainText.Of(team.name), x, UPPER, FONT, Colors.ink, room);
        write(obj, PlainText.Of(team.mainName), x, LOWER, FONT, VALUE, room);
    }

    void paintNumber() => Label.middle(obj, $"{index + 1}", xMarker, 0, mUILib.FONT_NUMBER_YELLOW, PLACE);

    void paintLevel(TOPInfoQor who) => Label.after(Label.left(obj, "Lv: ", left, LOWER, FONT, CAPTION), $"{who.level}", FONT, VALUE);

    void paintMoney(Sprite coin, string amount, int color)
    {
        mUILib.CreateImage(obj, left + COIN / 2, LOWER, COIN, COIN, coin);
        Label.left(obj, amount, left + COIN + 2, LOWER, FONT, color);
    }

    float paintLeader(TOPInfoQor group) => writePair(mText.tocTruongLa, group.mainName, UPPER);

    void writeLeft(string text, float y, int color, float end) => Label.left(obj, PlainText.Of(text), left, y, FONT, color, end - left);

    // Writes a pair at the right end. Returns the x up to which the row is still free.
    float writePair(string caption, string value, float y)
    {
        const float W_VALUE = 56;
        // The value goes first because its measured width, at most W_VALUE, decides where the
        // caption ends.
        mTextLib after = Label.right(obj, PlainText.Of(value), right, y, FONT, VALUE, W_VALUE);
        mTextLib before = Label.right(obj, caption.TrimEnd(), right - after.width - 2, y, FONT, CAPTION);
        return before.x - before.width / 2 - GAP;
    }
}
