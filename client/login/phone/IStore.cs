namespace Kessar;

/// <summary>The shop of the phone's system. It reports an unconfirmed payment again after the next start.</summary>
public interface IStore
{
    void initialize(string[] products, IStoreListener listener);
}

/// <summary>Given to the listener when the shop is open.</summary>
public interface IStoreController
{
    void buy(string product);
    void confirm(string product);
}

public interface IStoreListener
{
    void OnInitialized(IStoreController controller);
    void OnInitializeFailed(string reason);

    /// <summary>The player has paid. The purchase stays pending until the listener confirms it.</summary>
    void ProcessPurchase(string product, string receipt);
    void OnPurchaseFailed(string product, string reason);
}
