namespace Kessar;

/// One of the servers on which the same world runs.
public class ChannelServerInfo
{
    public sbyte ID;

    /// How full it is, from 0 to 2.
    public sbyte status;
    public string name, IP;
    public int port;
}
