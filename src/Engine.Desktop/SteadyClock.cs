namespace Engine.Desktop;

/// <summary>The time (UTC) at the start plus the time since then. It includes sleep, but ignores changes of the machine's clock.</summary>
sealed class SteadyClock
{
#pragma warning disable RS0030 // the source of the game's time
    readonly DateTime beginning = DateTime.UtcNow;
#pragma warning restore RS0030
    readonly TimeSpan begunAt = Machine.Now.SinceBoot;

    public DateTime Now => beginning + (Machine.Now.SinceBoot - begunAt);
}
