/*
 * Mirrors party messages into the lists of TeamListPopupQor: listParty is the hero's party with
 * the leader in row 0, and listPtMap holds the parties found on the map. partyListed rebuilds the
 * first list, leaderChanged swaps two of its rows and partyLeft empties it, each followed by a
 * refresh of the window. Invitations are registered with receive before the player is asked, and
 * partyListed settles requests that the new membership has answered.
 */
using Kessar.Engine;

namespace Kessar;

// The hero's party, and the parties on the map.
public partial class GlobalMessage
{
    const int MOST_MEMBERS = 6;

    static void partyOffered(Message m)
    {
        int charId = m.reader().readInt();
        PartyObj inviter = readAsker(m.reader());

        inviter.charId = charId;
        // The question appears only if receive accepts the request.
        if (receive(inviter, PartyObj.T_INVITE, REQUEST_SECONDS))
            ask(inviter, $"{PlainText.Of(inviter.name)} {mText.INVITEPARTY}", CanvasAction.ACCEPT_PARTY, new(charId));
    }

    /// <summary>Reads the party; the members before a truncated one stay.</summary>
    static void partyListed(Message m)
    {
        ReaderQor r = m.reader();
        bool isLock = r.readBool();
        List<PartyObj> party = TeamListPopupQor.listParty;
        // Copied before Clear, because hasFollowed needs the former rows to recognise a change of
        // leader.
        PartyObj[] before = [.. party];
        party.Clear();
        try
        {
            while (party.Count < MOST_MEMBERS && r.available() > 0) party.Add(readMember(r, isLock));
        }
        finally
        {
            // Runs even if a read throws, so the window shows the members read so far; settling
            // and the notice are then skipped.
            TeamListPopupQor.gI().refreshTeam();
        }
        TeamListPopupQor.settle(isSettled);

        // Skip(1) leaves out the former leader. If A, B, C becomes B, A, C, then B is found among
        // B and C and is announced; an unchanged or new party announces nobody.
        bool hasFollowed(PartyObj member) => before.Skip(1).Any(follower => follower.charId == member.charId);
        if (party is [var leader, ..] && hasFollowed(leader)) tellLeader(leader);

        // A member can't accept invitations to another party. A founder is still alone, and can.
        bool isSettled(PartyObj request) => request.type switch
        {
            PartyObj.T_INVITE => party.Count > 1,
            PartyObj.T_PLEASE_ENTER => party.Exists(member => member.name == request.name),
            _ => false,
        };
    }

    static PartyObj readMember(ReaderQor r, bool isLock)
    {
        int charId = r.readInt();
        int classId = r.readByte();
        string name = r.readUTF();
        short zone = r.readShort();
        int hair = r.readByte();
        int gender = r.readByte();
        return new(charId, classId, name, zone, hair, gender, isLock);
    }

    static void partyLeft(Message m)
    {
        TeamListPopupQor.listParty.Clear();
        TeamListPopupQor.gI().refreshTeam();
        MapScr.gI().setOutParty();
    }

    static void expelledFromParty(Message m)
    {
        // Passing the message on is harmless, as partyLeft reads nothing from it.
        partyLeft(m);
        InfoMeObj.addInfo(mText.MOVEOUT_ME, 20);
    }

    /// <summary>Moves the new leader to the first row, which stores whether the party is locked.</summary>
    static void leaderChanged(Message m)
    {
        int index = m.reader().readByte();

        List<PartyObj> party = TeamListPopupQor.listParty;
        // An index outside the list yields null and ends here, which also covers an empty party
        // before party[0] is used.
        if (party.ElementAtOrDefault(index) is not { } leader) return;
        // Must precede the swap, while party[0] is still the old leader.
        leader.isLock = party[0].isLock;
        (party[0], party[index]) = (leader, party[0]);
        TeamListPopupQor.gI().refreshTeam();
        tellLeader(leader);
    }

    static void tellLeader(PartyObj leader) => InfoMeObj.addInfo(PlainText.Of(leader.name) + mText.TEAMLEADER_CHANGE, 20);

    static void partyLocked(Message m)
    {
        bool isLock = m.reader().readBool();

        // The list pattern doesn't match an empty party, so the lock is then ignored.
        if (TeamListPopupQor.listParty is [var leader, ..]) leader.isLock = isLock;
    }

    static void partiesFound(Message m)
    {
        ReaderQor r = m.reader();
        // Collected apart from listPtMap, so a message that breaks off leaves the former results;
        // a count of 0 empties them.
        List<PartyObj> found = [];
        for (int left = r.readShort(); left > 0; left--) found.Add(readFoundParty(r));

        TeamListPopupQor.listPtMap.Clear();
        TeamListPopupQor.listPtMap.AddRange(found);
        TeamListPopupQor.gI().refreshFindTeam();
        TeamListPopupQor.gI().refreshPT();
    }

    /// <summary>
    /// The layout differs from readMember: here hair is a short and level an unsigned byte, up to
    /// 255.
    /// </summary>
    static PartyObj readFoundParty(ReaderQor r)
    {
        int classId = r.readByte();
        int level = r.readUnsignedByte();
        string leader = r.readUTF();
        (int hp, int maxHP, int mp, int maxMP) = readVitals(r);
        int size = r.readByte();
        int gender = r.readByte();
        int hair = r.readShort();
        return new(classId, level, leader, hp, maxHP, mp, maxMP, size, gender, hair);
    }

    /// <summary>
    /// Tuple elements are evaluated from left to right, which fixes the order of the four ints in
    /// the message.
    /// </summary>
    static (int hp, int maxHP, int mp, int maxMP) readVitals(ReaderQor r) => (r.readInt(), r.readInt(), r.readInt(), r.readInt());
}
