namespace Kessar;

/// <summary>The log is a file here, and is not shown on the screen.</summary>
public class DeviceLogUI : Engine.Behaviour;
