namespace Kessar;

/// Hears of the connection. Messages come on the main thread, the rest on threads of the connection.
public interface IMessageHandler
{
    void onMessage(Message message);
    void onConnectionFail();
    void onDisconnected();
    void onConnectOK();
    void update();
}
