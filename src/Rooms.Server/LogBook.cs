namespace Rooms.Server;

/// <summary>Writes lines at a limited average rate, so that nobody can fill the disk. It can be used by several threads.</summary>
/// <param name="clock">Seconds from any beginning.</param>
sealed class LogBook(Action<string> write, Func<double> clock, double bytesPerSecond)
{
    const int secondsAtOnce = 600, secondsOfSilence = 60;

    readonly Lock turn = new();
    double allowance = bytesPerSecond * secondsAtOnce, at = clock();
    int leftOut;

    public void Write(string line)
    {
        lock (turn)
        {
            double now = clock();
            allowance = Math.Min(allowance + (now - at) * bytesPerSecond, bytesPerSecond * secondsAtOnce);
            at = now;
            if (allowance < (leftOut > 0 ? bytesPerSecond * secondsOfSilence : line.Length))
            {
                leftOut++;
                return;
            }
            if (leftOut > 0) write($"{leftOut} lines were left out");
            leftOut = 0;
            allowance -= line.Length;
            write(line);
        }
    }
}
