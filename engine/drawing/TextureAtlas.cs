namespace Kessar.Engine;

/// <summary>
/// Owns the pages of the graphics device. It lends room on them to the pictures that are shown, and takes it back
/// from those that no longer are. Small pictures share pages, so that many of them are drawn in one call.
/// </summary>
sealed class TextureAtlas(int pageWidth, int mostHeight)
{
    const int LowPage = 1024;

    // Others are better off alone: a high one would leave most of its row empty.
    const int WidestShared = 512, HighestShared = 256;

    const int LargePixels = 512 * 512;

    // Frames for which a picture keeps its place without being seen. Large ones stay shortly, and all do where room is wanted.
    // Before a page is added, only what the last frames have shown stays.
    const int LongStay = 500, ShortStay = 50, LeastStay = 5;
    const int FramesPerSweep = 25;

    static int swept;

    readonly List<PackedRows> shared = [];
    readonly List<Loan> loans = [];

    public static TextureAtlas Pictures { get; } = new(2048, 2048);

    /// <summary>The parts of skeletons keep together, as do letters: a body on two pages would change between them at every other part.</summary>
    public static TextureAtlas Parts { get; } = new(2048, 2048);
    public static TextureAtlas Glyphs { get; } = new(1024, 1024);

    /// <summary>Takes back the room of pictures that are shown no more. Called once a frame.</summary>
    public static void Sweep()
    {
        if (GameLoop.LastFrame - swept < FramesPerSweep) return;
        swept = GameLoop.LastFrame;
        Pictures.TakeBack(LongStay);
        Parts.TakeBack(LongStay);
        Glyphs.TakeBack(LongStay);
    }

    /// <summary>The pixel that a picture has at a place of a page; 0 where none lies.</summary>
    public static uint PixelAt(TexturePage page, int x, int y)
    {
        foreach (TextureAtlas atlas in (ReadOnlySpan<TextureAtlas>)[Pictures, Parts, Glyphs])
            foreach (Loan loan in atlas.loans)
                if (loan.Rows.Page == page && loan.Holds(x, y)) return loan.Raster.PixelAt(x - loan.X, y - loan.Y);
        return 0;
    }

    /// <summary>Writes the picture on a page; gives the top left of its rim.</summary>
    public (TexturePage Page, int X, int Y) Add(Raster raster)
    {
        bool shares = raster.Width <= WidestShared && raster.Height <= HighestShared;
        Loan loan = shares ? OnSharedPage(raster) : OnOwnPage(raster);
        loans.Add(loan);
        int y = loan.Y;
        foreach (Band band in raster.Bands)
        {
            loan.Rows.Page.Write(band, loan.X, y);
            y += band.Height;
        }
        return (loan.Rows.Page, loan.X, loan.Y);
    }

    Loan OnSharedPage(Raster raster)
    {
        if (FindRoom(raster) is { } free) return free;
        TakeBack(ShortStay);
        if (FindRoom(raster) is { } freed) return freed;
        TakeBack(LeastStay);
        if (FindRoom(raster) is { } last) return last;
        // A small screen shows small pictures, and fewer pixels of them.
        int height = Screen.Height <= LowPage ? LowPage : mostHeight;
        shared.Add(new(new TexturePage(pageWidth, height, whiteCorner: true)));
        return Lend(shared[^1], raster)!.Value;
    }

    static Loan OnOwnPage(Raster raster) =>
        Lend(new(new TexturePage(WithRim(raster.Width), WithRim(raster.Height), whiteCorner: false)), raster)!.Value;

    // The first pages fill up, so that the later ones can run empty.
    Loan? FindRoom(Raster raster)
    {
        foreach (PackedRows rows in shared)
            if (Lend(rows, raster) is { } loan) return loan;
        return null;
    }

    static Loan? Lend(PackedRows rows, Raster raster) =>
        rows.TryTake(WithRim(raster.Width), WithRim(raster.Height), out int x, out int y) ? new(raster, rows, x, y) : null;

    void TakeBack(int stayOfSmall)
    {
        int kept = 0;
        for (int i = 0; i < loans.Count; i++)
        {
            Raster raster = loans[i].Raster;
            int stay = raster.Width * raster.Height > LargePixels ? ShortStay : stayOfSmall;
            if (GameLoop.LastFrame - raster.LastSeen > stay) End(loans[i]);
            else loans[kept++] = loans[i];
        }
        loans.RemoveRange(kept, loans.Count - kept);
    }

    void End(Loan loan)
    {
        loan.Raster.Evict();
        loan.Rows.Give(loan.X, loan.Y, WithRim(loan.Raster.Width));
        if (!loan.Rows.IsEmpty) return;
        shared.Remove(loan.Rows);
        loan.Rows.Page.Release();
    }

    static int WithRim(int length) => length + 2 * Raster.Rim;

    readonly record struct Loan(Raster Raster, PackedRows Rows, int X, int Y)
    {
        public bool Holds(int x, int y) => x >= X && x < X + WithRim(Raster.Width) && y >= Y && y < Y + WithRim(Raster.Height);
    }
}
