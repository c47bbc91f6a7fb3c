/*
 * Builds a skeleton template in memory: Make writes the JSON description, hands it to the loader
 * through a callback that stands for the file system, and returns a template that creates a new
 * doll under a given parent.
 */
using System.Globalization;
using System.Text;
using Kessar.Engine;

namespace Kessar.Tests;

/// <summary>Skeletons that know just these animations, half a second each, and just these skins, a square each.</summary>
static class Doll
{
    const string Square = """<svg xmlns="http://www.w3.org/2000/svg" viewBox="-20 -20 40 40"><g class="SLOT"><path d="M-10 -10H10V10H-10Z" fill="#FF0000"/></g></svg>""";

    public static Template Make(string animations, params IEnumerable<string> skins)
    {
        // Kept as an array because the position links three things: skin number 2 uses slot s2 and
        // picture 2.
        string[] names = [.. skins];
        string json = $$"""
            {
              "bones": { "body": ["", 0, 0], "BODY_ALL": ["body", 10, -40] },
              "slots": [ {{List(names.Select((_, i) => $$"""{ "name": "s{{i}}", "bone": "body" }"""))}} ],
              "skins": { {{List(names.Select((name, i) => $"\"{name}\": \"{i}\""))}} },
              "poses": { "rest": {} },
              "animations": { {{List(animations.Split(' ').Select(name => $$"""
                "{{name}}": { "keys": [ [0, "rest"], [0.5, "rest"] ] }
                """))}} }
            }
            """;
        // Cutting five characters in front and four behind turns "doll/3.svg" into 3, hence slot
        // s3. Other paths yield null.
        SkeletonData data = SkeletonLoader.Load("doll", path => path == "doll.skel.json" ? Encoding.UTF8.GetBytes(json)
            : path.EndsWith(".svg") ? Encoding.UTF8.GetBytes(Square.Replace("SLOT", "s" + int.Parse(path[5..^4], CultureInfo.InvariantCulture))) : null);
        return new(parent => data.Create(parent, "doll"));
    }

    static string List(IEnumerable<string> entries) => string.Join(", ", entries);
}
