/*
 * Lets players raise costumes with fragments and wear them. Self.Costumes holds levels by index
 * into the collection for the player's gender, and a missing index is level 0, a locked costume.
 * Raise moves a costume up one level, and Wear accepts those above 0.
 */
using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>The fashion collection: costumes that are made of fragments, level by level.</summary>
static class Costumes
{
    public const int None = -1;

    public const int TopLevel = 10;

    static CollectedLook[] Of(Player player) => player.Game.World.Collections[player.Self.Gender];

    static int LevelOf(Player player, int index) => player.Self.Costumes.GetValueOrDefault(index);

    /// <summary>Clients count levels from 0; -1 is a locked costume.</summary>
    public static void SendAll(Player player) => player.Send(FeatureCommand.FashionCollection,
        w => w.Byte(player.Self.Costume).List(Of(player), (_, _, index) => w.Byte(LevelOf(player, index) - 1)));

    public static void Raise(Player player, ByteReader fields)
    {
        byte index = fields.Byte();

        int level = LevelOf(player, index);
        // Pieces[level] is the price of the next level, so the top level must be ruled out before
        // it is read.
        if (Of(player).ElementAtOrDefault(index) is not { } look) player.Refuse(Notices.NoSuchThing);
        else if (level >= TopLevel) player.Refuse(Notices.NothingHappens);
        else if (!player.Owns(new(look.Piece, look.Pieces[level]))) player.Refuse(Notices.NeedsFragments(look.Pieces[level]));
        else
        {
            player.UseUp(new ItemStack(look.Piece, look.Pieces[level]));
            player.Self.Costumes[index] = level + 1;
            // The old level is the new one as clients count: going from 2 to 3 sends 2.
            player.Send(FeatureCommand.RaiseCollection, w => w.Byte(index).Byte(level));
        }
    }

    public static void Wear(Player player, ByteReader fields)
    {
        sbyte index = fields.SByte();

        // None takes the costume off and so needs no level.
        if (index != None && LevelOf(player, index) == 0)
        {
            player.Refuse(Notices.NoSuchThing);
            return;
        }
        player.Self.Costume = index;
        player.Room!.Tell(FeatureCommand.WearCollection, w => w.Int(player.Id).Byte(index));
    }
}
