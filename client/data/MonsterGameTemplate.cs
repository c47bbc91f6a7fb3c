using System.Globalization;
using Kessar.Engine;

namespace Kessar;

/// <summary>A kind of monster, and its animation once it has been needed.</summary>
public class MonsterGameTemplate : IQueuedPicture
{
    /// <summary>Animations: indices of FRAME.</summary>
    public const sbyte F_STAND = 0, F_MOVE = 1, F_ATTACK_1 = 2, F_ATTACK_2 = 3, F_DAMAGE = 4;

    /// <summary>The name of the record with the animation, before the id.</summary>
    public const string RECORD = "Qorquaigame";

    const int USUAL_SIZE = 200 << 10;

    // Milliseconds for which a monster without pictures counts as in sight.
    const int SIGHT = 1000;

    public sbyte rangeMove, speed;

    /// <summary>The kind of motion, a T_ code of MonsterGame.</summary>
    public sbyte type;

    /// <summary>The largest number of pieces in a frame.</summary>
    public sbyte MAX_IMG_FRAME;
    public short templateId, w, h;
    public int hp;
    public string name;

    /// <summary>Null before the first need, empty until the server has sent them.</summary>
    public Sprite[] spr;
    public FrameBossMonster[][] FRAME;

    /// <summary>Effects, counted from 1, on the target: of a close attack, and of a shot.</summary>
    public short[] idEffHit;

    /// <summary>Stays set after the pictures are released; spr shows whether there are any.</summary>
    public bool isLoad;

    long timeMissed;

    string record => RECORD + templateId.ToString(CultureInfo.InvariantCulture);

    /// <summary>Loads the animation from the game's own files, from the record on this device, or from the server.</summary>
    public void loadSprite()
    {
        string own = "/monsterData/data_" + templateId.ToString(CultureInfo.InvariantCulture);
        if (Resources.HasBytes("ingame" + own)) setArr(Util.loadFile(own));
        if (spr is { Length: > 0 })
        {
            isLoad = true;
            return;
        }
        spr = [];
        if (RmsQor.loadRMS(record, canBeFetched: true) is { } data)
        {
            try
            {
                createData(data);
                return;
            }
            catch (Exception e)
            {
                Out.printError(e);
            }
        }
        PictureQueue.ask(this);
    }

    /// <summary>Called while the monster is in view: requests missing pictures before those of monsters out of view.</summary>
    public void miss()
    {
        if (spr is { Length: > 0 }) return;
        timeMissed = GameCanvas.getTime();
        if (spr == null) loadSprite();
    }

    int IQueuedPicture.usualSize => USUAL_SIZE;
    bool IQueuedPicture.isMissed => GameCanvas.getTime() - timeMissed < SIGHT;
    void IQueuedPicture.request() => Service.gI().requestModTemplate(templateId);

    void IQueuedPicture.forgetRequest()
    {
        if (spr is []) spr = null;
    }

    /// <summary>Reads the server's data; it is kept only if it is readable.</summary>
    public void createData(sbyte[] data)
    {
        PictureQueue.end(this);
        DataInputStreamQor stream = new(data);
        stream.readInt();
        setArr(stream);
        RmsQor.saveRMS(record, data, canBeFetched: true);
        isLoad = true;
    }

    public void setArr(DataInputStreamQor stream)
    {
        if (stream == null) return;
        DataReader d = new(stream.r);
        FrameBossMonster[][] frames = d.readList(5, () => d.readList(d.readByte(), () => readFrame(d)));
        short[] hits = d.readList(2, d.readShort);
        int pictures = d.readByte();
        (short width, short height) = (d.readByte(), d.readByte());
        spr = d.readSprites(pictures);
        (FRAME, idEffHit, w, h) = (frames, hits, width, height);
        MAX_IMG_FRAME = (sbyte)frames.Max(animation => animation.Length == 0 ? 0 : animation.Max(frame => frame.listImg.Length));
    }

    static FrameBossMonster readFrame(DataReader d)
    {
        FrameBossMonster frame = new() { IDArrow = d.readShort(), dxArrow = d.readShort(), dyArrow = d.readShort() };
        int effects = d.readByte();
        if (effects > 0) frame.readEffects(d, effects);
        frame.listImg = d.readList(d.readByte(), () => new ImgObj { ID = d.readByte(), dx = d.readShort(), dy = d.readShort() });
        return frame;
    }

    public Sprite getSpr(int index) => spr[index];

    public void clearSprite() => (spr, FRAME, idEffHit) = (null, null, null);

    public bool isBossNew() => templateId is 82 or 88 or 89 or 98 or 99 or 113 or 114 or 116 or 138 or 139 or 141 or 144 or 218 or 226;

    public bool isBossId() => templateId is >= 138 and <= 141 or 144 or >= 160 and <= 167 or >= 198 and <= 201
        or 203 or 204 or 209 or 210 or 218 or >= 220 and <= 222;

    public bool isPetNew() => templateId is >= 211 and <= 217;

    public bool isModTool() => isBossId() || isPetNew();
}
