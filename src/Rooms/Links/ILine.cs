namespace Rooms;

/// <summary>A way to the room service.</summary>
public interface ILine;

/// <summary>The way through the network.</summary>
public sealed class UdpLine(string address, int port) : ILine
{
    public string Address => address;
    public int Port => port;
}

/// <summary>The way to a service in the same process.</summary>
public sealed class MemoryLine(Func<double> clock) : ILine
{
    /// <summary>While true nothing gets through, as if somebody had pulled the plug.</summary>
    public bool IsPulled { get; set; }

    public double Now => clock();
}
