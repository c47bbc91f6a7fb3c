/*
 * Turns a skeleton's JSON and the SVG pictures it names into one SkeletonData. Load first merges
 * the file with the one it uses, then the constructor resolves names to indices of bones and slots
 * and prepares palettes and poses, and Build reads animations and skins. The order matters: poses
 * need the finished bones, free sprite bones are counted from the resolved scripts, and dyed skins
 * repeat the flights that reading the animations has recorded. Unknown names end in a
 * FormatException, while absent optional sections read as empty.
 */
using System.Globalization;
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Kessar.Engine;

/// <summary>Reads the skeleton format that README.md describes.</summary>
public sealed partial class SkeletonLoader
{
    public const string Extension = ".skel.json";

    static readonly JsonDocumentOptions relaxed = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    readonly Func<string, byte[]?> read;
    readonly string folder;
    readonly float density, usualPace;
    readonly JsonNode? center;
    readonly Dictionary<string, SkeletonArt> art = [];
    readonly Palettes palettes;
    /// <summary>
    /// By pose name, then bone index: turn, x, y and scales as differences from rest.
    /// </summary>
    readonly Dictionary<string, Dictionary<int, float[]>> poses = [];
    /// <summary>
    /// Animations as JSON, already completed by those they are like.
    /// </summary>
    readonly Dictionary<string, JsonObject> scripts = [];
    /// <summary>
    /// The joints of the file come first, then the free ones for sprites, so indices from the file
    /// stay valid.
    /// </summary>
    readonly Bone[] bones;
    readonly Slot[] slots;

    /// <summary>Null without a skeleton at the path. Files are requested by path and extension.</summary>
    public static SkeletonData? Load(string path, Func<string, byte[]?> read) =>
        Gather(path, read) is var (folder, json) ? new SkeletonLoader(folder, json, read).Build(json) : null;

    /// <summary>Merges the file into the skeleton that it uses, and returns the folder of their pictures.</summary>
    static (string Folder, JsonObject Json)? Gather(string path, Func<string, byte[]?> read)
    {
        if (Open(path, read) is not { } json) return null;
        // A skeleton that uses no other ends the chain, and its path becomes the picture folder
        // for all that build on it.
        if ((string?)json["use"] is not { } other) return (path, json);

        (string folder, JsonObject shared) = Gather(other, read) ?? throw new FormatException($"{path} uses {other}, which is missing");
        // "+poses" adds or replaces single entries in the shared "poses", whereas "poses" replaces
        // the whole section. Values are cloned because a JsonNode can have only one parent.
        foreach ((string key, JsonNode? value) in json)
            if (key.StartsWith('+') && shared[key[1..]] is JsonObject list)
                foreach ((string name, JsonNode? entry) in Entries(value)) list[name] = entry?.DeepClone();
            else shared[key] = value?.DeepClone();
        return (folder, shared);
    }

    /// <summary>
    /// Also null when the root of the JSON is not an object.
    /// </summary>
    static JsonObject? Open(string path, Func<string, byte[]?> read) =>
        read(path + Extension) is { } text ? JsonNode.Parse(text, null, relaxed) as JsonObject : null;

    SkeletonLoader(string folder, JsonObject json, Func<string, byte[]?> read)
    {
        this.folder = folder;
        this.read = read;
        density = Number(json["density"], 1);
        usualPace = Number(json["pace"], 1);
        center = json["center"];

        var joints = new List<Bone>();
        foreach ((string name, JsonNode? bone) in Entries(json["bones"]))
        {
            int parent = Earlier((string)bone![0]!);
            // A fourth value names the guide; without it the parent guides.
            int guide = bone.AsArray().Count > 3 ? Earlier((string)bone[3]!) : parent;
            joints.Add(new(name, parent, guide, Number(bone[1]), Number(bone[2])));
        }
        List<Slot> places = [.. Items(json["slots"]).Select(s => new Slot((string)s!["name"]!, Earlier((string)s["bone"]!),
            (string?)s["to"] is { } end ? Earlier(end) : -1, (bool?)s["local"] ?? false))];
        // Must come before the room for sprites is made, which counts the flights in these
        // scripts.
        if (json["animations"] is JsonObject all)
            foreach ((string name, JsonNode? animation) in all) scripts[name] = Resolved(all, animation!.AsObject());
        // Appends to both lists, so they become arrays only afterwards.
        MakeRoomForSprites(json, joints, places);
        bones = [.. joints];
        slots = [.. places];

        palettes = new(folder, Entries(json["palettes"]).ToDictionary(p => p.Key, p => Entries(p.Value).ToDictionary(c => c.Key, c => (string)c.Value!)));
        foreach ((string name, JsonNode? pose) in Entries(json["poses"])) poses[name] = Pose(pose);

        // Searches only the joints read so far, so a bone must stand after its parent and guide.
        // An empty name means none, -1.
        int Earlier(string name) => name == "" ? -1 : Index(joints.FindIndex(b => b.Name == name), name);
    }

