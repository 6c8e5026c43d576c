namespace PexloGames;

/// <summary>
/// A component beside a <see cref="NetView"/> whose state others see. The owner's game asks it to write several times a second,
/// also when nobody is there to read; everybody else's game hands over what was written, whole and in order.
/// </summary>
public interface IObserved : IComponent
{
    /// <summary>The bytes are taken before the next call, so they may lie in a buffer that is used again.</summary>
    ReadOnlySpan<byte> WriteState();

    /// <param name="sentAt">In <see cref="Net.ServiceTime"/>.</param>
    void ReadState(ReadOnlySpan<byte> state, double sentAt);
}
