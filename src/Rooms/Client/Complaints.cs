namespace Rooms;

/// <summary>Keeps the log readable: whoever sends nonsense is mentioned once a second.</summary>
public sealed class Complaints(Func<double> clock)
{
    readonly Dictionary<int, double> toldAt = [];

    public bool MayTell(int sender)
    {
        double now = clock();
        if (toldAt.TryGetValue(sender, out double at) && now < at + 1) return false;

        toldAt[sender] = now;
        return true;
    }
}
