namespace Kessar;

/// <summary>The shop of the phone's system. A payment that was not confirmed is told again after the next start.</summary>
public interface IStore
{
    void initialize(string[] products, IStoreListener listener);
}

/// <summary>What the shop hands over when it is open.</summary>
public interface IStoreController
{
    void buy(string product);
    void confirm(string product);
}

public interface IStoreListener
{
    void OnInitialized(IStoreController controller);
    void OnInitializeFailed(string reason);

    /// <summary>Paid for. The purchase stays pending until the listener confirms it.</summary>
    void ProcessPurchase(string product, string receipt);
    void OnPurchaseFailed(string product, string reason);
}
