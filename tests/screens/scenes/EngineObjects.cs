/*
 * Draws a sheet of twelve captioned cells, four to a row, that shows the engine's kinds of drawing
 * side by side. The method engine clears the stage, makes a cell, writes its caption and hands the
 * cell to the fill method listed with the name. The first two rows put canvas objects inside the
 * cell. The last row creates objects in Stage.World instead, which are not children of the cell,
 * so worldPoint works out where they must stand to appear in it.
 */
using System.Numerics;
using Kessar.Engine;

namespace Kessar.Tests;

static partial class Scenes
{
    /// <summary>One cell for each kind of object that the engine draws.</summary>
    static readonly Scene[] engineObjects = [new("engine", engine) { Wordless = true, Steps = 25 }];

    /// <summary>
    /// Two other numbers in engine depend on this one: 1.5f is half of COLUMNS - 1 and centres the
    /// columns, and the test for row 2 expects the world cells to be entries 8 to 11.
    /// </summary>
    const int COLUMNS = 4;

    /// <summary>
    /// The number is the last part of the resource path, so 32 loads "UI/menuIcon/32".
    /// </summary>
    static Sprite menuIcon(int number) => Resources.Sprite("UI/menuIcon/" + number);

    static void engine()
    {
        // First throws if the world has no child with this name, so the stage must already hold
        // its background when the scene starts.
        Stage.World.Children.First(o => o.Name == "background").Destroy();
        Stage.Camera.Background = mUILib.getColor(0x78ADA2);
        (string Name, Action<UIObject> Fill)[] cells =
        [
            ("nine-sliced", nineSliced), ("filled", filled), ("clipped", clipped), ("scroll list", scrollList),
            ("outlined", outlined), ("rich text", richText), ("input field", inputField), ("cell glow", cellGlow),
            ("sprites", sprites), ("mesh text", meshText), ("skeleton", skeleton), ("particles", particles),
        ];
        // Positions are counted from the centre of the canvas. Entry 0 is column 0, row 0, at
        // (-156, -88), and entry 11 is column 3, row 2, at (156, 88). Steps of 104 and 88 leave a
        // gap of 4 between cells of 100 by 84.
        for (int i = 0; i < cells.Length; i++)
        {
            (float x, float y) = ((i % COLUMNS - 1.5f) * 104, (i / COLUMNS - 1) * 88);
            // The world lies below the canvas, so its cells have no paper.
            UIObject cell = i / COLUMNS == 2 ? mUILib.CreatePanel(GameCanvas.objPopup, x, y, 100, 84, "cell")
                : mUILib.createImageColor(GameCanvas.objPopup, x, y, 100, 84, mUILib.getColor(0xFBF8E0));
            // The caption takes the top of the cell at y -33, which is why the fill methods centre
            // their content near y 8.
            mUILib.createFont(cell, cells[i].Name, 0, -33, mUILib.TAHOMA_BORDER, 1);
            cells[i].Fill(cell);
        }
    }

    static void nineSliced(UIObject cell)
    {
        // One sprite is drawn tall, at 26 by 46, and then wide, at 50 by 20. Corners that stretch
        // with the size would show up in the comparison.
        mUILib.CreateImageSliced(cell, -28, 8, 26, 46, LoadData.sprButOK);
        mUILib.CreateImageSliced(cell, 16, -4, 50, 20, LoadData.sprButOK);
        mUILib.CreateImageSliced(cell, 16, 20, 50, 20, LoadData.sprButNO);
    }

    static void filled(UIObject cell)
    {
        // The loop places mode 0 at x -15 and mode 1 at x 15.
        ImageMode[] modes = [ImageMode.FillLeft, ImageMode.FillAround];
        for (int i = 0; i < modes.Length; i++)
        {
            // A faint copy of the whole icon marks the full area, so the 35 percent that the
            // filled image leaves out can be seen.
            mUILib.CreateImage(cell, i * 30 - 15, 8, 28, 28, menuIcon(32)).Color = Color.White.WithAlpha(0.25f);
            UIImage part = mUILib.CreateImage(cell, i * 30 - 15, 8, 28, 28, menuIcon(32));
            (part.Mode, part.Fill) = (modes[i], 0.65f);
        }
    }

