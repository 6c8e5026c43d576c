namespace PexloGames;

/// <summary>
/// A component whose state is streamed to other players through the <see cref="NetView"/> beside it. In the owner's game <see
/// cref="WriteState"/> is called several times a second, even if nobody listens. All other games get each state whole and in order.
/// </summary>
public interface IObserved : IComponent
{
    /// <summary>The result is copied before the next call, so the same buffer can be used again.</summary>
    ReadOnlySpan<byte> WriteState();

    /// <param name="sentAt">In <see cref="Net.ServiceTime"/>.</param>
    void ReadState(ReadOnlySpan<byte> state, double sentAt);
}
