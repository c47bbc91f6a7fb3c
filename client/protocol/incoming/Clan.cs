using Kessar.Engine;

namespace Kessar;

// The hero's clan, and how to join one.
public partial class GlobalMessage
{
    const int CLAN_REQUEST_SECONDS = 20, EFFECT_JOINED = 21;

    /// <summary>A call to war lasts long enough to finish a hunt or a journey. Later the war may be over.</summary>
    const int CALL_SECONDS = 600;

    static void clanDescribed(Message m)
    {
        ReaderQor r = m.reader();
        if (!r.readBool())
        {
            List<string> lines = [];
            for (int left = r.readByte(); left > 0; left--) lines.Add(r.readUTF());
            ClanPopupQor.gI().updateNotClanInfo([.. lines]);
            return;
        }
        Char.clan = new()
        {
            name = r.readUTF(),
            mainName = r.readUTF(),
            assistName = r.readUTF(),
            total = r.readShort(),
            openDun = r.readByte(),
            level = r.readByte(),
            exp = r.readInt(),
            exp_Next = r.readInt(),
            coin = r.readInt(),
            freeCoin = r.readInt(),
            coinUp = r.readInt(),
            regDate = r.readUTF(),
            alert = r.readUTF(),
            useCard = r.readInt(),
            itemLevel = r.readByte(),
            // These two have messages of their own.
            log = Char.clan?.log ?? "",
            listItem = Char.clan?.listItem,
        };
        ClanPopupQor.gI().refresh();
    }

    static void clanMembersListed(Message m)
    {
        const int SHORTEST_MEMBER = 14;
        ReaderQor r = m.reader();
        List<MemberClan> members = [];
        for (int left = r.checkCount(r.readShort(), SHORTEST_MEMBER); left > 0; left--)
            members.Add(new(r.readByte(), r.readUnsignedByte(), r.readByte(), r.readUTF(), r.readInt(), r.readBool()));
        foreach (MemberClan member in members) member.pClanWeek = r.readInt();

        ClanPopupQor.listClan.Clear();
        ClanPopupQor.listClan.AddRange(members);
        ClanPopupQor.gI().sortClan();
    }

    static void clanLogSent(Message m)
    {
        string log = m.reader().readUTF();

        Char.clan ??= new();
        Char.clan.writeLog(log);
        ClanPopupQor.gI().refresh();
    }

    /// <summary>Receives the goods in the clan's warehouse, also as the answer to a purchase in its shop.</summary>
    static void clanGoodsListed(Message m)
    {
        if (Char.clan == null) return;

        ReaderQor r = m.reader();
        ItemGame[] goods = new ItemGame[ClanInfo.WAREHOUSE_SLOTS];
        int count = Math.Min((int)r.readByte(), goods.Length);
        for (int slot = 0; slot < count; slot++)
        {
            int quantity = r.readUnsignedShort();
            int templateId = r.readShort();
            ItemGameTemplate template = ManagerDataGame.getItemTemplate(templateId);
            if (isKnown(template, "item", templateId)) goods[slot] = new() { typeUI = ItemGame.U_CLAN, indexUI = slot, quantity = quantity, template = template };
        }

        Char.clan.listItem = goods;
        ClanPopupQor.gI().refreshNhaKho();
    }

    static void clanFounded(Message m)
    {
        string name = m.reader().readUTF();
        int gold = m.reader().readInt();

        Char me = Char.itMe();
        (me.cClanName, me.ctypeClan, me.luong) = (name, ClanInfo.T_TOCTRUONG, gold);
        me.callEffTask(EFFECT_JOINED);
        settleJoining(me);
        ClanPopupQor.gI().onJoined();
    }

    /// <summary>Ends the invitations or the application of a character who is in a clan now.</summary>
    static void settleJoining(Char c)
    {
        bool isMe = c == Char.itMe();
        TeamListPopupQor.settle(request =>
            isMe ? request.type == PartyObj.T_CLAN_INVITE : request.type == PartyObj.T_XIN_VAO_CLAN && request.charId == c.charID);
    }

    /// <summary>Shows a new notice in the clan's chat too, since few members open the clan's window.</summary>
    static void clanNoticeChanged(Message m)
    {
        string notice = m.reader().readUTF();

        bool isNew = notice != ChatManagerQor.gI().clanNotice;
        ChatManagerQor.gI().clanNotice = notice;
        if (isNew && !string.IsNullOrWhiteSpace(notice))
        {
            ChatManagerQor.isMessageClan = true;
            ChatManagerQor.gI().addClanNotice(PlainText.Of(notice));
        }
        if (Char.clan == null) return;
        Char.clan.alert = notice;
        ClanPopupQor.gI().refresh();
    }

