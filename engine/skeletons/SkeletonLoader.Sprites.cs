using System.Text.Json.Nodes;

namespace Kessar.Engine;

// Effects are made of pictures that fly on their own. Each has a free bone and slot for as long as it is seen.
public sealed partial class SkeletonLoader
{
    readonly Dictionary<string, JsonObject> motions = [];
    readonly Dictionary<string, (SkeletonArt Sheet, string Drawing)> shapes = [];
    readonly Dictionary<string, Attachment> pictures = [];
    readonly Skin flying = new("default");
    readonly HashSet<(int Slot, string Key)> flown = [];
    int firstFreeBone, firstFreeSlot;

    /// <summary>Adds as many free bones and slots as the fullest animation needs.</summary>
    void MakeRoomForSprites(JsonObject json, List<Bone> joints, List<Slot> places)
    {
        foreach ((string name, JsonNode? motion) in Entries(json["motions"])) motions[name] = motion!.AsObject();
        foreach (JsonNode? name in Items(json["pictures"]))
        {
            SkeletonArt sheet = Art((string)name!);
            foreach ((string shape, _, string drawing) in sheet.Parts) shapes[shape] = (sheet, drawing);
        }
        (firstFreeBone, firstFreeSlot) = (joints.Count, places.Count);
        int crowd = scripts.Values.Select(a => Flights(a).Count()).DefaultIfEmpty().Max();
        for (int i = 0; i < crowd; i++)
        {
            places.Add(new($"sprite {i}", joints.Count, -1, false));
            joints.Add(new($"sprite {i}", -1, -1, 0, 0));
        }
    }

    /// <summary>Reads an animation's flights. If it has a length, pictures that fly on beyond its end are there again from the beginning: such loops have no seam.</summary>
    IEnumerable<SpriteFlight> Flights(JsonNode animation)
    {
        float end = Number(animation["length"], float.MaxValue);
        string dye = (string?)animation["dye"] is { } colors ? " " + colors : "";
        foreach (JsonNode? line in Items(animation["sprites"]))
            foreach (SpriteFlight read in SpriteFlight.Read((string)line!, motions.ContainsKey))
            {
                SpriteFlight flight = read with { Key = read.Key + dye, Length = read.Length > 0 ? read.Length : Number(motions[read.Motion]["for"], 0.4f) };
                for (float start = flight.Start; start + flight.Length > 0; start -= end) yield return flight with { Start = start };
            }
    }

    /// <summary>Adds a flight to an animation and returns when it ends.</summary>
    float AddFlight(int number, SpriteFlight flight, float pace, List<MoveTrack> moves, List<SlotTrack> changes)
    {
        JsonObject motion = motions[flight.Motion];
        float start = flight.Start * pace, length = flight.Length * pace;
        string ease = (string?)motion["ease"] ?? "out";
        (float sin, float cos) = MathF.SinCos(flight.Turn * (MathF.PI / 180));
        float reach = flight.Size * flight.Reach, width = flight.Size * flight.Width, ahead = flight.Width < 0 ? -1 : 1;

        Move([0], _ => [flight.Turn, flight.X, flight.Y, 0, 0]);
        Move(Channel("x"), v => [0, v * ahead * cos * reach, v * ahead * sin * reach, 0, 0]);
        Move(Channel("y"), v => [0, -v * sin * reach, v * cos * reach, 0, 0]);
        Move(Channel("fall"), v => [0, 0, v * reach, 0, 0]);
        Move(Channel("turn"), v => [v * ahead, 0, 0, 0, 0]);
        Move(Channel("wide") ?? Channel("size") ?? [1], v => [0, 0, 0, v * width - 1, 0]);
        Move(Channel("high") ?? Channel("size") ?? [1], v => [0, 0, 0, 0, v * flight.Size - 1]);

        int slot = firstFreeSlot + number;
        flying.Set(slot, flight.Key, Picture(flight.Key));
        flown.Add((slot, flight.Key));
        float[] alpha = Channel("alpha") ?? [1, 1];
        changes.Add(new(slot,
        [
            new(Math.Min(0, start), null, Color.White),
            .. alpha.Select((a, i) => new SlotKey(start + length * i / (alpha.Length - 1), flight.Key, Color.White.WithAlpha(a))),
            new(start + length, null, Color.White),
        ]));
        return start + length;

        // Values that are evenly spread over the flight.
        float[]? Channel(string name) => motion[name] is JsonArray list ? [.. list.Select(v => Number(v))] : null;

        void Move(float[]? values, Func<float, float[]> pose)
        {
            if (values is null) return;
            float[] times = [.. values.Select((_, i) => start + length * i / Math.Max(1, values.Length - 1))];
            string?[] eases = [.. values.Select(_ => values.Length == 2 ? ease : null)];
            if (MotionCurves.Build(times, [.. values.Select(v => new Dictionary<int, float[]> { [firstFreeBone + number] = pose(v) })], eases, false) is { } track)
                moves.Add(track);
        }
    }

    /// <summary>A skin of the same pictures in other colours.</summary>
    Skin Dyed(string name, string palette)
    {
        var skin = new Skin(name);
        foreach ((int slot, string key) in flown) skin.Set(slot, key, Picture($"{key} {palette}"));
        return skin;
    }

    /// <summary>A shape in its colours, drawn once for all that show it.</summary>
    Attachment Picture(string key)
    {
        if (pictures.TryGetValue(key, out Attachment? known)) return known;
        string[] words = key.Split(' ');
        if (!shapes.TryGetValue(words[0], out (SkeletonArt Sheet, string Drawing) shape)) throw new FormatException($"{folder} lacks the shape {words[0]}");
        return pictures[key] = palettes.Part(shape.Sheet, shape.Drawing, words, key, 0, 0);
    }
}
