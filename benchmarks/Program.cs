/*
 * Runs the benchmarks named in the arguments, or all without arguments, and prints each figure as
 * it is measured. The exit code is 0 if every limit is kept, 1 if one is missed and 2 for an
 * unknown name.
 */
using System.Globalization;
using Kessar;
using Kessar.Benchmarks;
using Kessar.Engine;
using Kessar.Engine.Desktop;

CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
// Must precede the check of names, which would reject a child's arguments.
if (StartBenchmark.IsChild(args) || ResidentBenchmark.IsChild(args) || WindowBenchmark.IsChild(args) || BotBenchmark.IsChild(args)) return 0;

Heaps.KeepSmall();
Resources.DrawsAhead = true;
GameLoop.Failed += Out.printError;
(string Name, Func<IEnumerable<Figure>> Run)[] benchmarks =
[
    ("start", StartBenchmark.Run),
    ("protocol", ProtocolBenchmark.Run),
    ("paths", PathBenchmark.Run),
    ("resident", ResidentBenchmark.Run),
    ("window", WindowBenchmark.Run),
    ("rounds", RoundsBenchmark.Run),
    ("scene", SceneBenchmark.Run),
    ("game", GameBenchmark.Run),
    ("fight", FightBenchmark.Run),
    ("bag", BagBenchmark.Run),
    ("bots", BotBenchmark.Run),
    ("traffic", TrafficBenchmark.Run),
    ("line", LineBenchmark.Run),
];
if (args.Except(benchmarks.Select(b => b.Name)).Any())
{
    Console.Error.WriteLine("The benchmarks are: " + string.Join(", ", benchmarks.Select(b => b.Name)));
    return 2;
}

int missed = 0;
// Evaluated lazily and in the order of the table, whatever the order of the arguments.
foreach (Figure figure in benchmarks.Where(b => args.Length == 0 || args.Contains(b.Name)).SelectMany(b => b.Run()))
{
    Console.WriteLine(figure);
    if (figure.IsMissed) missed++;
}
return missed == 0 ? 0 : 1;
