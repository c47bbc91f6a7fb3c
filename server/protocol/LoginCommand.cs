/*
 * Numbers the sub-commands for greeting, login and registration, which Command pairs with group
 * -29; LoginRequests maps some of them to handlers.
 */
namespace Kessar.Server;

/// <summary>Group -29: greeting, login and registration.</summary>
enum LoginCommand : sbyte
{
    Login = -127,
    Maintenance = -126,
    ClientInfo = -125,
    MoveToAddress = -124,
    Register = -123,
    Verify = -122,
    ListPacks = -121,
    OpenRegistration = 0,
    SendReceipt = 1,
    ClearRecords = 2,
}
