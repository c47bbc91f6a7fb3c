namespace Kessar.Server;

/// <summary>An effect that is saved until the next login, with its remaining seconds.</summary>
readonly record struct KeptState(int Effect, double Seconds, int Value);