    static void clipped(UIObject cell)
    {
        UIObject mask = mUILib.CreatePanel(cell, 0, 8, 60, 40, "mask");
        mask.Clips = true;
        mUILib.createImageColor(mask, 0, 0, 60, 40, mUILib.getColor(0xFFE3C5));
        // The icon is meant to cross the mask. Centred at (22, 12) with a side of 30, it would
        // reach x 37 and y 27 even without the turn, while the mask ends at 30 and 20.
        mUILib.CreateImage(mask, 22, 12, 30, 30, menuIcon(7)).Rotation = 30;
        mUILib.createFont(mask, "Kessar", -20, -8, mUILib.TAHOMA_BROWM, 1);
    }

    static void scrollList(UIObject cell)
    {
        // Eight rows of 15 make a content height of 120 in a view of 50, so 70 units have to
        // scroll.
        const int ROWS = 8, HEIGHT = 15;
        ScrollView view = mUILib.createPannelScroll(cell, 0, 8, 80, 50, "list", true);
        // The scroll view and its content are separate objects: area stays in place and clips,
        // while rows is the taller panel set as Content on the next line.
        UIObject area = (UIObject)view.Object, rows = mUILib.CreatePanel(area, 0, 0, 80, ROWS * HEIGHT, "rows");
        (area.Clips, view.Content) = (true, rows);
        for (int i = 0; i < ROWS; i++)
        {
            // Rows are placed from the centre of their panel: row 0 lies at 7.5 - 60 = -52.5 and
            // row 7 at 112.5 - 60 = 52.5. The height of HEIGHT - 1 leaves a thin line between
            // neighbours.
            UIImage row = mUILib.createImageColor(rows, 0, (i + 0.5f) * HEIGHT - ROWS * HEIGHT / 2, 78, HEIGHT - 1, mUILib.getColor(i % 2 == 0 ? 0xFBF8E0 : 0xFFE3C5));
            mUILib.createFont(row, $"{i + 1}", 0, 0, mUILib.TAHOMA_BROWM, 1);
        }
        // Halfway down, the list has rows hidden at both ends, so clipping shows at the top and at
        // the bottom.
        view.Position = 0.5f;
    }

    static void outlined(UIObject cell)
    {
        // The three lines use three fonts and differ in script: Vietnamese with stacked accents,
        // Thai with marks above the letters, and digits with a sign.
        mUILib.createFont(cell, "Đường về rừng", 0, -10, mUILib.TAHOMA_BORDER, 1);
        mUILib.createFont(cell, "เส้นทางกลับป่า", 0, 8, mUILib.NUMBER_GREEN, 1);
        mUILib.createFont(cell, "-1 250", 0, 26, mUILib.VANILA_HP, 1);
    }

    static void richText(UIObject cell)
    {
        mTextLib text = mUILib.createFont(cell, "<b>Kiếm</b> <color=#D8432F>lửa</color>\nsát thương <color=#3FA77A>+25%</color>", 0, 8, mUILib.TAHOMA_BROWM, 1);
        // Tags count as markup through this flag of the inner text object, which mTextLib wraps;
        // the string itself goes in as plain text with its tags.
        text.text.RichText = true;
    }

    static void inputField(UIObject cell)
    {
        // The size is set before createUI builds the field, and the text and the focus come after
        // it.
        TFieldQor field = new() { width = 84, height = 22 };
        field.createUI(cell, 0, 8);
        field.setText("Trúc Hạ");
        field.focus();
    }

