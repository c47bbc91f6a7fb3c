using Kessar.Server.World;

namespace Kessar.Server;

/// <summary>A fight that can be watched. Find returns the place to watch it from, or null once it is over.</summary>
sealed record Match(string First, string Second, Func<(Room Room, Place At)?> Find);
