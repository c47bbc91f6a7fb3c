using Kessar.Engine;

namespace Kessar.Tests;

/// Leaves all pictures, a folder after the other, in artifacts/pictures.
public sealed class ContactSheets : GameTest
{
    const int COLUMNS = 12, ROWS = 6, CELL = 40;

    [Fact]
    public void Every_picture_can_be_drawn()
    {
        begin(1920, 1080);
        LoadData.init();
        string[] files = [.. Directory.EnumerateFiles(Resources.Files.Root, "*.*", SearchOption.AllDirectories)
            .Where(file => Path.GetExtension(file) is ".svg" or ".png")
            .Select(file => Path.ChangeExtension(Path.GetRelativePath(Resources.Files.Root, file), null).Replace('\\', '/'))];
        Resources.Preload(files);
        List<string> empty = [];
        foreach (IGrouping<string, string> family in files.GroupBy(Path.GetDirectoryName))
        {
            int page = 0;
            foreach (string[] names in family.Order(StringComparer.Ordinal).Chunk(COLUMNS * ROWS))
            {
                UIImage paper = mUILib.createImageColor(Stage.Canvas, 0, 0, 480, 270, mUILib.getColor(0x9FB7A9));
                for (int i = 0; i < names.Length; i++)
                {
                    Sprite sprite = Resources.Sprite(names[i]);
                    if (sprite is not { Width: > 1, Height: > 1 }) empty.Add(names[i]);
                    else add(paper, sprite, (i % COLUMNS - (COLUMNS - 1) / 2f) * CELL, (i / COLUMNS - (ROWS - 1) / 2f) * (CELL + 4));
                }
                Picture.Save($"{(family.Key == "" ? "root" : family.Key.Replace('/', '-'))}{(page++ == 0 ? "" : $"-{page}")}", "pictures");
                paper.Destroy();
            }
        }
        Assert.Empty(empty);
    }

    static void add(UIImage paper, Sprite sprite, float x, float y)
    {
        (float w, float h) = (mUILib.getWidth(sprite), mUILib.getHeight(sprite));
        float size = Math.Min(1, (CELL - 8) / Math.Max(w, h));
        mUILib.CreateImage(paper, x, y - 3, w * size, h * size, sprite);
        mUILib.createFont(paper, Path.GetFileName(sprite.Path), x, y + 18, mUILib.ROBOTO_TAB, 1);
    }
}