    static void cellGlow(UIObject cell)
    {
        int[] tiers = [0xFF9600, 0x00FEFC, 0xA7F200];
        for (int i = 0; i < tiers.Length; i++)
        {
            UIImage thing = mUILib.CreateImageSliced(cell, i * 29 - 29, 8, 24, 24, LoadData.sprCell[0]);
            // The clone gives each thing a material of its own. Writing to LoadData.matEffCell
            // directly would make the three share one colour and trail count, the last ones set,
            // and would change it for other users too.
            CellGlow glow = (CellGlow)LoadData.matEffCell.Clone();
            (glow.Overlay, glow.Trails) = (mUILib.getColor(tiers[i]), i + 1);
            mUILib.CreateImage(thing, 0, 0, 24, 24, LoadData.sprBgCell).Material = glow;
        }
    }

    static void sprites(UIObject cell)
    {
        WorldSprite add(float x, Action<WorldSprite> change)
        {
            // The parent is the world and not the cell, so the position has to be converted; x is
            // still given in units of the cell.
            WorldSprite sprite = new(Stage.World, "sprite") { Sprite = menuIcon(3), Order = 5, WorldPosition = worldPoint(cell, x, 8) };
            change(sprite);
            return sprite;
        }
        add(-30, s => s.Rotation = 30);
        // A horizontal scale of -1 keeps the size and mirrors the sprite.
        add(0, s => (s.ScaleX, s.Color) = (-1, mUILib.getColor(0xFFB640)));
        add(30, s => (s.ScaleY, s.Color) = (1.2f, Color.White.WithAlpha(0.5f)));
    }

    static void meshText(UIObject cell)
    {
        string[] lines = ["Mai", "ใบไผ่", "Lv 25"];
        // The lines stand at y -16, 2 and 20, turned by 0, 4 and 8, so the sheet shows straight
        // and slanted text.
        for (int i = 0; i < lines.Length; i++)
            _ = new WorldText(Stage.World, "text")
            {
                Text = lines[i], FontSize = 24, CharacterSize = 0.14f, OutlineDistance = 0.02f, Order = 5,
                WorldPosition = worldPoint(cell, -24, i * 18 - 16), Rotation = i * 4,
            };
    }

    static void skeleton(UIObject cell)
    {
        string[][] looks = [["M_HEAD_1", "M_ARMOR_1", "M_LEG_1", "WEAPON_SWORD_1"], ["F_HEAD_2", "F_ARMOR_2", "F_LEG_2", "WEAPON_FAN_1"]];
        for (int i = 0; i < looks.Length; i++)
        {
            WorldSkeleton walker = (WorldSkeleton)Resources.Template("Char/clone1").Create(Stage.World);
            (walker.Order, walker.WorldPosition) = (5, worldPoint(cell, i * 44 - 22, 36));
            // A skeleton wears a single skin, so the head, armour, legs and weapon are first
            // merged into a new one. The names must exist in the data of this skeleton.
            Skin look = new("look");
            foreach (string part in looks[i]) look.Add(walker.Skeleton.Data.FindSkin(part));
            walker.Skeleton.Skin = look;
            walker.Skeleton.SetAnimation("move", true);
        }
    }

    static void particles(UIObject cell) =>
        Resources.Template("effect/firemap/FireRadialTrapALT").Create(Stage.World).WorldPosition = worldPoint(cell, 0, 30);

    /// <summary>Returns the place of the world below a place of a cell.</summary>
    static Vector2 worldPoint(UIObject cell, float x, float y)
    {
        // The rectangle is in screen pixels with y running down, while the camera's point has y
        // running up, hence the subtraction from the screen height. With a height of 600, a cell
        // at Y 300 that is 168 high, y 8 and zoom 2, the result is 600 - (300 + 84 + 16) = 200.
        Clip r = cell.ScreenRect;
        // Cell units are multiplied by the zoom to become pixels; the rectangle is in pixels
        // already.
        float z = GameMidlet.zoomLevel;
        return Stage.Camera.WorldPoint(new(r.X + r.Width / 2f + x * z, Engine.Screen.Height - (r.Y + r.Height / 2f + y * z)));
    }
}
