/*
 * Plays the client's side of the opening dialogue, so that a test starts with a hero on a map. The
 * constructor logs in, creates the hero if there is none and keeps its id and first place. Later
 * calls write hex messages through Client, and waiting for an answer drops the messages that came
 * before it.
 */
using System.Text;
using Kessar.Server.World;

namespace Kessar.Server.Tests;

/// <summary>A test client that has logged in, created a character and entered its map.</summary>
sealed class TestPlayer : IDisposable
{
    public TestPlayer(PracticeServer server, string name, int @class = 1)
    {
        Client = new TestClient(server);
        Client.Send(Login(name, "secret"));
        Client.Expect(-28, -123);
        Client.Send("E4", "9B");
        (int Group, int Command, Payload Payload) answer = Client.Next()!.Value;
        // A returning name skips this branch, because its first answer already begins with the id.
        if (answer is (-28, -124, _))
        {
            Client.Send("E4", "84" + Text(name) + $"01 01 {@class:X2}");
            answer.Payload = Client.Expect(-30, -55);
        }
        Id = answer.Payload.Int();
        FirstPlace = Arrive();
    }

    public TestClient Client { get; }
    public int Id { get; }
    public (int Map, int X, int Y) FirstPlace { get; }

    /// <summary>Sends a chat command to the server.</summary>
    public void Command(string line) => Client.Send("E9", Text(line));

    public void MoveTo(int x, int y) => Client.Send("01", $"{x:X4}{y:X4}01");

    public void MoveTo(Place place) => MoveTo(place.X, place.Y);

    public void TravelTo(int map)
    {
        Command("/go " + map);
        Arrive();
    }

    /// <summary>The map that the server sends next, from its number on.</summary>
    public (int Map, int X, int Y) Arrive()
    {
        Payload map = Client.Expect(0, -18);
        // Byte is signed, so map 200 arrives as -56 and the cast restores it.
        int id = (byte)map.Byte();
        map.Skip(3).Text();
        return (id, map.Skip(1).Short(), map.Short());
    }

    public static string Login(string name, string password)
    {
        // Spaces must go before the length is taken: guest and secret give 50 digits, hence 0019.
        string payload = $"81 03 {Text(name)} {Text(password)} 0005 312E382E32 00".Replace(" ", "");
        return $"E3 {payload.Length / 2:X4} {payload}";
    }

    public static string Text(string text)
    {
        // The length counts UTF-8 bytes, not characters: Mai becomes 00034D6169.
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        return $"{bytes.Length:X4}{Convert.ToHexString(bytes)}";
    }

    public void Dispose() => Client.Dispose();
}
