/*
 * Checks the looks of characters that do not fight: name, marker, speech, gentle movement,
 * pictures and quest signs. The constructor fills the template list, and the Npc helper puts one
 * of them on the map and runs its first fixUpdate, so label and pictures are ready when a test
 * begins. A test that depends on other static state, such as the zone or the hero's quest, has to
 * set it before it calls Npc.
 */
namespace Kessar.Tests;

public class NpcTests : CreatureTest
{
    public NpcTests()
    {
        // The position in the list equals the template's id; a template added later has to keep to
        // that. An icon of -1 means that the picture does not come from icons.
        ManagerDataGame.listNpcTemplate = [.. Enumerable.Range(0, 49).Select(id => new NpcGameTemplate { npcTemplateId = id, name = "NPC " + id, idImgHead = -1, idImgBody = -1 })];
        (Me.classChar, Me.classMainID) = (new() { classId = 3 }, 3);
    }

    static NpcGame Npc(int template, sbyte pkMode = Char.T_PK_NORMAL)
    {
        NpcGame npc = new(0, Char.S_STAND, 200, Ground, template) { tPk = pkMode };
        MapScr.listNpc.Add(npc);
        npc.fixUpdate();
        return npc;
    }

    [Fact]
    public void An_npcs_name_is_centred_and_makes_room_for_the_marker()
    {
        NpcGame npc = Npc(3);
        Assert.Equal(-npc.textName.w / 2, npc.textName.obj.X, 1e-4f);
        // The head is the picture's offset minus its height. The name may stand up to 0.8 above
        // it, which is as far as the body bobs.
        float head = npc.getDyPaint() - mUILib.getHeight(npc.sprNPC[0]);
        Assert.InRange(npc.textName.y + npc.textName.height(), head - 0.8f, head);

        float before = npc.textName.y;
        Me.npcFocus = npc;
        npc.fixUpdate();
        // The marker takes 7 units, so the name moves up by as much.
        Assert.Equal(before - 7, npc.textName.y, 0.1);
        Assert.True(NpcGame.img988.obj.Visible);
    }

    [Fact]
    public void Speech_begins_above_the_speakers_name()
    {
        NpcGame npc = Npc(3);
        Me.npcFocus = npc;
        npc.fixUpdate();
        ChatPopupEff bubble = ChatPopupEff.addChatPopup("Hello", 100, npc);
        bubble.fixUpdate();
        Engine.Clip box = bubble.objBg.ScreenRect;
        // The bubble is measured in screen pixels and the name in map units, hence the division.
        // The bubble's lower edge must not come below the top of the name, nor leave the screen.
        Assert.InRange((box.Y + box.Height) / GameMidlet.zoomLevel, 0, npc.y + npc.textName.y);
    }

    [Theory]
    [InlineData(3, 0.8f)]
    [InlineData(38, 0)]
    public void An_npcs_upper_body_bobs_gently(int template, float most)
    {
        NpcGame npc = Npc(template);
        List<float> seen = [];
        // A hundred updates are enough to see both ends of the movement. Template 38 does not bob
        // at all.
        for (int i = 0; i < 100; i++)
        {
            npc.fixUpdate();
            seen.Add(npc.dyNhun);
        }
        Assert.InRange(seen.Min(), -0.04f, 0.01f);
        Assert.InRange(seen.Max(), most - 0.01f, most + 0.04f);
    }

    [Fact]
    public void The_offset_of_a_head_icon_does_not_move_the_npcs_own_picture()
    {
        NpcGameTemplate template = ManagerDataGame.listNpcTemplate[3];
        (template.idImgHead, template.idImgBody, template.dyImgHead) = (988, 988, -20);
        // The template's -20 applies to its head icon; the offset for painting still comes from
        // the table.
        Assert.Equal(NpcGame.DX_DY_PAINT[3].Y, Npc(3).getDyPaint());
    }

    [Fact]
    public void An_npc_made_of_icons_appears_when_both_have_arrived()
    {
        short[] icons = [7001, 7002];
        ManagerDataGame.listNpcTemplate = [.. ManagerDataGame.listNpcTemplate, new() { npcTemplateId = 49, name = "Guest", idImgHead = icons[0], idImgBody = icons[1] }];
        NpcGame npc = Npc(49);
        foreach (short icon in icons)
        {
            // Checked before each icon arrives, so the second round proves that one of the two is
            // not enough.
            Assert.Null(npc.sprNPC);
            Samples.LoadIcon(icon);
            npc.fixUpdate();
        }
        Assert.DoesNotContain(npc.sprNPC, part => part.Texture.IsBlank);
    }

    [Fact]
    public void The_zone_post_shows_a_number_instead_of_a_name()
    {
        LoadMapgame.zoneID = 7;
        NpcGame post = Npc(NpcGame.KHU_VUC);
        Assert.Equal(("7", null), (post.textIDZone.obj.Text, post.textName));
    }

    [Theory]
    [InlineData(Char.T_PK_NORMAL)]
    [InlineData(Char.T_PK_DOSAT)]
    public void A_hidden_npc_is_not_drawn_and_says_nothing(sbyte pkMode)
    {
        NpcGame npc = Npc(3, pkMode);
        ChatPopupEff.addChatPopup("Hello", 100, npc);
        npc.hide();
        npc.fixUpdate();
        Ticks(1);
        // Hiding has to win in the PK mode too, and it also ends a remark that is already on show.
        Assert.False(npc.obj.Active);
        Assert.Empty(Effect02.vEffect2);
        npc.setStatus(Char.S_STAND);
        npc.fixUpdate();
        Assert.True(npc.obj.Active);
    }

    // The master of the hero's weapon family shows a sign: 57 to talk, 62 when the quest is done.
    [Theory]
    [InlineData(9, 10, -1, 57)]
    [InlineData(9, 10, 1, 62)]
    [InlineData(9, 10, 0, 0)]
    [InlineData(9, 9, -1, 0)]
    [InlineData(4, 10, -1, 0)]
    [InlineData(9, 40, -1, 57, 7)]
    [InlineData(9, 40, -1, 57, 8)]
    [InlineData(9, 11, -1, 0, 8)]
    public void The_master_of_the_heros_class_shows_a_quest_sign(int quest, int master, int step, int mark, sbyte family = 3)
    {
        (Me.ctaskId, Me.classMainID) = (quest, family);
        // A step of -1 means no quest in hand. With two steps, step 1 is the last and shows 62,
        // while step 0 shows nothing.
        if (step >= 0) Me.taskMaint = new(9, step, "", "", ["a", "b"], [-1, -1], 0);
        NpcGame npc = Npc(master);
        npc.update();
        // No sign counts as 0. Master 40 serves the families 7 and 8, and master 10 family 3.
        Assert.Equal(mark, npc.effTask?.idEf ?? 0);
        NpcGame.clearEffTask();
        Assert.Null(npc.effTask);
    }
}
