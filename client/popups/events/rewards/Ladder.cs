/*
 * Draws one group of gifts as a scrolling row of tiers with a side panel for its title, text and
 * claim button. The constructor builds the frame, and show has to run before pulse, which looks up
 * the cells that show creates. A click on a cell leads to describe, which first lets the owner
 * clear earlier choices through onChosen and then swaps the description for the tier's rewards.
 * Progress is passed in by the owner; the ladder itself remembers just the last claimed tier, to
 * decide when to scroll.
 */
using Kessar.Engine;

namespace Kessar;

/// <summary>A row of the reward centre: a group's tiers on the left; on the right its title, a tier's rewards and the claim button.</summary>
class Ladder
{
    const int CELLS_IN_SIGHT = 5, GAP = 2;
    const int DARK_TITLE = 0x925C1E;

    public readonly int group;

    /// <summary>0 violet, 1 gold.</summary>
    public readonly int style;
    public readonly UIImage panel, claim;
    public readonly ScrollList tiers;

    readonly float wCell, hCell, hWords, yWords;
    readonly UIObject side;
    readonly mTextLib title;
    readonly LongText description;
    readonly Action<Ladder> onChosen;
    UIObject details, focus;

    // The last tier that is ticked as claimed.
    int? claimed;

    RewardGiftTemplateQor[] gifts => giftsOf(group);

    public static float wSide => mUILib.getWidth(LoadData.sprTitlePass[0]);

    public static float widthOf(float wCell) => wPanel(wCell) + wSide + 4;

    /// <summary>
    /// Five cells with their gaps and a margin: cells 50 wide give 5 * 52 + 8 = 268.
    /// </summary>
    static float wPanel(float wCell) => CELLS_IN_SIGHT * (wCell + GAP) + 8;

    /// <summary>
    /// An empty array stands for data not yet loaded, an unknown group or a null entry, so callers
    /// can read Length without a check.
    /// </summary>
    public static RewardGiftTemplateQor[] giftsOf(int group) => ManagerDataGame.listRewardGiftTemplate?.ElementAtOrDefault(group) ?? [];

    /// <summary><c>inset</c> keeps the left end of the panel free of tiers.</summary>
    public Ladder(UIObject page, float y, int group, float wCell, float hCell, float h, Action onClaim, Action<Ladder> onChosen, float inset = 0)
    {
        (this.group, this.wCell, this.hCell, this.onChosen) = (group, wCell, hCell, onChosen);
        style = group is RewardGiftTemplateQor.T_DIEM_DANH or RewardGiftTemplateQor.T_ONLINE or RewardGiftTemplateQor.T_CUONG_HOA ? 0 : 1;
        float w = widthOf(wCell);
        // Panel and side are centred together on the page. With a panel of 268 and a side of 96
        // the whole is 368 wide: the panel spans -184 to 84, the side 88 to 184.
        panel = mUILib.CreateImageSliced(page, (wPanel(wCell) - w) / 2, y, wPanel(wCell), h, LoadData.sprBgGift);
        panel.Name = "ladder " + group;
        tiers = new(panel, inset / 2, 0, wPanel(wCell) - 8 - inset, h, isVertical: false);

        side = mUILib.CreatePanel(page, (w - wSide) / 2, y, wSide, h, "side " + group);
        side.Active = gifts.Length > 0;
        float hPlate = mUILib.getHeight(LoadData.sprTitlePass[style]), hButton = h < 72 ? 18 : 22;
        UIImage plate = mUILib.CreateImage(side, 0, (hPlate - h) / 2, LoadData.sprTitlePass[style]);
        title = Label.middle(plate, "", 0, 0, mUILib.TAHOMA_WHITE, style == 0 ? 0xFFFFFF : DARK_TITLE);
        setTitle(group);

        hWords = h - hPlate - hButton;
        string words = ManagerDataGame.nameDesRewardGiftTemplate?.ElementAtOrDefault(group) ?? "";
        // The middle of the room between the plate at the top and the button at the bottom. For h
        // 70, a plate of 16 and a button of 18, the room runs from -19 to 17, so its middle is -1.
        yWords = (hPlate - hButton) / 2;
        description = new(side, wSide - 4, static view => mUILib.createFont(view, "", 0, 0, mUILib.TAHOMA_WHITE_SMALL, Colors.color_grown, 0));
        description.show(words, hWords - GAP, hWords - GAP);
        description.setPosition(0, yWords - GAP / 2);

        claim = TextButton.gift(side, 0, (h - hButton) / 2, mText.nhanQua, onClaim, PopupQor.wBut, hButton, style).obj;
        claim.Name = "claim " + group;
    }

