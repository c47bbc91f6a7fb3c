namespace Kessar;

/// <summary>Receives the events of a connection: messages on the main thread, the rest on the connection's threads.</summary>
public interface IMessageHandler
{
    void onMessage(Message message);
    void onConnectionFail();
    void onDisconnected();
    void onConnectOK();
    void update();
}
