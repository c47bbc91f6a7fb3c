namespace Kessar;

public class DeviceLogUI : Engine.Behaviour;
