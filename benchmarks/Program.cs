using Kessar.Benchmarks;
using Kessar.Engine;

// Prints what the game costs beside the plainest program that does the same, and fails when it is more than half as much again.
if (args is [StartBenchmark.Empty or StartBenchmark.Game])
{
    StartBenchmark.Show(args[0]);
    return 0;
}

GameLoop.Failed += Console.Error.WriteLine;
bool isGood = true;
(double game, double plain, int quads) = SceneBenchmark.Compare();
Print($"busy scene, {quads} quads", "ms a frame", game, plain);
(game, plain) = ProtocolBenchmark.Run();
Print("protocol message", "us", game, plain);
(game, plain) = StartBenchmark.Run();
Print("first picture", "ms", game, plain);
return isGood ? 0 : 1;

void Print(string what, string unit, double game, double plain)
{
    Console.WriteLine(FormattableString.Invariant($"{what}: {game:0.00} {unit}, plainly {plain:0.00}, ratio {game / plain:0.00}"));
    isGood &= game / plain <= 1.5;
}
