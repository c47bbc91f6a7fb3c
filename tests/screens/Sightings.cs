using System.Globalization;
using System.Numerics;
using System.Text.RegularExpressions;
using Kessar.Engine;

namespace Kessar.Tests;

/// <summary>Describes in words what the canvas shows, in design units.</summary>
static class Sightings
{
    // The game cuts long texts to their room, at a letter that depends on the typeface.
    const int MostLetters = 40;

    const int FullTurn = 360;

    /// <summary>Lists what is visible, from the back to the front.</summary>
    public static List<Sighting> All()
    {
        List<Sighting> all = [];
        Resources.FinishShown();
        Look(Stage.Canvas, new(0, 0, Engine.Screen.Width, Engine.Screen.Height));
        return all;

        void Look(DisplayObject o, Clip clip)
        {
            if (!o.Active) return;
            if (o is UIObject ui)
            {
                if (WhatIs(ui) is { } what && Holds(clip, MiddleOf(ui))) all.Add(new(what, PlaceOf(ui)));
                if (ui.Clips) clip = clip.Cut(ui.ScreenRect);
            }
            foreach (DisplayObject child in o.Children) Look(child, clip);
        }
    }

    static string WhatIs(UIObject o) => o switch
    {
        UIText { Color.A: > 0 } text when !string.IsNullOrWhiteSpace(text.Text) => Quoted(text.Text) + Ink(text.Color),
        UIImage { Material: CellGlow glow } => $"glow of {glow.Trails}{Ink(glow.Overlay)}",
        UIImage { Color.A: > 0, Fill: > 0 } image => PictureOf(image) + Ink(image.Color * (image.Material?.Tint ?? Color.White)) + PoseOf(image),
        UISkeleton figure => $"{figure.Name}: {figure.Skeleton.AnimationName}, {PartsOf(figure)} parts",
        _ => null,
    };

    static string Quoted(string text)
    {
        string line = text.Replace("\n", "\\n");
        return line.Length > MostLetters ? $"\"{line[..MostLetters]}…" : $"\"{line}\"";
    }

    // Pictures from the server have no path. Some pictures exist in several sizes, and stay from one screen to the next.
    static string PictureOf(UIImage image)
    {
        if (image.Sprite is not { } sprite) return "colour";
        if (sprite.Path != "") return Regex.Replace(sprite.Path, "/[234]/", "/");
        return ManagerImgSmall.sprNew.FirstOrDefault(icon => icon.Value.spr == sprite).Key is { } id ? $"icon {id}" : "picture";
    }

    static string Ink(Color color)
    {
        if (color.SameAs(Color.White)) return "";
        float[] parts = color.A < 1 ? [color.R, color.G, color.B, color.A] : [color.R, color.G, color.B];
        return " #" + string.Concat(parts.Select(part => ((int)MathF.Round(part * 255)).ToString("X2", CultureInfo.InvariantCulture)));
    }

    static string PoseOf(UIImage image)
    {
        string pose = image.Mirrored ? ", mirrored" : "";
        if (image.Rotation != 0) pose += $", turned {((int)image.Rotation + FullTurn) % FullTurn}";
        if (image.Fill < 1) pose += $", filled {(int)(image.Fill * 100)}%";
        return pose;
    }

    // A figure without a piece of its body or gear has fewer parts.
    static int PartsOf(UISkeleton figure)
    {
        const int Room = 4000;
        DrawList list = new();
        list.Begin(Room, Room);
        figure.Skeleton.Draw(list, Matrix3x2.CreateTranslation(Room / 2, Room / 2), Color.White);
        return list.Quads;
    }

    static int[] PlaceOf(UIObject o)
    {
        Vector2 middle = MiddleOf(o);
        if (o is not UIImage) return InUnits(middle.X, middle.Y);

        Matrix3x2 m = o.WorldMatrix;
        float across = new Vector2(m.M11, m.M12).Length(), down = new Vector2(m.M21, m.M22).Length();
        return InUnits(middle.X, middle.Y, o.Width * across, o.Height * down);
    }

    static int[] InUnits(params float[] pixels) => [.. pixels.Select(length => (int)MathF.Round(length / UIImage.PixelsPerUnit))];

    // An aligned text counts from its fixed end, which stays where it is when the letters are wider.
    static Vector2 MiddleOf(UIObject o)
    {
        Clip area = o is UIText lines ? lines.LinesRect : o.ScreenRect;
        float part = o switch
        {
            UIText { Align: TextAlign.Left } => 0,
            UIText { Align: TextAlign.Right } => 1,
            _ => 0.5f,
        };
        return new(area.X + area.Width * part, area.Y + area.Height * 0.5f);
    }

    static bool Holds(Clip clip, Vector2 point) =>
        point.X >= clip.X && point.Y >= clip.Y && point.X <= clip.X + clip.Width && point.Y <= clip.Y + clip.Height;
}
