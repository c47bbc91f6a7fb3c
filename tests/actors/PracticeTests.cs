/*
 * Drives the hero through two scripted visits and checks what comes back on the map. Requests go
 * out through Service, chat lines such as /boss and /join make the practice server stage an event,
 * and until waits for the client state that proves it arrived. The steps build on each other: the
 * same monster, boss or companion is carried from one wait to the next, so their order matters.
 */
namespace Kessar.Tests;

// Messages of the practice server, as the player sees them on the map.
public sealed class PracticeTests : SteppedGame
{
    [Fact]
    public void Monsters_roam_attack_die_and_return()
    {
        arrive("Mai");
        travel(2);
        MonsterGame monster = MapScr.listMob[10];
        until(monster.isUpdate, "the monster's pictures");
        int x = MapScr.listMob[3].x;
        until(() => MapScr.listMob[3].x != x, "a monster that walks");

        (Me.x, Me.y) = (monster.x - 40, monster.y);
        // Setting x and y moves the hero only in the client; sendMove reports the new place before
        // the attack is sent from it, 40 units from the monster.
        Me.sendMove(true);
        Service.gI().sendPlayerAttack([monster], [], 1);
        until(() => monster.hp < monster.maxHp && monster.listFlyText?.Count > 0, "a hit");
        until(() => monster.status == MonsterGame.S_ATTACK, "an attack in return");
        until(() => Me.isInjure > 0, "its pain");
        Assert.InRange(Me.HP, 1, Me.maxHP - 1);

        (Me.x, Me.y) = (monster.x - 400, monster.y);
        Me.sendMove(true);
        MonsterGame boss = MapScr.listMob[0];
        Service.gI().chat("/boss");
        until(() => boss is { levelBoss: 3, status: MonsterGame.S_WALK }, "a boss");
        // The condition itself strikes, so each check sends one more blow until the boss is dead.
        until(() =>
        {
            Service.gI().sendPlayerAttack([boss], [], 1);
            return boss.status == MonsterGame.S_INHELL;
        }, "its end");
        Service.gI().chat("/boss");
        until(() => boss.status == MonsterGame.S_WALK, "its return");
        // The return must restore all health; a boss that merely changed its status would fail
        // here.
        Assert.Equal(boss.maxHp, boss.hp);
    }

    [Fact]
    public void Npcs_open_menus_and_other_players_walk_and_talk()
    {
        arrive("Mai");
        NpcGame npc = MapScr.listNpc.Find(n => n.template.npcTemplateId == NpcGame.DUOC_PHAM);
        (Me.x, Me.y, Me.npcFocus) = (npc.x, npc.y, npc);
        Me.sendMove(true);
        until(() => npc.textName != null, "the camera");
        Service.gI().openMenu(NpcGame.DUOC_PHAM);
        until(() => GameCanvas.menu != null, "the menu");
        frames();
        Assert.False(npc.textName.obj.Visible);

        Service.gI().chat("/join Lan");
        until(() => MapScr.listCharInMap.Exists(c => c.name == "Lan"), "Lan");
        Char lan = MapScr.listCharInMap.Find(c => c.name == "Lan");
        Service.gI().chat("/say Xin chào");
        until(() => lan.chatPopup?.objBg != null, "her greeting");
        float x = lan.x;
        until(() => lan.x != x, "her walk");

        // The health bar disappears when its character leaves the view.
        (Me.charFocus, MapScr.ground) = (lan, Elsewhere);
        until(() => Char.sprLine != null && Char.sprLine.obj.Visible, "her health bar");
        lan.arriveAt(lan.x, lan.y - 2000);
        until(() => !Char.sprLine.obj.Visible, "the end of her bar");
        Service.gI().chat("/leave");
        // Leaving has to clear both her entry in the map and her speech popup, which is a separate
        // effect.
        until(() => !MapScr.listCharInMap.Contains(lan) && !Effect02.vEffect2.Exists(e => e is ChatPopupEff { c: var c } && c == lan), "her farewell");
    }
}
