namespace Kessar;

/// <summary>One of the servers that run the same world.</summary>
public class ChannelServerInfo
{
    public sbyte ID;

    /// <summary>How full it is, from 0 to 2.</summary>
    public sbyte status;
    public string name, IP;
    public int port;
}
