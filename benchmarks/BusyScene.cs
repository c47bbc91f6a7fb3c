/*
 * Fills the emptied stage with a fixed load for drawing: tiles and animated characters in the
 * world, icons, frames and names on the canvas. The random positions come from one seeded
 * generator, so the order of the loops and of the calls to Place decides the layout, and changing
 * it makes a different scene.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Benchmarks;

/// <summary>A hundred characters that run and attack in front of scenery, names over their heads, behind a full screen of windows.</summary>
static class BusyScene
{
    public static void Build()
    {
        Stage.Clear();
        // The fixed seed repeats the same scene in each run, which keeps figures comparable.
        var random = new Random(1);
        Template hero = Resources.Template("Char/clone1")!;
        Sprite[] tiles = Resources.Sprites("ingame/tile/tilemap"), icons = Resources.Sprites("UI/menuIcon");
        Sprite frame = Resources.Sprite("ingame/UI/3/sprButOK")!;
        string[] moves = ["stand", "move", "attack_sword"], clothes = ["M_HEAD_1", "M_ARMOR_1", "M_LEG_1", "WEAPON_SWORD_1"];

        for (int i = 0; i < 400; i++)
            _ = new WorldSprite(Stage.World, "tile") { Sprite = tiles[i % tiles.Length], Position = Place(8.5f, 4.7f), Order = -30 };
        for (int i = 0; i < 100; i++)
        {
            var body = (ISkeletonObject)hero.Create(Stage.World);
            ((DisplayObject)body).Position = Place(8, 4.5f);
            // The parts are merged into one skin because a skeleton wears a single skin at a time.
            var looks = new Skin("looks");
            foreach (string part in clothes) looks.Add(body.Skeleton.Data.FindSkin(part)!);
            body.Skeleton.Skin = looks;
            body.Skeleton.SetAnimation(moves[i % moves.Length], true);
        }
        // Every third image is a sliced frame 120 wide, so 100 frames lie among 200 simple icons.
        for (int i = 0; i < 300; i++)
            _ = new UIImage(Stage.Canvas, "icon")
            {
                Sprite = i % 3 == 0 ? frame : icons[i % icons.Length], Mode = i % 3 == 0 ? ImageMode.Sliced : ImageMode.Simple,
                Size = new(i % 3 == 0 ? 120 : 40, 40), Position = Place(600, 330),
            };
        for (int i = 0; i < 100; i++)
            _ = new UIText(Stage.Canvas, "name") { Text = "Chiến binh " + i, FontSize = 18, Position = Place(600, 330), OutlineDistance = 1 };

        // Spreads evenly from -x up to x and from -y up to y, around the centre.
        Vector2 Place(float x, float y) => new((random.NextSingle() * 2 - 1) * x, (random.NextSingle() * 2 - 1) * y);
    }
}
