/*
 * Plays the first messages between a game client and the practice server, from greeting and login
 * through character creation to the first map, and checks what is refused on the way. Most tests
 * share the fixture's server, so each picks account names that the others leave alone. The restart
 * tests start servers of their own on a temporary account folder. A message is named by its group
 * and command, and Expect returns its payload for reading in order.
 */
namespace Kessar.Server.Tests;

public sealed class ArrivalTests(ServerFixture fixture) : IClassFixture<ServerFixture>
{
    /// <summary>
    /// A whole frame: the command, a length of two bytes, then the body. The 0013 counts the 19
    /// bytes after it and must change with them.
    /// </summary>
    const string Greeting = "E3 0013 83 02 04 0003 646576 00 01 0005 312E382E32 0000";
    const string Ready = "E4 0001 9B";

    [Fact]
    public void A_new_player_creates_a_character_and_enters_the_first_map()
    {
        using var client = new TestClient(fixture.Server);
        client.Send(Greeting);
        Payload switches = client.Expect(-29, -125);
        Assert.Equal(0, switches.Byte()); // no store review

        client.Send(TestPlayer.Login("newcomer", "hush-hush"));
        Payload versions = client.Expect(-28, -123);
        // Each number must come back in the reply to the matching data request below, so the order
        // here decides which request it is paired with.
        int[] announced = [.. Enumerable.Range(0, 6).Select(_ => versions.Int())];
        versions.Skip(3);
        Assert.Equal("Practice", versions.Text());
        versions.Skip(1).Text();
        int mapRecords = versions.Int();
        versions.Skip(1);
        int decorations = versions.Int();
        versions.Skip(2);
        Assert.Equal((3, "newcomer", "hush-hush"), (versions.Byte(), versions.Text(), versions.Text()));
        Assert.Equal((0, 0), (versions.Byte(), versions.Int()));
        // Nothing may be left over: an extra field in the message would otherwise go unnoticed.
        Assert.Equal(0, versions.Left);

        (int Command, int Version)[] blobs = [(-122, announced[0]), (-121, announced[1]), (-120, announced[2]), (-119, announced[3]), (-58, announced[4]), (-59, announced[5]), (-63, mapRecords)];
        foreach ((int command, int version) in blobs)
        {
            // Commands are signed, but the frame needs the unsigned byte: -122 is sent as 86.
            client.Send("E4", $"{(byte)command:X2}");
            Assert.Equal(version, client.Expect(-28, command).Int());
        }
        client.Send("E4", "C0");
        Payload last = client.Expect(-28, -64);
        // This reply has its version in the last four bytes, not at the start, so everything
        // before them is skipped.
        Assert.Equal(decorations, last.Skip(last.Left - 4).Int());

        client.Send(Ready);
        // Bytes still includes the command itself, 0x84 being -124 as an unsigned byte; the 0 is
        // the whole content.
        Assert.Equal([0x84, 0], client.Expect(-28, -124).Bytes);
        Assert.InRange(client.Expect(-31, 31).Byte(), 1, 3);

        // After the name, the 00 and 02 are the choices that the server must repeat in its reply.
        client.Send("E4", "84 0003 4D6961 00 02 03");
        Payload own = client.Expect(-30, -55);
        int id = own.Int();
        own.Skip(2).Byte();
        Assert.Equal(0, own.Byte()); // female
        Assert.Equal(2, own.Skip(2).Byte());
        own.Skip(2);
        Assert.Equal("Mia", own.Text());

        Payload map = client.Expect(0, -18);
        Assert.Equal(1, map.Byte());
        Assert.NotEqual("", map.Skip(3).Text());
        (short x, short y) = (map.Skip(1).Short(), map.Short());
        // Each exit is four bounds and four more bytes. The bounds belong to the exit, so a start
        // right on its edge fails too.
        for (int exits = map.Byte(); exits > 0; exits--)
        {
            (short minX, short minY, short maxX, short maxY) = (map.Short(), map.Short(), map.Short(), map.Short());
            map.Skip(4);
            Assert.False(x >= minX && x <= maxX && y >= minY && y <= maxY, "the start lies inside an exit");
        }
        Assert.DoesNotContain(fixture.Log, line => line.Contains("hush-hush") || line.Contains("newcomer"));
        Assert.True(id > 0);
    }

