namespace Kessar;

/// <summary>The desktop gets no push notifications.</summary>
public class PushNotification : Engine.Behaviour;
