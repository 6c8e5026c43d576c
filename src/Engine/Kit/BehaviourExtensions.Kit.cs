namespace Engine;

public static partial class BehaviourExtensions
{
    /// <summary>The delay is in game time, so it stops while the game is paused.</summary>
    public static Routine? PerformActionAfterDelay(this Component behaviour, Action action, float delay) => behaviour.After(Wait.Seconds(delay), action);

    /// <summary>The delay continues while the game is paused.</summary>
    public static Routine? PerformActionAfterRealtimeDelay(this Component behaviour, Action action, float delay) =>
        behaviour.After(Wait.RealSeconds(delay), action);

    /// <summary>Runs when the picture of this frame was drawn.</summary>
    public static Routine? PerformActionAtEndOfFrame(this Component behaviour, Action action) => behaviour.After(Wait.EndOfFrame, action);

    public static Routine? PerformActionNextFrame(this Component behaviour, Action action) => behaviour.After(Wait.NextFrame, action);
}
