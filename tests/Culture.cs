using System.Globalization;
using System.Runtime.CompilerServices;

namespace Kessar.Tests;

/// <summary>Sets the culture as the game and the server do at their start: numbers and dates are alike on every machine.</summary>
static class Culture
{
    [ModuleInitializer]
    internal static void Settle() => CultureInfo.CurrentCulture = CultureInfo.DefaultThreadCurrentCulture = CultureInfo.InvariantCulture;
}
