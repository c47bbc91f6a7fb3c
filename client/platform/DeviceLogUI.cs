namespace Kessar;

/// The log is a file here, and is not shown on the screen.
public class DeviceLogUI : Engine.Behaviour;