    /// <summary>
    /// The first TestPlayer leaves an account with a character behind. Waiting for the map first
    /// matters, since only then does Heard cover the stretch in which character creation would have
    /// been offered.
    /// </summary>
    [Fact]
    public void A_returning_player_goes_straight_to_the_map()
    {
        new TestPlayer(fixture.Server, "regular").Dispose();
        using var second = new TestClient(fixture.Server);
        second.Send(TestPlayer.Login("regular", "secret"));
        second.Expect(-28, -123);
        second.Send(Ready);
        second.Expect(0, -18);
        Assert.DoesNotContain("-28/-124", second.Heard);
    }

    /// <summary>
    /// New arrivals must not stand on one another, whether they log in, use a command or walk
    /// through an exit. A returning player is the exception: ben waits at 500, 384, and cara must
    /// still get exactly that place back. In the second round she leaves at height 334 and has to
    /// return on the floor at 384.
    /// </summary>
    [Fact]
    public void Players_arrive_apart_but_return_to_their_own_place()
    {
        const int Town = 1, Field = 2;
        using var anna = new TestPlayer(fixture.Server, "anna");
        using var ben = new TestPlayer(fixture.Server, "ben");
        AssertApart(anna.FirstPlace, ben.FirstPlace);
        AssertApart(Go(anna), Go(ben));
        AssertApart(TakeExit(anna), TakeExit(ben));

        ben.MoveTo(500, 384);
        ben.Client.CatchUp();
        // The second time, cara leaves in mid-jump.
        foreach (int height in new[] { 0, 50 })
        {
            using (var cara = new TestPlayer(fixture.Server, "cara"))
            {
                cara.MoveTo(500, 384 - height);
                cara.Client.CatchUp();
            }
            using var again = new TestPlayer(fixture.Server, "cara");
            Assert.Equal((Town, 500, 384), again.FirstPlace);
        }

        static (int, int, int) Go(TestPlayer player)
        {
            player.Command("/go " + Field);
            return player.Arrive();
        }

        static (int, int, int) TakeExit(TestPlayer player)
        {
            player.MoveTo(12, 384);
            player.Client.Send("EF0000");
            return player.Arrive();
        }

        // An exit of the town is near the place where the field's exit leads.
        static void AssertApart((int Map, int X, int Y) first, (int Map, int X, int Y) second)
        {
            World.GameMap map = ServerFixture.World.Maps[second.Map];
            Assert.Equal((first.Map, first.Y), (second.Map, second.Y));
            // The distance must be above 35: with the first player at 500, a second at 536 passes
            // and one at 535 fails. The same distance is kept from characters of the map at that
            // height.
            Assert.True(Math.Abs(first.X - second.X) > 35, $"{first} {second}");
            Assert.True(map.IsFloor(second.X, second.Y) && !map.IsBesideExit(second.X, second.Y), $"{second}");
            Assert.DoesNotContain(map.Npcs, npc => npc.At.Y == second.Y && Math.Abs(npc.At.X - second.X) <= 35);
        }
    }

    /// <summary>
    /// Each name looks like "Lán" but differs in its code points, by an invisible character or, in
    /// the last case, by a separate accent. The account "double" never gets a character, so each
    /// case is offered character creation again on the shared server.
    /// </summary>
    [Theory]
    [InlineData("Lán\u200B")]
    [InlineData("Lán\u200D")]
    [InlineData("Lá\u034Fn")]
    [InlineData("Lán\uFE0F")]
    [InlineData("Lán\u3164")]
    [InlineData("\u115FLán")]
    [InlineData("La\u0301n")]
    public void Names_that_look_like_a_taken_one_are_refused(string name)
    {
        new TestPlayer(fixture.Server, "Lán").Dispose();
        using var second = new TestClient(fixture.Server);
        second.Send(TestPlayer.Login("double", "secret"));
        second.Expect(-28, -123);
        second.Send(Ready);
        second.Expect(-28, -124);
        second.Send("E4", "84" + TestPlayer.Text(name) + "01 01 01");
        second.Expect(-28, -124);
        Assert.DoesNotContain("-30/-55", second.Heard);
    }

