namespace Kessar;

/// <summary>Only hears that the game was opened.</summary>
public interface ISocialNetwork
{
    bool isInitialized { get; }
    void init(Action done);
    void activateApp();
}
