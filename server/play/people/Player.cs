using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>A character with a client behind it.</summary>
sealed partial class Player(Client client, Character self) : Person(client.Game, self)
{
    public Client Client { get; } = client;
    /// <summary>The skill template of the next attack.</summary>
    public int Skill { get; set; }
    public Conversation? Conversation { get; set; }
    /// <summary>As they were last listed; their ids are their places here.</summary>
    public Match[] Matches { get; set; } = [];
    /// <summary>He has had his gift from the gift wagon: one a visit.</summary>
    public bool HasGift { get; set; }
    public bool MayRename { get; set; }

    /// <summary>The ranks of all skills that are known.</summary>
    public IReadOnlyList<SkillRank> SkillRanks => [.. Self.Skills.Select(skill => RankOf(skill.Key)).OfType<SkillRank>()];

    public void Send(Command command, Action<ByteWriter>? fields = null) => Client.Send(command, fields);
    public void Refuse(Text reason) => Client.Refuse(reason);

    /// <summary>In the player's language.</summary>
    public string Read(Text text) => text.In(Client.Language);

    /// <summary>A line in the ticker.</summary>
    public void Note(Text text) => Send(MainCommand.Ticker, w => w.Text(text.In(Client.Language)));

    /// <summary>To a place on another map, or elsewhere on this one.</summary>
    public void GoTo(GameMap map, Place at, int zone = 0)
    {
        QuestStep? step = MainStep;
        Room?.Leave(this);
        Conversation = null;
        if (Client.IsBot) Bots.Brief(this, map);
        Game.Room(map, zone).Enter(this, at);
        if (map.IsArena) SendArenaWins();
        Party?.TellMembers(); // the others learn the zone, and a client alone in its party has just forgotten it
        if (MainStep != step) SendMainQuest();
        PassStepIfMet();
        Client.SaveAccount();
    }

    /// <summary>To the start of a map. A bot keeps its zone.</summary>
    public void GoTo(GameMap map) => GoTo(map, map.Start, Client.IsBot ? Room?.Zone ?? 0 : 0);

    /// <summary>To this point, or to the map's start where nobody can stand there.</summary>
    public void GoNear(Room room, int x, int y) => GoTo(room.Map, room.Map.SafePlace(x, y), room.Zone);

    public void Leave()
    {
        Party?.Remove(this);
        Room?.Leave(this);
        KeepStates();
        Client.SaveAccount();
    }
}
