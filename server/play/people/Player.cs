using Kessar.Server.World;

namespace Kessar.Server;

/// A character with a client behind it.
sealed partial class Player(Client client, Character self) : Person(client.Game, self)
{
    public Client Client { get; } = client;
    /// The skill template of the next attack.
    public int Skill { get; set; }
    public Conversation? Conversation { get; set; }
    /// As they were last listed; their ids are their places here.
    public Match[] Matches { get; set; } = [];
    /// From the gift wagon, once a visit.
    public bool HasGift { get; set; }
    public bool MayRename { get; set; }

    /// The ranks of all skills that are known.
    public IReadOnlyList<SkillRank> SkillRanks => [.. Self.Skills.Select(skill => RankOf(skill.Key)).OfType<SkillRank>()];

    public void Send(Command command, Action<ByteWriter>? fields = null) => Client.Send(command, fields);
    public void Refuse(Text reason) => Client.Refuse(reason);

    /// In the player's language.
    public string Read(Text text) => text.In(Client.Language);

    /// A line in the ticker.
    public void Note(Text text) => Send(MainCommand.Ticker, w => w.Text(text.In(Client.Language)));

    /// To a place on another map, or elsewhere on this one.
    public void GoTo(GameMap map, Place at, int zone = 0)
    {
        QuestStep? step = MainStep;
        Room?.Leave(this);
        Conversation = null;
        if (Client.IsBot) Bots.Brief(this, map);
        Game.Room(map, zone).Enter(this, at);
        Party?.TellMembers(); // the others learn the zone, and a client alone in its party has just forgotten it
        if (MainStep != step) SendMainQuest();
        PassStepIfMet();
        Client.SaveAccount();
    }

    /// A bot keeps its zone.
    public void GoTo(GameMap map) => GoTo(map, map.Start, Client.IsBot ? Room?.Zone ?? 0 : 0);

    /// To this point, or to the map's start where nobody can stand there.
    public void GoNear(Room room, int x, int y) => GoTo(room.Map, room.Map.SafePlace(x, y), room.Zone);

    public void Leave()
    {
        Party?.Remove(this);
        Room?.Leave(this);
        KeepStates();
        Client.SaveAccount();
    }
}