    public void setTitle(int entry) =>
        Label.rewrite(title, ManagerDataGame.nameRewardGiftTemplate?.ElementAtOrDefault(entry), mUILib.TAHOMA_WHITE, wSide - 14);

    /// <summary>
    /// Relies on tier n being child n of the list's content, so nothing else may be added there.
    /// </summary>
    UIImage cellAt(int tier) => (UIImage)tiers.content.Children[tier];

    /// <summary>Shows the tiers, scrolled to the next one to claim and the one behind it.</summary>
    public void show(int reached, int claimed)
    {
        float pitch = wCell + GAP;
        // The place is the centre of the cell: with cells 50 wide they lie at 26, 78 and 130. The
        // tuple repeats the values that createCell draws from.
        tiers.show(gifts.Length * pitch + 1, [.. gifts.Select((gift, tier) =>
            new Piece(tier, "tier " + tier, new(1 + tier * pitch + wCell / 2, 0), () => createCell(gift, tier, tier <= reached, tier <= claimed), (gift, tier <= reached, tier <= claimed)))]);
        // Scrolls on the first showing, or when the claimed tier has changed and another one is
        // waiting. Other refreshes leave the player's scroll position alone. This has to be worked
        // out before the field is overwritten.
        bool isFirst = this.claimed == null, hasNext = claimed != this.claimed && claimed < reached;
        this.claimed = claimed;
        // Without gifts the upper bound below would be -1, and Clamp throws when it lies under the
        // lower one.
        if (gifts.Length == 0 || !(isFirst || hasNext)) return;
        // The nearer tier is revealed last, so that it wins if both do not fit. With 3 claimed
        // these are tiers 5 and 4; at the end of the row both clamp to the last tier.
        for (int ahead = 2; ahead > 0; ahead--) tiers.view.Reveal(cellAt(Math.Clamp(claimed + ahead, 0, gifts.Length - 1)));
    }

    UIImage createCell(RewardGiftTemplateQor gift, int tier, bool isReached, bool isClaimed)
    {
        UIImage cell = TierCell.create(tiers.content, 0, wCell, hCell, style, gift.rewards, () => describe(gift, cellAt(tier)));
        // The band has to be there before dim, which walks through the children that exist at that
        // moment.
        createBand(cell, gift.level);
        if (isReached) TierCell.markReached(cell, isClaimed);
        else RewardSlots.dim(cell);
        return cell;
    }

    // The requirement: a day, a level, gold, minutes or buyers.
    void createBand(UIObject cell, int threshold)
    {
        const float COIN = 7;
        bool isGold = group is RewardGiftTemplateQor.T_NAP or RewardGiftTemplateQor.T_TIEU_PHI;
        // The bundle groups above T_ONLINE have no prefix, and textReward is not read for them.
        string prefix = group <= RewardGiftTemplateQor.T_ONLINE ? mText.textReward[group] : "";
        string text = prefix + GameCanvas.getMoneys(threshold) + (group == RewardGiftTemplateQor.T_ONLINE ? "'" : "");
        UIImage band = TierCell.addBand(cell, style);
        // Text and coin are centred as a pair, so the text moves left by half a coin. A text 20
        // wide spans -13.5 to 6.5, and the coin 7.5 to 14.5.
        mTextLib label = Label.middle(band, text, isGold ? -COIN / 2 : 0, 0, mUILib.TAHOMA_WHITE, 0xFFFFFF, wCell - 6 - (isGold ? COIN : 0));
        if (isGold) mUILib.CreateImage(band, label.width / 2 + 1, 0, COIN, COIN, LoadData.sprIconVang);
    }

    /// <summary>Lists the contents of a gift in place of the description, and frames its cell.</summary>
    public void describe(RewardGiftTemplateQor gift, UIObject cell)
    {
        // Has to come first: the owner's unchoose turns this ladder's description on again as
        // well, and would undo the lines below.
        onChosen(this);
        description.view.Object.Active = false;
        details = RewardLines.create(side, 0, yWords - hWords / 2 + 1, wSide, hWords - 2, gift.rewards, RewardLines.Style.Centre);
        focus = TierCell.addFocus(cell);
    }

    public void unchoose()
    {
        details?.Destroy();
        focus?.Destroy();
        description.view.Object.Active = true;
    }

    /// <summary>Tints the tiers that can be claimed.</summary>
    public void pulse(int reached, int claimed, float green)
    {
        // Starts behind the last claimed tier: with 1 claimed and 3 reached it tints tiers 2 and
        // 3. The bounds cover progress below -1 or beyond the last gift.
        for (int tier = Math.Max(claimed + 1, 0); tier <= reached && tier < gifts.Length; tier++) cellAt(tier).Color = cellAt(tier).Color with { G = green };
    }
}
