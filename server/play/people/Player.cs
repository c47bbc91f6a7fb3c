using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>A character that is played through a client.</summary>
sealed partial class Player(Client client, Character self) : Person(client.Game, self)
{
    public Client Client { get; } = client;
    /// <summary>The skill template of the next attack.</summary>
    public int Skill { get; set; }
    public Conversation? Conversation { get; set; }
    /// <summary>The matches as last listed; clients name them by their index.</summary>
    public Match[] Matches { get; set; } = [];
    /// <summary>The gift wagon gives one gift a login.</summary>
    public bool HasGift { get; set; }
    public bool MayRename { get; set; }

    public IReadOnlyList<SkillRank> SkillRanks => [.. Self.Skills.Select(skill => RankOf(skill.Key)).OfType<SkillRank>()];

    public void Send(Command command, Action<ByteWriter>? fields = null) => Client.Send(command, fields);
    public void Refuse(Text reason) => Client.Refuse(reason);

    public string Read(Text text) => text.In(Client.Language);

    /// <summary>Shows a line in the ticker.</summary>
    public void Note(Text text) => Send(MainCommand.Ticker, w => w.Text(text.In(Client.Language)));

    public void GoTo(GameMap map, Place at, int zone = 0)
    {
        QuestStep? step = MainStep;
        Room?.Leave(this);
        Conversation = null;
        if (Client.IsBot) Bots.Brief(this, map);
        Game.Room(map, zone).Enter(this, at);
        if (map.IsArena) SendArenaWins();
        Party?.TellMembers(); // the others need the zone, and a client alone in its party has just dropped the party
        if (MainStep != step) SendMainQuest();
        PassStepIfMet();
        Client.SaveAccount();
    }

    /// <summary>Leads to the map's start. A bot keeps its zone.</summary>
    public void GoTo(GameMap map) => GoNear(Game.Room(map, Client.IsBot ? Room?.Zone ?? 0 : 0), map.Start.X, map.Start.Y);

    /// <summary>Leads to a free place near this point, or near the map's start if nobody can stand there.</summary>
    public void GoNear(Room room, int x, int y) => GoTo(room.Map, room.FreePlace(room.Map.SafePlace(x, y), except: this), room.Zone);

    public void Leave()
    {
        Party?.Remove(this);
        Room?.Leave(this);
        KeepStates();
        Client.SaveAccount();
    }
}
