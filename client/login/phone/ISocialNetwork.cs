namespace Kessar;

/// Only hears that the game was opened.
public interface ISocialNetwork
{
    bool isInitialized { get; }
    void init(Action done);
    void activateApp();
}