    SkeletonData Build(JsonObject json)
    {
        // Animations go first: their flights fill flying and flown, and Dyed reads flown.
        Dictionary<string, SkeletonAnimation> animations = scripts.ToDictionary(s => s.Key, s => ReadAnimation(s.Value));
        Dictionary<string, Skin> skins = Entries(json["skins"]).ToDictionary(s => s.Key,
            s => s.Value is JsonObject other ? Dyed(s.Key, (string)other["dye"]!) : ReadSkin(s.Key, s.Value!));
        // The default skin joins the flying pictures, so that Default holds both.
        if (skins.TryGetValue("default", out Skin? plain)) flying.Add(plain);
        return new()
        {
            Bones = bones,
            Slots = slots,
            Skins = skins,
            Default = flying,
            Animations = animations,
            Blend = Number(json["blend"]),
            Scale = new(Number(json["scale"]?[0], 1), Number(json["scale"]?[1], 1)),
            Canvas = (bool?)json["canvas"] ?? false,
        };
    }

    Skin ReadSkin(string name, JsonNode parts)
    {
        var skin = new Skin(name);
        // A skin is one string or a list of them. The single string is cloned because it already
        // has a parent and could not enter a new array.
        foreach (JsonNode? part in parts is JsonArray list ? list : [parts.DeepClone()])
        {
            string[] words = ((string)part!).Split(' ');
            SkeletonArt sheet = Art(words[0]);
            foreach ((string slotName, string variant, string drawing) in sheet.Parts)
            {
                int index = Array.FindIndex(slots, s => s.Name == slotName);
                if (index < 0) throw new FormatException($"{folder}/{words[0]} draws the unknown slot '{slotName}'");
                // A local slot passes on its joint's offset from the parent, other slots pass 0,
                // 0.
                Bone joint = bones[slots[index].Bone];
                (float x, float y) = slots[index].Local ? (joint.X, joint.Y) : (0, 0);
                skin.Set(index, variant, palettes.Part(sheet, drawing, words, $"{name} {slotName}", x, y));
            }
        }
        return skin;
    }

    SkeletonArt Art(string name)
    {
        if (art.TryGetValue(name, out SkeletonArt? known)) return known;
        byte[] file = read($"{folder}/{name}.svg") ?? throw new FormatException($"{folder} lacks the picture {name}");
        return art[name] = new(Encoding.UTF8.GetString(file), density);
    }

    /// <summary>Returns an animation, completed by the one that it is like.</summary>
    static JsonObject Resolved(JsonObject all, JsonObject animation)
    {
        if ((string?)animation["like"] is not { } other) return animation;
        if (all[other] is not JsonObject model) throw new FormatException($"no animation '{other}' to be like");
        // The model is completed first, so chains work. Cloning keeps the model itself unchanged
        // when the next line replaces whole values: an animation with only "like" and "pace" keeps
        // the model's keys at its own pace.
        JsonObject result = Resolved(all, model).DeepClone().AsObject();
        foreach ((string key, JsonNode? value) in animation) result[key] = value?.DeepClone();
        return result;
    }

    SkeletonAnimation ReadAnimation(JsonObject json)
    {
        // A pace of 2 gives 0.5, so a key at 1 second lands at 0.5.
        float pace = 1 / Number(json["pace"], usualPace);
        bool loop = (bool?)json["loop"] ?? false;
        var moves = new List<MoveTrack>();
        float duration = 0;

        JsonNode?[] keys = [.. Items(json["keys"])];
        if (keys.Length > 0) AddMoves(keys, KeyPose, PoseEase);
        // These tracks come on top of the poses from "keys", since playing adds all tracks
        // together.
        foreach ((string name, JsonNode? track) in Entries(json["bones"]))
        {
            int bone = Bone(name);
            AddMoves([.. Items(track)], key => new() { [bone] = KeyValues(key) }, BoneEase);
        }

        var changes = new List<SlotTrack>();
        foreach ((string name, JsonNode? track) in Entries(json["slots"]))
        {
            // Lives outside the lambda so that colour and alpha last until a later key changes
            // them: after [0, "a", 0.5, "ff0000"] the key [1, "a"] is still half transparent red.
            Color color = Color.White;
            changes.Add(new(Slot(name), [.. Items(track).Select(k =>
            {
                JsonArray key = k!.AsArray();
                if (key.Count > 3) color = Hex((string)key[3]!).WithAlpha(color.A);
                if (key.Count > 2) color = color.WithAlpha(Number(key[2]));
                float at = Time(key) * pace;
                duration = Math.Max(duration, at);
                return new SlotKey(at, (string?)key[1], color);
            })]));
        }

        int flights = 0;
        (float x, float y) = (json["center"] ?? center) is JsonArray place ? (Number(place[0]), Number(place[1])) : (0, 0);
        // The running number gives each flight its own free bone and slot. It stays within the
        // room made, because that was counted with the same Flights.
        foreach (SpriteFlight flight in Flights(json))
            duration = Math.Max(duration, AddFlight(flights++, flight with { X = flight.X + x, Y = flight.Y + y }, pace, moves, changes));

        int[] front = [.. Items(json["front"]).Select(s => Slot((string)s!))];
        // An explicit length wins over the latest key or flight and is scaled by the pace as well.
        // Slots in front move to the end of the order: of 0 to 3 with front 1 comes 0, 2, 3, 1.
        return new()
        {
            Duration = json["length"] is { } length ? Number(length) * pace : duration,
            Moves = [.. moves],
            Slots = [.. changes],
            Order = [.. Enumerable.Range(0, slots.Length).Except(front), .. front],
        };

        // Needs at least one step, and takes the last one's time as the end, so steps must stand
        // in order of time.
        void AddMoves(JsonNode?[] steps, Func<JsonNode?, Dictionary<int, float[]>> pose, Func<JsonNode?, string?> ease)
        {
            float[] times = [.. steps.Select(key => Time(key) * pace)];
            duration = Math.Max(duration, times[^1]);
            if (MotionCurves.Build(times, [.. steps.Select(pose)], [.. steps.Select(ease)], loop) is { } track) moves.Add(track);
        }
    }

