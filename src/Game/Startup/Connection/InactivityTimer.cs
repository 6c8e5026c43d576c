namespace PexloGames;

/// <summary>Raises events when the player has given no input for a while, and on his next input.</summary>
public sealed partial class InactivityTimer : Component
{
    public float inactiveTimeNotificationSeconds = 200;

    /// <summary>Counted in frames, so that rounding errors do not add up.</summary>
    int framesWithoutInput;
    bool timerActive;

    /// <summary>True from the moment at which he counts as away until his next input.</summary>
    public bool isInactive { get; private set; }

    /// <summary>Raised once for each absence.</summary>
    public Signal PlayerInactive { get; } = new();
    public Signal PlayerActive { get; } = new();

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

    protected override void Tick()
    {
        if (!timerActive) return;

        if (Input.Touches.Count > 0 || Input.PointerWentDown || Input.AnyKeyIsHeld) ComeBack();
        else if (!Net.OfflineMode) Wait();
    }

    /// <summary>Focusing the window counts as input, even while the timer is stopped.</summary>
    protected override void OnFocused(bool hasFocus)
    {
        if (hasFocus) ComeBack();
    }

    /// <summary>Counts a frame without input. Offline nobody waits for the player's place, so this is not called.</summary>
    void Wait()
    {
        framesWithoutInput++;
        if (framesWithoutInput <= inactiveTimeNotificationSeconds * Time.FramesPerSecond || isInactive) return;

        PlayerInactive.Raise();
        isInactive = true;
    }

    void ComeBack()
    {
        if (isInactive) PlayerActive.Raise();
        isInactive = false;
        framesWithoutInput = 0;
    }
}