    /// <summary>Updates the hero's coins, and the budget of the hero's clan, if any.</summary>
    static void clanMoneyMoved(Message m)
    {
        setPurse(m.reader().readLong());
        if (Char.clan == null) return;
        Char.clan.coin = m.reader().readInt();
        ClanPopupQor.gI().refresh();
    }

    static void clanLeft(Message m)
    {
        int charID = m.reader().readInt();

        if (charID == Char.itMe().charID)
        {
            TeamListPopupQor.settle(request => request.type is PartyObj.T_XIN_VAO_CLAN or PartyObj.T_CLAN_WAR or PartyObj.T_CALL_TO_WAR);
            ClanPopupQor.gI().forgetClan();
            return;
        }
        TeamListPopupQor.settle(PartyObj.T_CLAN_INVITE, charID);
        if (MapScr.getCharInMap(charID) is { } c) (c.cClanName, c.ctypeClan) = ("", -1);
        ClanPopupQor.gI().renewMembers();
    }

    /// <summary>A character has joined a clan, or has another rank in it.</summary>
    static void clanJoined(Message m)
    {
        int charID = m.reader().readInt();
        string name = m.reader().readUTF();
        sbyte rank = m.reader().readByte();

        Char me = Char.itMe();
        if ((charID == me.charID ? me : MapScr.getCharInMap(charID)) is not { } c) return;
        bool isAdmitted = c.cClanName != name;
        (c.cClanName, c.ctypeClan) = (name, rank);
        if (c == me) me.callEffTask(EFFECT_JOINED);
        if (c == me && isAdmitted)
        {
            InfoMeObj.addInfo(mText.vaoGiaToc + PlainText.Of(name));
            ClanPopupQor.gI().onJoined();
        }
        settleJoining(c);
    }

    static void clanArtPriced(Message m)
    {
        int level = m.reader().readByte();
        int price = m.reader().readInt();

        ClanPopupQor.gI().requestOpenClanItem(level, price);
    }

    static void clanInvitation(Message m)
    {
        int charID = m.reader().readInt();
        string clanName = m.reader().readUTF();
        PartyObj inviter = readClanAsker(m.reader(), charID);

        inviter.clanName = clanName;
        // A clan may have the same name as a player.
        string invitation = inviter.name == null ? mText.duocMoiVaoClan : $"{PlainText.Of(inviter.name)} {mText.INVITECLAN}";
        if (receive(inviter, PartyObj.T_CLAN_INVITE, CLAN_REQUEST_SECONDS))
            ask(inviter, $"{invitation} {PlainText.Of(clanName)}", CanvasAction.JOIN_CLAN, new(charID));
    }

    static void clanApplication(Message m)
    {
        int charID = m.reader().readInt();
        PartyObj applicant = readClanAsker(m.reader(), charID);

        if (applicant.name == null || ClanPopupQor.isViewClanInvite) return;
        if (receive(applicant, PartyObj.T_XIN_VAO_CLAN, CLAN_REQUEST_SECONDS))
            ask(applicant, $"{PlainText.Of(applicant.name)} {mText.PLEASECLAN}", CanvasAction.ADMIT_TO_CLAN, new(charID));
    }

    /// <summary>The name is null for a player who is not on the map.</summary>
    static PartyObj readClanAsker(ReaderQor r, int charID)
    {
        int classId = r.readByte();
        int level = r.readInt();
        return new(classId, level, MapScr.getCharInMap(charID)?.name, r.readInt(), r.readInt(), r.readInt(), r.readInt(), 0) { charId = charID };
    }

    /// <summary>An officer of the hero's clan calls the hero, or all members: then the hero may be there already.</summary>
    static void calledToClanWar(Message m)
    {
        PartyObj officer = new(0, 0, m.reader().readUTF(), 0, 0, 0, 0, 0);

        if (MapScr.isAtWarOf(officer.name)) return;
        if (receive(officer, PartyObj.T_CALL_TO_WAR, CALL_SECONDS))
            ask(officer, PlainText.Of(officer.name) + mText.INVITE_TO_CBT, CanvasAction.GO_TO_CLAN_WAR, null);
    }

    /// <summary>Another clan challenges the hero's clan.</summary>
    static void clanWarOffered(Message m)
    {
        if (MapScr.getCharInMap(m.reader().readInt()) is not { } c) return;
        PartyObj asker = askerOf(c);
        asker.moneyCuoc = m.reader().readInt();

        if (!receive(asker, PartyObj.T_CLAN_WAR, NOT_LISTED)) return;
        string question = $"{PlainText.Of(c.name)} {mText.inviteGTChien_1}{GameCanvas.getMoneys(asker.moneyCuoc)}{mText.inviteGTChien_2}";
        ask(asker, question, new(mText.YES, MapScr.gI(), MapScr.DO_ACCEPT_CLAN_WAR, c.charID));
    }
}
