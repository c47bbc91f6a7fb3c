/*
 * Shows a fixed list of gold packs, and answers both the choice of a pack and a receipt with the
 * notice that nothing is for sale, without crediting any gold.
 */
namespace Kessar.Server;

/// <summary>The shop for real money, where nothing can be bought.</summary>
static class Store
{
    /// <summary>
    /// Prices are text for display only; nothing here calculates with them.
    /// </summary>
    static readonly (int Gold, string Price, string Product)[] packs =
        [(100, "0.99", "practice.gold.100"), (550, "4.99", "practice.gold.550"), (1200, "9.99", "practice.gold.1200"), (2500, "19.99", "practice.gold.2500")];

    public static void ListPacks(Client client) =>
        client.Send(LoginCommand.ListPacks, w => w.List(packs, (_, pack) => w.Int(pack.Gold).Text(pack.Price).Text(pack.Product)));

    public static void ChoosePack(Client client)
    {
        client.Send(ServiceCommand.ChoosePack, w => w.Byte(0).Byte(-1));
        client.Tell(Notices.NothingForSale);
    }

    public static void TakeReceipt(Client client) => client.Tell(Notices.NothingForSale);
}
