/*
 * Rewards the player for reaching tiers in seven groups: check-ins, level, gold bought, gold
 * spent, minutes online and two bundles. Reached counts the tiers that the player's amount covers,
 * Claimed holds how many were taken, and Claim pays the next one in between. Greet opens a
 * session: it checks the player in, sends parcels and passes, and starts the timer that counts
 * minutes online. Whatever pays rewards here records the payment only after Receive has succeeded.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The tiers of the reward centre, the group purchase, parcels, the rating and badges.</summary>
static class RewardCentre
{
    /// <summary>
    /// These numbers are places in BattlePass.Groups and keys of Claimed, so changing one would
    /// match earlier claims to another group. The two bundles take 5 and 6, hence seven ladders.
    /// </summary>
    const int CheckIn = 0, Level = 1, TopUp = 2, Spending = 3, Online = 4, FirstBundle = 5, Ladders = 7;
    const int Minute = 60;

    // Other buyers of each bundle: one more reaches the next tier.
    static readonly int[] otherBuyers = [19, 49];

    static readonly Text
        thanks = new("Cảm ơn bạn!", "Thank you!", "ขอบคุณ!"),
        noDayMissed = new("Bạn chưa lỡ ngày điểm danh nào.", "You have not missed a day.", "คุณยังไม่เคยขาดเช็กอิน");

    static BattlePass Tables(Player player) => player.Game.World.BattlePass;

    /// <summary>
    /// An unknown group has no tiers, so nothing in it can be reached.
    /// </summary>
    static Gift[] Tiers(Player player, int group) => Tables(player).Groups.ElementAtOrDefault(group)?.Gifts ?? [];

    /// <summary>
    /// The player's own purchase is the one more: for bundle 0 it turns 19 into 20.
    /// </summary>
    static int Buyers(Player player, int bundle) => otherBuyers[bundle] + (player.Self.Presents.Bundles.Contains(bundle) ? 1 : 0);

    // Number of tiers reached.
    static int Reached(Player player, int group)
    {
        Presents own = player.Self.Presents;
        // A bundle counts as 0 until the player has bought it, so its tiers open only for buyers.
        int amount = group switch
        {
            CheckIn => own.CheckIns,
            Level => player.Level,
            TopUp => own.GoldBought,
            Spending => own.GoldSpent,
            Online => own.MinutesOnline,
            _ => own.Bundles.Contains(group - FirstBundle) ? Buyers(player, group - FirstBundle) : 0,
        };
        // The tiers must be sorted by At, because Claim uses this count as a limit for places.
        // With tiers at 1, 3 and 7, an amount of 5 reaches 2.
        return Tiers(player, group).Count(tier => tier.At <= amount);
    }

    public static void Greet(Player player)
    {
        CheckInToday(player);
        SendParcels(player);
        Passes.Send(player);
        player.Game.Thread.After(Minute, () => CountMinute(player));
    }

    // Called at the login, and when a new day begins during play.
    static void CheckInToday(Player player)
    {
        // This runs every minute during play, so it is up to CheckIn to count a day once.
        player.Self.Presents.CheckIn(Clans.Today);
        SendProgress(player);
    }

    static void CountMinute(Player player)
    {
        // The timer is not cancelled at a logout; it ends here, once the client has another player
        // or none. Otherwise it would go on counting for a player who has left.
        if (player.Client.Player != player) return;
        player.Self.Presents.MinutesOnline++;
        CheckInToday(player);
        player.Game.Thread.After(Minute, () => CountMinute(player));
    }

    public static void SendProgress(Player player) => player.Send(FeatureCommand.Attendance, w =>
    {
        Presents own = player.Self.Presents;
        w.Byte(Ladders);
        // Both numbers are sent as the place of the last tier, counted from 0: three tiers reached
        // are sent as 2, none as -1.
        for (int group = 0; group < Ladders; group++) w.Byte(Reached(player, group) - 1).Byte(own.Claimed.GetValueOrDefault(group) - 1);
        // For each bundle: the buyers, the number its last tier asks for (0 without tiers), and
        // its index if bought, else -1.
        w.List(otherBuyers, (_, _, bundle) => w
            .Int(Buyers(player, bundle))
            .Int(Tiers(player, FirstBundle + bundle).LastOrDefault()?.At ?? 0)
            .Byte(own.Bundles.Contains(bundle) ? bundle : -1));
    });

    /// <summary>Gives the lowest tier not taken yet.</summary>
    public static void Claim(Player player, ByteReader fields)
    {
        int group = fields.Byte();

        int taken = player.Self.Presents.Claimed.GetValueOrDefault(group);
        // Reached is never more than the number of tiers, so this test also keeps the index below
        // in range. With 2 reached and 1 taken, the tier at place 1 is paid.
        if (group >= Ladders || taken >= Reached(player, group))
        {
            player.Refuse(Notices.NothingToTake);
            return;
        }
        Reward[] rewards = Tiers(player, group)[taken].Rewards;
        if (!player.Receive(rewards)) return;
        player.Self.Presents.Claimed[group] = taken + 1;
        SendProgress(player);
        player.Present(Tables(player).Groups[group].Name, rewards);
    }

    public static void MakeUp(Player player)
    {
        int price = Tables(player).MakeUpGold;
        Presents own = player.Self.Presents;
        // With every tier reached, one more check-in would open nothing, so no gold is taken for
        // it.
        if (Reached(player, CheckIn) == Tiers(player, CheckIn).Length) player.Refuse(Notices.NothingToTake);
        else if (own.MissedDays == 0) player.Refuse(noDayMissed);
        else if (player.Self.Gold < price) player.Refuse(Notices.NotEnoughMoney);
        else
        {
            player.EarnGold(-price);
            // A missed day becomes a check-in. This pays nothing itself, but may open a tier for
            // Claim.
            own.MissedDays--;
            own.CheckIns++;
            player.Send(FeatureCommand.MakeUpAttendance);
            SendProgress(player);
        }
    }

    public static void BuyBundle(Player player, ByteReader fields)
    {
        int index = fields.Byte();

        if (index >= otherBuyers.Length || Tables(player).Bundles.ElementAtOrDefault(index) is not { } bundle) player.Refuse(Notices.NoSuchThing);
        else if (player.Self.Gold < bundle.Gold) player.Refuse(Notices.NotEnoughMoney);
        else if (player.Receive(bundle.Rewards))
        {
            // Charged only after Receive, so a refused bundle costs nothing; that is why the gold
            // is compared beforehand.
            player.EarnGold(-bundle.Gold);
            player.Self.Presents.Bundles.Add(index);
            player.Send(FeatureCommand.BuyTogether, w => w.Byte(index));
            SendProgress(player);
            player.Present(Tables(player).Groups[FirstBundle + index].Name, bundle.Rewards);
        }
    }

    /// <summary>
    /// The last byte has the place that Forever fills in Community.Answer.
    /// </summary>
    static void WriteTimed(ByteWriter w, Reward reward) => w.Byte((int)reward.Kind).Short(reward.Id).Long(reward.Number).Byte(0);

    static void SendParcels(Player player)
    {
        Parcel[] all = Tables(player).Parcels;
        // Waiting parcels are stored as indexes into the table. Those beyond its end must go
        // first, because each is looked up below and clients name a parcel by its place in this
        // list.
        player.Self.Presents.Parcels.RemoveAll(parcel => parcel >= all.Length);
        player.Send(FeatureCommand.Gifts, w =>
            w.List(player.Self.Presents.Parcels, (_, parcel) => w.Text(player.Read(all[parcel].Name)).List(all[parcel].Rewards, WriteTimed)));
    }

    /// <summary>One of each that is not waiting already.</summary>
    public static void PostParcels(Player player)
    {
        List<int> waiting = player.Self.Presents.Parcels;
        // The brackets complete the query before AddRange changes the list it reads. With three
        // parcels and [1] waiting, 0 and 2 are added.
        waiting.AddRange([.. Enumerable.Range(0, Tables(player).Parcels.Length).Except(waiting)]);
        SendParcels(player);
    }

    public static void TakeParcel(Player player, ByteReader fields)
    {
        int place = fields.Byte();

        List<int> waiting = player.Self.Presents.Parcels;
        if (place >= waiting.Count)
        {
            player.Refuse(Notices.NothingToTake);
            return;
        }
        // The client sends a place in the waiting list, not a parcel number: with [2, 0] waiting,
        // place 0 is parcel 2.
        Parcel parcel = Tables(player).Parcels[waiting[place]];
        if (!player.Receive(parcel.Rewards)) return;
        waiting.RemoveAt(place);
        // Sent again because the parcels behind the removed one have moved up a place.
        SendParcels(player);
        player.Present(parcel.Name, parcel.Rewards);
    }

    public static void AskForRating(Player player) =>
        player.Send(FeatureCommand.Vote, w => w.Text(player.Game.List.Link("rating")).List(Tables(player).ForRating, WriteTimed));

    public static void Rated(Player player)
    {
        if (player.Self.Presents.HasRated) player.Note(thanks);
        else if (player.Receive(Tables(player).ForRating))
        {
            player.Self.Presents.HasRated = true;
            player.Present(thanks, Tables(player).ForRating);
        }
    }

    public static void WearBadge(Player player, ByteReader fields)
    {
        int type = fields.Byte();

        // A badge the player does not own is passed on as null, never as its number.
        player.WearBadge(player.Self.Badges.Contains(type) ? type : null);
    }
}
