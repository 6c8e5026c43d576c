namespace Engine.Desktop;

/// <summary>Informs the game when the machine is low on memory, and again only after there was enough in between.</summary>
sealed class MemoryWatch
{
    const double secondsBetweenLooks = 5;

    double nextLook;
    bool isLow;

    public void Look()
    {
        if (Time.RealSinceStart < nextLook) return;

        nextLook = Time.RealSinceStart + secondsBetweenLooks;
        var memory = GC.GetGCMemoryInfo();
        bool wasLow = isLow;
        isLow = memory.MemoryLoadBytes > 0 && memory.MemoryLoadBytes >= memory.HighMemoryLoadThresholdBytes;
        if (isLow && !wasLow) App.TellMemoryIsLow();
    }
}