    static float Time(JsonNode? key) => Number(key![0]);

    /// <summary>The easing of a pose key follows the pose; that of a single bone's key comes last.</summary>
    static string? PoseEase(JsonNode? key) => key!.AsArray() is [_, _, JsonValue ease, ..] ? (string?)ease : null;

    static string? BoneEase(JsonNode? key) => key!.AsArray()[^1] is { } last && last.GetValueKind() == JsonValueKind.String ? (string?)last : null;

    /// <summary>The numbers behind the time in a single bone's key.</summary>
    static float[] KeyValues(JsonNode? key) =>
        Values([.. key!.AsArray().Skip(1).Where(v => v!.GetValueKind() == JsonValueKind.Number).Select(v => Number(v))]);

    /// <summary>The named poses, each over the one before, and the key's own changes over all.</summary>
    Dictionary<int, float[]> KeyPose(JsonNode? key)
    {
        var mixed = new Dictionary<int, float[]>();
        foreach (string name in ((string)key![1]!).Split('+', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
            Add(poses.TryGetValue(name, out Dictionary<int, float[]>? pose) ? pose : throw new FormatException($"{folder} lacks the pose '{name}'"));
        if (key.AsArray() is [.., JsonObject changes]) Add(Pose(changes));
        return mixed;

        void Add(Dictionary<int, float[]> pose)
        {
            // Replaces all five values of a bone rather than adding them: in "crouch + aim", aim
            // alone decides the bones that both name. The array is not copied, so writing to it
            // would change the named pose.
            foreach ((int bone, float[] values) in pose) mixed[bone] = values;
        }
    }

    /// <summary>
    /// A bare number is a turn alone.
    /// </summary>
    Dictionary<int, float[]> Pose(JsonNode? json) => Entries(json).ToDictionary(e => Bone(e.Key),
        e => Values(e.Value is JsonArray list ? [.. list.Select(v => Number(v))] : [Number(e.Value)]));

    /// <summary>Converts turn, x, y and scales to differences from rest.</summary>
    static float[] Values(float[] given)
    {
        const int scaleX = 3, scaleY = 4;
        float[] values = new float[SkeletonAnimation.Channels];
        // More than five numbers throw here. Up to three leave both scales at 0, which means
        // unchanged.
        given.CopyTo(values, 0);
        if (given.Length <= scaleX) return values;

        // A single scale stands for both.
        values[scaleX] = given[scaleX] - 1;
        // Given 10, 0, 0, 2 the last number is also the x scale, so both become 1. With 0.5 as a
        // fifth, y becomes -0.5.
        values[scaleY] = given[^1] - 1;
        return values;
    }

    int Bone(string name) => Index(Array.FindIndex(bones, b => b.Name == name), name);
    int Slot(string name) => Index(Array.FindIndex(slots, s => s.Name == name), name);

    /// <summary>
    /// Turns the -1 of a failed search into an error that names the culprit, before it can serve as
    /// an index.
    /// </summary>
    int Index(int found, string name) => found >= 0 ? found : throw new FormatException($"{folder} has no '{name}'");

    /// <summary>
    /// Gives nothing for null or another kind of node, so callers need not check for optional
    /// sections.
    /// </summary>
    static IEnumerable<KeyValuePair<string, JsonNode?>> Entries(JsonNode? node) => node as JsonObject ?? [];
    static IEnumerable<JsonNode?> Items(JsonNode? node) => node as JsonArray ?? [];

    /// <summary>
    /// Only null takes the fallback; a node that is not a number throws.
    /// </summary>
    static float Number(JsonNode? node, float missing = 0) => node is null ? missing : (float)node.AsValue();

    /// <summary>
    /// Expects bare hexadecimal digits; a leading # or 0x throws.
    /// </summary>
    static Color Hex(string text) => Color.FromRgb(int.Parse(text, NumberStyles.HexNumber, CultureInfo.InvariantCulture));
}
