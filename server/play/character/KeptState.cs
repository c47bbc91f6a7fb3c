namespace Kessar.Server;

/// A state that waits for its owner's next visit, with the seconds that it has left.
readonly record struct KeptState(int Effect, double Seconds, int Value);
