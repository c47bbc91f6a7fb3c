namespace Kessar;

/// The desktop gets no push notifications.
public class PushNotification : Engine.Behaviour;
