/*
 * Replaces the threshold in inactiveTimeNotificationSeconds, in seconds, with the value as given.
 */
namespace PexloGames;

public partial class InactivityTimer
{
    public void SetInactiveNotificationTime(float notificationTime) => inactiveTimeNotificationSeconds = notificationTime;
}
