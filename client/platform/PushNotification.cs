namespace Kessar;

public class PushNotification : Engine.Behaviour;
