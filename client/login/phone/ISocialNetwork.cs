namespace Kessar;

/// <summary>Is only told that the game was opened.</summary>
public interface ISocialNetwork
{
    bool isInitialized { get; }
    void init(Action done);
    void activateApp();
}
