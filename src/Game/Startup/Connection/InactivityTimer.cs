namespace PexloGames;

/// <summary>Notices that the player has gone away, and that he is back.</summary>
public sealed class InactivityTimer : Component
{
    public float inactiveTimeNotificationSeconds = 200;

    /// <summary>Counted in frames, so that no rounding adds up.</summary>
    int framesWithoutInput;
    bool timerActive, isInactive;

    /// <summary>Raised once, and again only after the next input.</summary>
    public event Action? PlayerInactive;
    public event Action? PlayerActive;

    public void StartTimer(bool fromBeginning)
    {
        if (fromBeginning) framesWithoutInput = 0;
        timerActive = true;
    }

    public void StopTimer()
    {
        timerActive = false;
        framesWithoutInput = 0;
    }

    public void SetInactiveNotificationTime(float notificationTime) => inactiveTimeNotificationSeconds = notificationTime;

    protected override void Tick()
    {
        if (!timerActive) return;

        if (Input.Touches.Count > 0 || Input.PointerWentDown || Input.AnyKeyIsHeld) ComeBack();
        else if (!Net.OfflineMode) Wait();
    }

    /// <summary>Coming back to the window counts as input, even while the timer stands.</summary>
    protected override void OnFocused(bool hasFocus)
    {
        if (hasFocus) ComeBack();
    }

    /// <summary>Nobody keeps a place from others offline, so that time does not count.</summary>
    void Wait()
    {
        framesWithoutInput++;
        if (framesWithoutInput <= inactiveTimeNotificationSeconds * Time.FramesPerSecond || isInactive) return;

        PlayerInactive?.Invoke();
        isInactive = true;
    }

    void ComeBack()
    {
        if (isInactive) PlayerActive?.Invoke();
        isInactive = false;
        framesWithoutInput = 0;
    }
}
