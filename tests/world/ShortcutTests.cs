namespace Kessar.Tests;

public class ShortcutTests : SituationTest
{
    const short EMPTY = 255;

    static MapScr Map => MapScr.gI();

    static string Slots => string.Join(' ', MapScr.listSkillFire.Select(skill => skill == null ? "-" : $"{skill.template.id}"));

    static Skill Learn(int id, int type = Skill.S_CLICK_USE_ATTACK)
    {
        Skill skill = SkillOf(id, type);
        Me.listSkill.Add(skill);
        Me.listSkillFight.Add(skill);
        return skill;
    }

    // The server's sets, without a tick, and no buffs.
    static void Receive(sbyte key, params short[][] sets) =>
        Wire.Receive($"E2BF {key:X2} {sets.Length:X2}" + string.Concat(sets.Select(set => $"{set.Length:X2}" + string.Concat(set.Select(id => $"{id:X2}00")))));

    [Fact]
    public void A_new_skill_is_saved_only_after_the_servers_sets_arrived()
    {
        Learn(1);
        Map.loadSkill();
        session.Sent.Clear();
        Map.addSkillShortcut(Learn(3));
        Map.loadAutoSkillBuff();
        MapScr.refreshSkillNew();
        Map.saveSkill();
        Map.saveSkillAll();
        Assert.Empty(session.Sent);

        Receive(0, [1, EMPTY, 99, EMPTY, EMPTY, EMPTY, EMPTY]);
        Assert.Equal("1 3 - - - - -", Slots);
        Assert.Contains("BD07" + "0100" + "0301" + "FF00", session.Bytes);
    }

    [Fact]
    public void A_clone_plays_and_saves_its_own_set()
    {
        (Me.iHuman, Me.indexPhanThan) = (false, 0);
        Learn(1);
        Learn(3);
        Learn(4, Skill.S_CLICK_USE_BUFF);
        Receive(1, [1], [1, 3, 4]);
        Assert.Equal(("1 3 4 - - - -", 3), (Slots, (int)Me.myskill.template.id));

        session.Sent.Clear();
        Map.saveSkill();
        string own = "E2BD07" + "010003000400FF00FF00FF00FF00" + "01" + "070400";
        Assert.StartsWith(own, session.Bytes);

        // The server never sent the hero's buffs, so the hero's set is not saved.
        session.Sent.Clear();
        Map.saveSkillAll();
        Assert.StartsWith(own, session.Bytes);
        Assert.Single(session.Sent);

        // A raised skill.
        Skill raised = SkillOf(3);
        (Me.listSkill[1], Me.listSkillFight[1]) = (raised, raised);
        Map.resetSkillFire();
        Assert.Same(raised, MapScr.listSkillFire[1]);
    }

    [Fact]
    public void A_heros_changed_tick_is_saved_while_a_clone_plays()
    {
        Learn(1);
        Learn(4, Skill.S_CLICK_USE_BUFF);
        Receive(0, [1]);
        MapScr.isAutoSelectSkillBuff[0][0] = true;
        (Me.iHuman, Me.indexPhanThan) = (false, 0);
        Receive(1, [1], [1], []);
        MapScr.isAutoSelectSkill[0][0] = true;

        session.Sent.Clear();
        Map.saveSkillAll();
        Assert.StartsWith("E2BD" + "010101" + "00" + "070401", session.Bytes);
        Assert.Contains("E2BD" + "010100" + "01" + "070400", session.Bytes);
        Assert.Equal(2, session.Sent.Count);
    }

    [Fact]
    public void A_tick_in_a_clones_row_is_saved_with_the_clones_buffs()
    {
        Learn(1);
        Receive(0, [1], [3]);
        session.Sent.Clear();
        Map.loadOtherBuffs();
        Assert.Equal("E2BF01", session.Bytes);

        AutomaticPopupQor.perHp = 70;
        Wire.Receive("E2BF 01 02 010100 010300 010401 FFFF 00 01 01 00 00 00 00 01 14 14 00 00");
        Assert.Equal(("1 - - - - - -", 70), (Slots, AutomaticPopupQor.perHp));
        MapScr.isAutoSelectSkill[1][0] = true;
        session.Sent.Clear();
        Map.saveSkillAll();
        Assert.Contains("E2BD" + "010301" + "01" + "010401", session.Bytes);
        Assert.Equal(2, session.Sent.Count);
    }

    // Whether the clone's set arrives before the hero's, the skills on the keys, and the clone's keys that are saved.
    [Theory]
    [InlineData(true, "1 3 - - - - -", "E2BD" + "0201000300" + "01")]
    [InlineData(false, "1 - - - - - -", "")]
    public void A_clones_keys_are_saved_only_if_the_server_sent_them(bool isTold, string slots, string saved)
    {
        (Me.iHuman, Me.indexPhanThan) = (false, 0);
        Learn(1);
        Learn(3);
        Map.loadSkill();
        if (isTold) Receive(1, [1], [1, 3]);
        Receive(0, [1]);
        Assert.Equal(slots, Slots);

        session.Sent.Clear();
        Map.saveSkillAll();
        Assert.StartsWith(saved, session.Bytes);
        Assert.Equal(isTold ? 1 : 0, session.Sent.Count);
    }

    // The server stores ticks by key; here auto-play ignores only the skill on the first.
    [Fact]
    public void A_skill_without_a_tick_has_none_on_any_other_key()
    {
        Skill left = Learn(1), cast = Learn(3);
        Receive(0, [1, 3, EMPTY, EMPTY, EMPTY, EMPTY, EMPTY]);
        MapScr.isAutoSelectSkill[0] = [false, true, true, true, true, true, true];

        Map.setShortcut(1, left);
        Map.setShortcut(0, cast);
        Assert.Equal(("3 1 - - - - -", true, false), (Slots, MapScr.isAutoSelectSkill[0][0], MapScr.isAutoSelectSkill[0][1]));

        // Also if it had no key in between.
        Map.setShortcut(1, null);
        Map.setShortcut(1, Learn(5));
        Map.setShortcut(4, left);
        session.Sent.Clear();
        Map.saveSkill();
        Assert.StartsWith("E2BD07" + "0301" + "0501" + "FF01" + "FF01" + "0100", session.Bytes);
    }

    [Fact]
    public void A_new_buff_joins_the_list_unticked()
    {
        Learn(4, Skill.S_CLICK_USE_BUFF);
        Receive(0, [EMPTY]);
        Array.Fill(MapScr.isAutoSelectSkillBuff[0], true);

        Skill buff = Learn(6, Skill.S_CLICK_USE_BUFF);
        Map.loadAutoSkillBuff();
        MapScr.refreshSkillNew();
        Assert.Equal((buff, (short)6), (MapScr.listSkillBuff[1], MapScr.dataSkillBuff[0][1]));
        Assert.Equal([true, false], MapScr.isAutoSelectSkillBuff[0][..2]);
    }
}
