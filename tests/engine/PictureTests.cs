/*
 * Draws pictures into a bitmap with SoftwarePainter, or collects quads with Painter, and checks
 * sharp edges, slicing, hit tests, loading, refusal and the use of device memory. Most tests take
 * a Framed picture, red with a green border, and compare the middle row of the screen, which Row
 * writes as runs such as "g3 r9 g3". Resources, its files and the zoom are shared between tests,
 * so the folder is set for a test and put back in Dispose. Tests about memory first call Rest, so
 * that unseen pictures have left the device before they measure.
 */
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Kessar.Engine.Tests;

// Pictures from a temporary folder. Paths stay known for the whole run, so each test has names of its own.
public class PictureTests : OnStage
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("kessar-pictures-");
    readonly ResourceFiles before = Resources.Files;

    public override void Dispose()
    {
        // The former files come back before the folder behind the temporary ones is deleted.
        Resources.Files = before;
        folder.Delete(recursive: true);
        base.Dispose();
    }

    // Red, with a green frame of 8 pixels.
    Sprite Framed(string name, int width, int height)
    {
        File.WriteAllText(Path.Combine(folder.FullName, name + ".svg"), $"""
            <svg xmlns="http://www.w3.org/2000/svg" width="{width}" height="{height}" data-slice="8 8 8 8">
              <rect width="{width}" height="{height}" fill="#0f0"/><rect x="8" y="8" width="{width - 16}" height="{height - 16}" fill="#f00"/>
            </svg>
            """);
        Resources.Files = new(folder.FullName);
        // The name is asked for in capitals although the file was written otherwise, so each use
        // also relies on paths that ignore case.
        return Resources.Sprite(name.ToUpperInvariant())!;
    }

    // The middle row of the screen as runs of one colour; anything between two colours is a question mark.
    static string Row()
    {
        using SKBitmap screen = SoftwarePainter.Paint();
        // Neighbouring pixels of one colour lengthen the last run. A blurred edge or a seam gives
        // a mixed colour and shows up as "?1" between the runs.
        List<(char Color, int Length)> runs = [];
        for (int x = 0; x < screen.Width; x++)
        {
            char color = (uint)screen.GetPixel(x, screen.Height / 2) switch { 0xFF000000 => ' ', 0xFFFF0000 => 'r', 0xFF00FF00 => 'g', _ => '?' };
            if (runs.Count > 0 && runs[^1].Color == color) runs[^1] = (color, runs[^1].Length + 1);
            else runs.Add((color, 1));
        }
        // Black is dropped at both ends of the row, where the screen is empty, but kept between
        // pictures, so that a gap is noticed.
        return string.Join(' ', runs.Where((run, i) => run.Color != ' ' || i > 0 && i < runs.Count - 1).Select(run => $"{run.Color}{run.Length}"));
    }

    /// <summary>
    /// The picture is 40 wide and shown at 10 times the zoom, so its border of 8 becomes twice the
    /// zoom: 3 pixels at 1.5, with 9 of red. In the second and third case the edges fall between
    /// two pixels, and the row is sharp only if the picture is moved onto whole ones.
    /// </summary>
    [Theory]
    [InlineData(1.5f, 0.5f, "g3 r9 g3")]
    [InlineData(2.5f, 0.3f, "g5 r15 g5")]
    [InlineData(4, 0.5f, "g8 r24 g8")]
    public void A_picture_is_sharp_at_every_zoom_and_position(float zoom, float x, string row)
    {
        Sprite sprite = Framed($"sharp{zoom}", 40, 40);
        // The picture is finished before the zoom changes, so it has to become sharp for a zoom
        // that is set afterwards.
        Resources.Finish();
        UIImage.PixelsPerUnit = zoom;
        _ = new UIImage(Stage.Canvas, "picture") { Sprite = sprite, Size = new(10 * zoom), X = x };
        Assert.Equal(row, Row());
    }

    [Theory]
    [InlineData(0, false)]
    [InlineData(30, true)]
    public void A_picture_covers_only_its_opaque_pixels(float rotation, bool isMirrored)
    {
        File.WriteAllText(Path.Combine(folder.FullName, $"wedge{rotation}.svg"),
            """<svg xmlns="http://www.w3.org/2000/svg" width="300" height="400"><path d="M0 0H250L40 400Z" fill="#fff"/></svg>""");
        Resources.Files = new(folder.FullName);
        WorldSprite picture = new(Stage.World, "wedge") { Sprite = Resources.Sprite($"wedge{rotation}"), X = 1, Rotation = rotation, Mirrored = isMirrored };
        using SKBitmap screen = SoftwarePainter.Paint();
        // By now the picture may have lost its place on the device; Covers has to answer without
        // it.
        Rest();

        int painted = 0;
        for (int y = 0; y < screen.Height; y += 9)
            for (int x = 0; x < screen.Width; x += 9)
            {
                byte light = screen.GetPixel(x, y).Red;
                // Pixels on the slanted edges are only partly covered and have no clear answer, so
                // they are skipped.
                bool isEdge = light is > 0 and < 255;
                if (isEdge) continue;
                Assert.Equal(light > 0, picture.Covers(new(x + 0.5f, y + 0.5f)));
                if (light > 0) painted++;
            }
        // Keeps the test from passing on an empty or a completely filled screen.
        Assert.InRange(painted, 200, 500);
    }

    /// <summary>
    /// Two borders of 5 fit into 201 and leave 191 for the middle. A width of 6 cannot hold 10, so
    /// each border shrinks to 3 and they meet in a single green run.
    /// </summary>
    [Theory]
    [InlineData(201, "g5 r191 g5")]
    [InlineData(6, "g6")]
    public void Sliced_borders_shrink_only_when_they_do_not_fit(int width, string row)
    {
        _ = new UIImage(Stage.Canvas, "frame") { Sprite = Framed($"sliced{width}", 40, 40), Mode = ImageMode.Sliced, Size = new(width, 50) };
        Assert.Equal(row, Row());
    }

    /// <summary>
    /// NaN needs care of its own, because it is neither below 0 nor above 1 and passes through an
    /// ordinary clamp.
    /// </summary>
    [Theory]
    [InlineData(3, 1)]
    [InlineData(-1, 0)]
    [InlineData(float.NaN, 0)]
    public void A_fill_stays_within_its_picture(float asked, float shown) =>
        Assert.Equal(shown, new UIImage(Stage.Canvas, "bar") { Fill = asked }.Fill);

    [Fact]
    public void Tiles_join_without_a_seam_between_two_pixels()
    {
        Sprite tile = Framed("tile", 96, 96);
        // A tile is 60 pixels wide, so its border of 8 in 96 becomes 5. The offset of size / 120
        // is half a pixel and puts the joint between two pixels; the two borders must still read
        // as one "g10". The offset of size / 2 centres the tiles on the row that is read.
        float size = 60 / Stage.Camera.PixelsPerUnit;
        _ = new TileLayer(Stage.World, "tiles", 2, 1) { CellSize = size, Position = new(size / 120, size / 2), [0] = tile, [1] = tile };
        Assert.Equal("g5 r50 g10 r50 g5", Row());
    }

    [Fact]
    public void A_backdrop_is_drawn_for_the_size_it_is_stretched_to()
    {
        _ = new UIImage(Stage.Canvas, "backdrop") { Sprite = Framed("backdrop", 1280, 720), Size = new(1280, 720) };
        Assert.Equal("g8 r1264 g8", Row());
    }

    [Fact]
    public void Workers_lose_no_picture_and_keep_none_of_another_zoom()
    {
        const int count = 30;
        UIImage[] images;
        Resources.DrawsAhead = true;
        try
        {
            images = [.. Enumerable.Range(0, count).Select(i => new UIImage(Stage.Canvas, "picture") { Sprite = Framed($"ahead{i}", 40, 40), Size = new(15) })];
            // The zoom changes while the workers are drawing, and the last of the 20 rounds leaves
            // it at 1.5. A picture still drawn for zoom 2 would not give the clean 3 and 9 pixels
            // expected below.
            for (int change = 0; change < 20; change++) UIImage.PixelsPerUnit = change % 2 == 0 ? 2 : 1.5f;
            // SpinUntil returns false when the time is up, so a picture that stays pending fails
            // the test instead of hanging it.
            Assert.True(SpinWait.SpinUntil(() => Resources.Pending == 0, TimeSpan.FromMinutes(2)));
        }
        finally
        {
            Resources.DrawsAhead = false;
        }

        DrawList list = new();
        Painter.Paint(list);
        Assert.Equal(count, list.Quads);
        // Until now the pictures lay on top of each other. Side by side, 15 pixels apart, the
        // borders of neighbours join to 6 pixels.
        foreach ((int i, UIImage image) in images.Index()) image.X = (i - count / 2) * 15;
        Assert.Equal($"g3 {string.Join(" g6 ", Enumerable.Repeat("r9", count))} g3", Row());
    }

    // Longer than an unseen picture keeps its place on the device.
    void Rest()
    {
        for (int i = 0; i < 700; i++) Frame();
    }

    [Theory]
    [InlineData(1280, 720, 5, "g8 r1264 g8")]
    [InlineData(500, 250, 40, "g8 r484 g8")]
    public void Pictures_use_device_memory_only_while_they_are_shown(int width, int height, int count, string row)
    {
        UIImage.PixelsPerUnit = 4;
        Rest();
        // Taken after Rest, so that pictures of earlier tests do not count.
        long empty = TexturePage.BytesInUse;
        UIImage[] all = [.. Enumerable.Range(0, count).Select(i =>
            new UIImage(Stage.Canvas, "picture") { Sprite = Framed($"room{width}-{i}", width, height), Size = new(width, height) })];
        Resources.Finish();
        // Finished pictures wait in ordinary memory; only painting them below takes room on the
        // device.
        Assert.Equal(empty, TexturePage.BytesInUse);

        Assert.Equal(row, Row());
        // Each pixel takes 4 bytes, so five pictures of 1280 by 720 need at least 18,432,000.
        Assert.True(TexturePage.BytesInUse - empty >= 4L * width * height * count);
        Rest();
        Assert.Equal(empty, TexturePage.BytesInUse);

        // The pictures are back in the first frame that shows them.
        DrawList list = new();
        Painter.Paint(list);
        Assert.Equal(count, list.Quads);
        Assert.Equal(row, Row());
    }

    [Fact]
    public void Changing_pictures_share_device_memory_without_overlapping()
    {
        const int columns = 12, cell = 100, twoPages = 2 * 2048 * 1024 * 4;
        UIImage.PixelsPerUnit = 4;
        Rest();
        long empty = TexturePage.BytesInUse;
        // The fixed seed makes the sizes, colours and kept cells the same in each run.
        Random random = new(1);
        // The cells lie side by side from the left edge of the screen, so cell i covers the pixels
        // from i * 100 on.
        UIImage[] shown = [.. Enumerable.Range(0, columns).Select(i =>
            new UIImage(Stage.Canvas, "cell") { Size = new(cell), X = (i + 0.5f) * cell - Middle.X })];
        var colors = new SKColor[columns];

        // All pictures together would fill five pages.
        for (int round = 0; round < 60; round++)
        {
            for (int i = 0; i < columns; i++)
            {
                // After the first round about a third of the cells keep their picture, which must
                // survive while its neighbours on the page are replaced.
                if (round > 0 && random.Next(3) == 0) continue;
                colors[i] = (uint)random.Next() | 0xFF000000;
                shown[i].Sprite = new(Resources.Decode(Png(random.Next(1, 250), random.Next(1, 250), colors[i])));
            }
            using SKBitmap screen = SoftwarePainter.Paint();
            // Besides the centre, two opposite corners are read, since a picture that overlaps
            // another on the page would damage its edges first.
            foreach ((int x, int y) in new[] { (1, 1), (cell / 2, cell / 2), (cell - 2, cell - 2) })
                Assert.Equal(colors, Enumerable.Range(0, columns).Select(i => screen.GetPixel(i * cell + x, (int)Middle.Y - cell / 2 + y)));
            for (int i = 0; i < 30; i++) Frame();
        }
        // Places of replaced pictures have to be used again: the pictures shown at one time fit
        // within two pages of 2048 by 1024, at 4 bytes a pixel.
        Assert.InRange(TexturePage.BytesInUse - empty, 0, twoPages);
    }

    /// <summary>
    /// Stands in for a page on the device and reports the number of pixels in each written area
    /// instead of storing them.
    /// </summary>
    sealed class WrittenPage(Action<int> onWrite) : IDevicePage
    {
        public void Write(Clip area, uint[] pixels) => onWrite(area.Width * area.Height);

        public void Dispose() { }
    }

    [Fact]
    public void Even_in_long_frames_only_new_pictures_go_to_the_device()
    {
        // A page has room for forty such squares.
        const int side = 200, still = 38, changes = 30, rim = 2;
        int written = 0;
        UIImage.PixelsPerUnit = 4;
        Rest();
        UIImage changing = Square();
        for (int i = 0; i < still; i++) Square();
        Paint();

        // The first painting has to write all 39 squares, so the count begins after it.
        written = 0;
        for (int i = 0; i < changes; i++)
        {
            // A frame of 0.15 seconds is far longer than usual; time alone must not make the
            // squares that stay be written again.
            GameLoop.Frame(0.15f);
            changing.Sprite = Next();
            Paint();
        }
        // Allows one square with its rim for each change and one to spare. Writing the 39 squares
        // a second time would already exceed these 31. The lower bound shows that writes are
        // counted at all.
        Assert.InRange(written, 1, (changes + 1) * (side + rim) * (side + rim));

        void Paint()
        {
            DrawList list = new();
            Painter.Paint(list);
            foreach (Batch batch in list.Batches)
            {
                // The counter is attached the first time a page appears and then stays, and Flush
                // hands it the areas that changed since the last call.
                batch.Page.Device ??= new WrittenPage(pixels => written += pixels);
                batch.Page.Flush();
            }
        }

        static UIImage Square() => new(Stage.Canvas, "square") { Sprite = Next(), Size = new(side) };
        static Sprite Next() => new(Resources.Decode(Png(side, side, SKColors.White)));
    }

    [Fact]
    public void A_missing_or_broken_picture_is_null_and_reported_once()
    {
        File.WriteAllText(Path.Combine(folder.FullName, "broken.svg"), "<svg");
        File.WriteAllText(Path.Combine(folder.FullName, "noise.png"), "no picture");
        Resources.Files = new(folder.FullName);
        string[] paths = ["broken", "noise", "nowhere"];
        List<string> lines = [];
        Resources.Missing += lines.Add;
        // The paths are asked for twice and give null both times, but the second round must add no
        // line.
        Assert.All([.. paths, .. paths], path => Assert.Null(Resources.Sprite(path)));
        Resources.Missing -= lines.Add;
        Assert.Equal(paths, lines);
    }

    // As on a network share that is briefly away.
    [Theory]
    [InlineData("rect.svg")]
    [InlineData("matall.material")]
    [InlineData("ingame/amThanh/23.score")]
    [InlineData("objEffMap/ETF_M_Thunder.particles.json")]
    public void An_unreadable_file_is_tried_again_when_it_is_needed_later(string file)
    {
        const int Pause = 2000;
        // The path ends at the first dot, so both endings of "ETF_M_Thunder.particles.json" are
        // cut off.
        string name = $"away {Path.GetFileName(file)}", path = name[..name.IndexOf('.')], place = Path.Combine(folder.FullName, name);
        // The file exists while ResourceFiles is created and is gone at the first request, which
        // therefore fails.
        File.WriteAllBytes(place, []);
        Resources.Files = new(folder.FullName);
        Func<string, object?> ask = Path.GetExtension(file) switch
        {
            ".svg" => Resources.Sprite,
            ".material" => Resources.Material,
            ".score" => Resources.Clip,
            _ => Resources.Template,
        };
        File.Delete(place);
        Assert.Null(ask(path));

        File.Copy(Path.Combine(before.Root, file), place);
        // The file is back, but a failed path is not tried again before 2000 milliseconds have
        // passed: at 1999 the answer is still null, one later the file is read.
        Now += Pause - 1;
        Assert.Null(ask(path));
        Now++;
        Assert.NotNull(ask(path));
        File.Delete(place);
        // Once loaded, the object is kept and the file is no longer needed.
        Assert.NotNull(ask(path));
    }

    [Fact]
    public void An_unused_received_picture_is_released()
    {
        WeakReference texture = ShownOnce();
        GC.Collect();
        Assert.False(texture.IsAlive);

        // Kept out of line so that no local variable or register of the caller still holds the
        // texture when the collector runs.
        [MethodImpl(MethodImplOptions.NoInlining)]
        static WeakReference ShownOnce()
        {
            UIImage image = new(Stage.Canvas, "icon") { Sprite = Plain(), Size = new(25) };
            Assert.Equal(Color.White, Seen(Middle));
            WeakReference texture = new(image.Sprite.Texture);
            image.Sprite = null;
            return texture;
        }
    }

    /// <summary>
    /// Each side has its own limit: 4 by 8192 is refused although it has few pixels. A refused
    /// picture becomes a blank texture and one line in the log, and IsPicture has to agree with
    /// Decode.
    /// </summary>
    [Theory]
    [InlineData(2048, 4, true)]
    [InlineData(2049, 4, false)]
    [InlineData(4, 8192, false)]
    public void A_received_picture_that_is_too_large_is_refused_and_logged(int width, int height, bool isTaken)
    {
        byte[] picture = Png(width, height, SKColors.White);
        List<string> lines = [];
        Resources.Refused += lines.Add;
        Texture texture = Resources.Decode(picture);
        Resources.Refused -= lines.Add;

        Assert.Equal((!isTaken, isTaken ? 0 : 1), (texture.IsBlank, lines.Count));
        Assert.Equal(isTaken, Resources.IsPicture(picture));
    }

    /// <summary>
    /// Decode answers unreadable bytes with a blank of one pixel, so callers get a texture and
    /// neither null nor an exception.
    /// </summary>
    [Fact]
    public void Bytes_that_are_no_picture_give_a_blank() => Assert.True(Resources.Decode([1, 2, 3]) is { Width: 1, Height: 1, IsBlank: true });
}
