namespace Rooms;

/// <summary>Limits messages in the log about invalid data to one per second and player.</summary>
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
