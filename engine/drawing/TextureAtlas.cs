namespace Kessar.Engine;

/// <summary>Owns the pages of the graphics device. Pictures have a place on them only while they are shown. Small ones share pages, so that many of them are drawn in one call.</summary>
public sealed class TextureAtlas(int pageWidth, int mostHeight)
{
    const int LowPage = 1024;

    // Larger pictures get a page of their own: a high one would leave most of its row empty.
    const int WidestShared = 512, HighestShared = 256;

    const int LargePixels = 512 * 512;

    // Frames for which an unseen picture keeps its place: ShortStay for large ones, and for all when a page is full. Before a page is added, only what
    // was seen in the last LeastStay frames stays.
    const int LongStay = 500, ShortStay = 50, LeastStay = 5;
    const int FramesPerSweep = 25;

    // Milliseconds. While the computer sleeps, the time of day goes on, but not the running clock.
    const int LeastSleep = 2000;

    static int swept;
    static long timeAsleep;

    readonly List<PackedRows> shared = [];
    readonly List<Loan> loans = [];

    public static TextureAtlas Pictures { get; } = new(2048, 2048);

    /// <summary>Skeleton parts have their own pages, and so have letters: a body on two pages would change between them at every other part.</summary>
    public static TextureAtlas Parts { get; } = new(2048, 2048);
    public static TextureAtlas Glyphs { get; } = new(1024, 1024);

    static readonly TextureAtlas[] all = [Pictures, Parts, Glyphs];

    /// <summary>For plain areas that come first in a frame, or after a picture on a page of its own.</summary>
    internal static TexturePage White { get; private set; } = CreateWhite();

    static TexturePage CreateWhite() => new(TexturePage.Corner, TexturePage.Corner, whiteCorner: true);

    /// <summary>Called once a frame: takes back the places of pictures that are no longer shown.</summary>
    public static void Sweep()
    {
        // Some drivers lose all textures during a sleep.
        if (HasSlept()) Clear();
        if (GameLoop.LastFrame - swept < FramesPerSweep) return;
        swept = GameLoop.LastFrame;
        foreach (TextureAtlas atlas in all) atlas.TakeBack(LongStay);
    }

    static bool HasSlept()
    {
        long before = timeAsleep;
        timeAsleep = DateTimeOffset.UtcNow.ToUnixTimeMilliseconds() - Clock.SystemTime();
        return Math.Abs(timeAsleep - before) > LeastSleep;
    }

    /// <summary>Takes back all places: the next frame writes what it shows to new pages.</summary>
    public static void Clear()
    {
        White.Release();
        White = CreateWhite();
        foreach (TextureAtlas atlas in all)
        {
            foreach (Loan loan in atlas.loans) atlas.End(loan);
            atlas.loans.Clear();
        }
    }

    /// <summary>The pixel of the picture at a place of a page; 0 if there is none.</summary>
    public static uint PixelAt(TexturePage page, int x, int y)
    {
        foreach (TextureAtlas atlas in all)
            foreach (Loan loan in atlas.loans)
                if (loan.Rows.Page == page && loan.Holds(x, y)) return loan.Raster.PixelAt(x - loan.X, y - loan.Y);
        return 0;
    }

    /// <summary>Returns the top left of the picture's rim.</summary>
    internal (TexturePage Page, int X, int Y) Add(Raster raster)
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
        // A small screen shows smaller pictures.
        int height = Screen.Height <= LowPage ? LowPage : mostHeight;
        shared.Add(new(new TexturePage(pageWidth, height, whiteCorner: true)));
        return Lend(shared[^1], raster)!.Value;
    }

    static Loan OnOwnPage(Raster raster) =>
        Lend(new(new TexturePage(WithRim(raster.Width), WithRim(raster.Height), whiteCorner: false)), raster)!.Value;

    // The first pages are filled first, so that the later ones can run empty.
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
