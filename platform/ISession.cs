namespace Kessar;

public interface ISession
{
    bool isConnected();
    void setHandler(IMessageHandler messageHandler);
    void connect(string host, int port);

    /// <summary>Queues the message, connected or not; it goes out as soon as the connection is up.</summary>
    void sendMessage(Message message);
    void close();
}
