using System.Globalization;
using Kessar.Engine;

namespace Kessar;

/// <summary>Icons by id: from the game's own pictures, from those kept on this device, or from the server.</summary>
public static class ManagerImgSmall
{
    const int CALLS_PER_SWEEP = 10;
    const int IDLE_TIME = 180000;

    // Bytes of the largest icon, and of all unrequested icons of a run. Each takes at least a block of the disk.
    const int LARGEST = 256 << 10, MOST_UNREQUESTED = 32 << 20, DISK_BLOCK = 4096;

    public const string FILE = "QorsaveImgSmall";

    /// <summary>Icons by id, in decimal.</summary>
    public static readonly Dictionary<string, MyImageQor> sprNew = [];
    static readonly Dictionary<string, MyImageQor>.AlternateLookup<ReadOnlySpan<char>> known = sprNew.GetAlternateLookup<ReadOnlySpan<char>>();

    public static sbyte countTime;

    static int unrequested;

    /// <summary>Counts the pictures received, and when some were given up. Windows follow it through an IconWatch.</summary>
    public static int arrivals { get; private set; }

    /// <summary>Makes windows look up their icons again.</summary>
    public static void onChange() => arrivals++;

    /// <summary>Never null, but the picture may not have arrived yet.</summary>
    public static MyImageQor getSpr(int id)
    {
        Span<char> digits = stackalloc char[11];
        id.TryFormat(digits, out int length, provider: CultureInfo.InvariantCulture);
        if (known.TryGetValue(digits[..length], out MyImageQor img))
        {
            img.timeUse = GameCanvas.getTime();
            return img;
        }
        string key = digits[..length].ToString();
        sprNew[key] = img = new MyImageQor { idImage = id };
        string own = "ingame/imageSM/img" + key;
        bool isOwn = Resources.HasSprite(own);
        img.spr = isOwn ? Resources.Sprite(own) : decode(Util.readFiles(FILE + key, true));
        if (img.spr != null || id == -1) return img;

        img.spr = new Sprite(new Texture(1, 1));
        // If one of the game's own pictures could not be read just now, the next call tries again. A damaged one is requested from the server.
        bool isUnread = isOwn && Resources.HasGaps;
        img.isRequest = !isUnread;
        if (isUnread) forget(img);
        else PictureQueue.ask(img);
        return img;
    }

    /// <summary>The server's answer. Only bytes that are a picture, and no larger than icons are, are kept on the device.</summary>
    public static void reciveImage(int id, sbyte[] data)
    {
        if (data?.Length > LARGEST)
        {
            Out.printError($"icon {id} is not shown: {data.Length} bytes, and {LARGEST} are allowed");
            data = null;
        }
        string key = id.ToString(CultureInfo.InvariantCulture);
        sprNew.TryGetValue(key, out MyImageQor img);
        if (img is not { isRequest: true })
        {
            if (unrequested >= MOST_UNREQUESTED) return;
            unrequested += Math.Max(data?.Length ?? 0, DISK_BLOCK);
        }
        if (img == null) sprNew[key] = img = new MyImageQor();
        PictureQueue.end(img);
        (img.isRequest, img.timerequest, img.idImage) = (false, 0, id);
        if (data == null || decode(Util.cast(data)) is not { } spr) return;

        img.spr = spr;
        Util.writeFile(FILE + key, data, true);
        onChange();
    }

    /// <summary>Drops an icon. The next call of <c>getSpr</c> loads or requests it again.</summary>
    public static void forget(MyImageQor img) => sprNew.Remove(img.idImage.ToString(CultureInfo.InvariantCulture));

    /// <summary>Called about once a second; every tenth call drops icons that were not used for three minutes.</summary>
    public static void checkTimeUseImg()
    {
        if (++countTime < CALLS_PER_SWEEP) return;
        countTime = 0;
        long now = GameCanvas.getTime();
        foreach ((string key, MyImageQor img) in sprNew)
            if (now - img.timeUse > IDLE_TIME) sprNew.Remove(key);
    }

    static Sprite decode(byte[] picture) => picture != null && Resources.IsPicture(picture) ? new Sprite(Util.createTexture(picture)) : null;
}
