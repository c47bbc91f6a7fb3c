/*
 * Decodes the exits of maps and the animations of effects, arrows and skills from binary records
 * into the static tables of this class. Exits start with a version number: without a record of the
 * current version they are requested, and onWaypoint fills the table from a message and stores it.
 * The animation tables have no such fallback.
 */
namespace Kessar;

// Tables that are kept in records of their own.
public static partial class ManagerDataGame
{
    const string WAYPOINTS = "waypoint";

    /// <summary>Loads the exits of all maps: from the record if it is up to date, else from the server.</summary>
    public static void loadWaypointTemplate()
    {
        if (RmsQor.loadRMS(WAYPOINTS, canBeFetched: true) is { } record)
        {
            try
            {
                ReaderQor reader = new(record);
                if (reader.readInt() == DownloadPopupQor.verWaypoint)
                {
                    createWaypoint(reader);
                    return;
                }
            }
            catch (EndOfStreamException e)
            {
                // Goes on to the request below, as for an outdated record. The list of maps is
                // still the previous one, since it is assigned only after a complete read.
                Out.printError(e);
            }
        }
        Service.gI().requestWaypoint();
    }

    public static void onWaypoint(Message msg)
    {
        ReaderQor reader = msg.reader();
        // Taken before the version is read, so that the saved bytes begin with the number that
        // loadWaypointTemplate compares.
        int start = reader.posRead;
        reader.readInt();
        createWaypoint(reader);
        // Comes after the parsing, so data that ends too early throws first and doesn't replace
        // the record.
        RmsQor.saveRMS(WAYPOINTS, reader.buffer[start..], canBeFetched: true);
    }

    /// <summary>
    /// The reader must stand just behind the version number.
    /// </summary>
    public static void createWaypoint(ReaderQor reader)
    {
        DataReader d = new(reader);
        listMapTemplate = [.. d.readList(d.readShort(), () => new MapGameTemplate(d.readShort())
        {
            wPoint = [.. d.readList(d.readShort(), () =>
                new WaypointMap(d.readShort(), d.readShort(), d.readShort(), d.readShort(), d.readShort(), d.readShort()))],
        })];
    }

    public static void readEfect() => listEffect = readEffects(open("gameeff"));

    public static void readArrow() => arrs = readArrows(open("gamearr"));

    /// <summary>Reads the animations of skills. Needs the classes first, since there is an element for each of their skills.</summary>
    public static void readSkill() => placeSkillPaints(open("gameskill"));

    internal static void placeSkillPaints(DataReader d)
    {
        // Ids of paints count through the skills of all classes: with classes of 3 and 4 skills, 0
        // to 6 fit and 7 throws, leaving sks unchanged.
        SkillPaint[] places = new SkillPaint[listClasss.Sum(c => c.skillTemplates.Length)];
        foreach (SkillPaint paint in readSkillPaints(d)) places[paint.id] = paint;
        sks = places;
    }

    /// <summary>
    /// Initializers run in written order, which must stay that of the record. getEffect finds an
    /// element by its position, not by idEf.
    /// </summary>
    internal static EffectCharPaintObj[] readEffects(DataReader d) => d.readList(d.readShort(), () => new EffectCharPaintObj
    {
        idEf = d.readShort(),
        iFlip = d.readByte(),
        arrEfInfo = d.readList(d.readByte(),
            () => new EffectInfoPaintObj { idImg = d.readShort(), dx = d.readShort(), dy = d.readShort() }),
    });

    internal static ArrowpaintObj[] readArrows(DataReader d) => d.readList(d.readShort(), () => new ArrowpaintObj
    {
        id = d.readShort(),
        imgId = [d.readShort(), d.readShort(), d.readShort()],
    });

    internal static SkillPaint[] readSkillPaints(DataReader d) => d.readList(d.readShort(), () => new SkillPaint
    {
        id = d.readShort(),
        effId = d.readShort(),
        numEff = d.readByte(),
        skillStand = d.readList(d.readByte(), () => readStep(d)),
        skillfly = d.readList(d.readByte(), () => readStep(d)),
    });

    static SkillInfoPaint readStep(DataReader d)
    {
        SkillInfoPaint step = new() { status = d.readByte() };
        for (int k = 0; k < 3; k++) (step.effSId[k], step.edx[k], step.edy[k]) = (d.readShort(), d.readShort(), d.readShort());
        (step.arrowId, step.adx, step.ady) = (d.readShort(), d.readShort(), d.readShort());
        return step;
    }

    /// <summary>
    /// Throws if the record can't be had, so callers never parse null.
    /// </summary>
    static DataReader open(string record) =>
        new(new ReaderQor(RmsQor.loadRMS(record, canBeFetched: true) ?? throw new FileNotFoundException(record)));
}
