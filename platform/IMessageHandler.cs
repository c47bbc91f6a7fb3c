namespace Kessar;

/// <summary>Hears of the connection. Messages come on the main thread, the rest on threads of the connection.</summary>
public interface IMessageHandler
{
    void onMessage(Message message);
    void onConnectionFail();
    void onDisconnected();
    void onConnectOK();
    void update();
}
