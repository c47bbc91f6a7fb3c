namespace Kessar.Server;

/// <summary>A state that waits for its owner's next visit, with the seconds that it has left.</summary>
readonly record struct KeptState(int Effect, double Seconds, int Value);