    /// <summary>
    /// The first login with an unknown name creates the account and sets its password, so "right"
    /// needs no other preparation.
    /// </summary>
    [Fact]
    public void A_wrong_password_is_refused_with_a_reason()
    {
        using var client = new TestClient(fixture.Server);
        client.Send(TestPlayer.Login("owner", "right"));
        client.Expect(-28, -123);
        using var thief = new TestClient(fixture.Server);
        thief.Send(TestPlayer.Login("owner", "wrong"));
        Assert.NotEqual("", thief.Expect(-29, -127).Text());
    }

    [Theory]
    [InlineData("E3 0003 81 03 00")] // a login that ends too early
    [InlineData(Ready)] // no login at all
    public void An_incomplete_login_is_refused_with_a_reason(string frame)
    {
        using var client = new TestClient(fixture.Server);
        client.Send(Greeting);
        client.Send(frame);
        Assert.NotEqual("", client.Expect(-29, -127).Text());
    }

    [Fact]
    public void Accounts_survive_a_restart_without_a_readable_password()
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("kessar-accounts-");
        var options = new ServerOptions { AccountFolder = folder.FullName };
        // The player is disposed before the server, and both before the file is read, so the
        // second server knows only what was saved.
        using (var server = new PracticeServer(options))
        using (var player = new TestPlayer(server, "keeper"))
            player.TravelTo(3);

        Assert.DoesNotContain("secret", File.ReadAllText(Path.Combine(folder.FullName, "accounts.json")));
        using (var server = new PracticeServer(options))
        using (var player = new TestPlayer(server, "keeper"))
            Assert.Equal(3, player.FirstPlace.Map);
        folder.Delete(recursive: true);
    }

    [Fact]
    public void The_bag_survives_a_restart()
    {
        DirectoryInfo folder = Directory.CreateTempSubdirectory("kessar-accounts-");
        byte[] fresh = Visit(_ => { });
        byte[] changed = Visit(player => player.Command("/item 14 20"));
        // Shows that the command does change the bag; without this, the last comparison would also
        // hold if nothing were saved.
        Assert.NotEqual(fresh, changed);
        Assert.Equal(changed, Visit(_ => { }));
        folder.Delete(recursive: true);

        // Sorting makes the server send the whole bag.
        byte[] Visit(Action<TestPlayer> act)
        {
            using var server = new PracticeServer(new() { AccountFolder = folder.FullName });
            using var player = new TestPlayer(server, "hoarder");
            act(player);
            player.Client.Send("E2", "95");
            return player.Client.Expect(-31, 39).Bytes;
        }
    }

    /// <summary>
    /// Counterpart to the refused lookalikes: marks that a script needs for its spelling must not
    /// be rejected along with the invisible characters.
    /// </summary>
    [Fact]
    public void A_Thai_name_may_have_vowel_and_tone_marks()
    {
        using TestPlayer player = new(fixture.Server, "น้ำผึ้ง");
        Assert.NotEqual(0, player.Id);
    }

    [Fact]
    public void A_bad_name_reopens_character_creation_before_the_reason()
    {
        using var client = new TestClient(fixture.Server);
        client.Send(TestPlayer.Login("clumsy", "secret"));
        client.Expect(-28, -123);
        client.Send(Ready);
        // Waiting for this message also passes the first offer of character creation, so the
        // -28/-124 expected below is the one that answers the bad name.
        client.Expect(-31, 31);
        client.Send("E4", "84 0001 41 01 02 03");
        Assert.Equal(0, client.Expect(-28, -124).Byte());
        // Next takes the very next message, where Expect would read past others, so the reason
        // must follow directly.
        Assert.Equal((0, -26), client.Next() is var (group, command, _) ? (group, command) : default);
    }
}
