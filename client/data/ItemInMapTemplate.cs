using Kessar.Engine;

namespace Kessar;

/// <summary>A kind of map decoration: a loop of frames.</summary>
public class ItemInMapTemplate
{
    public int ID;
    public int w = 20, h = 30;
    public Sprite[] spr;
    public List<FrameBossMonster> listFrame = [];
    public bool isLoad;

    /// <summary>The largest number of pieces in a frame; 0 while there is nothing to draw.</summary>
    public sbyte MAX_IMG_FRAME;

    /// <summary>Reads the frames. Without a record the decoration stays empty; with a damaged one, until the next login.</summary>
    public void loadData()
    {
        if (isLoad || RmsQor.loadRMS(DownloadPopupQor.ofDecoration(ID), canBeFetched: true) is not { } record) return;
        isLoad = true;
        try
        {
            read(new(new ReaderQor(record)));
        }
        catch (EndOfStreamException e)
        {
            Out.printError(e);
            DownloadPopupQor.forgetDecorations();
        }
    }

    void read(DataReader d)
    {
        d.readInt();
        FrameBossMonster[] frames = d.readList(d.readByte(), () => readFrame(d));
        (short width, short height) = (d.readShort(), d.readShort());
        spr = d.readSprites(d.readShort());
        (listFrame, w, h) = ([.. frames], width, height);
        MAX_IMG_FRAME = (sbyte)frames.Select(frame => frame.listImg.Length).DefaultIfEmpty().Max();
    }

    static FrameBossMonster readFrame(DataReader d)
    {
        FrameBossMonster frame = new();
        frame.readEffects(d, d.readByte());
        frame.listImg = d.readList(d.readByte(), () => new ImgObj { ID = d.readShort(), dx = d.readShort(), dy = d.readShort() });
        return frame;
    }
}
