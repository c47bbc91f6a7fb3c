using System.Globalization;
using System.Runtime.CompilerServices;

namespace Kessar.Tests;

/// <summary>Numbers and dates are written alike on every machine: the game and the server see to that at their start, and so do their tests.</summary>
static class Culture
{
    [ModuleInitializer]
    internal static void Settle() => CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
}
