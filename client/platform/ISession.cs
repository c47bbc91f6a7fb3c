namespace Kessar;

public interface ISession
{
    bool isConnected();
    void setHandler(IMessageHandler messageHandler);
    void connect(string host, int port);

    /// Queues the message, connected or not; it goes out as soon as the connection is up.
    void sendMessage(Message message);
    void close();
}
