/*
 * Maps requests of group -29 to Login, Registration and Store.
 */
namespace Kessar.Server;

static class LoginRequests
{
    /// <summary>
    /// Maintenance, MoveToAddress and ClearRecords have no entry here, so this table gives them no
    /// handler.
    /// </summary>
    public static readonly RequestTable Table = new()
    {
        { LoginCommand.ClientInfo, Login.Introduce },
        { LoginCommand.Login, Login.LogIn },
        { LoginCommand.OpenRegistration, Registration.Open },
        { LoginCommand.Register, Registration.Register },
        { LoginCommand.Verify, Registration.Verify },
        { LoginCommand.ListPacks, Store.ListPacks },
        { LoginCommand.SendReceipt, Store.TakeReceipt },
    };
}
