namespace PexloGames;

/// <summary>Waits until somebody tells it that the thing has happened.</summary>
public sealed class WaitForEventStep : EventStep
{
    [ByName]
    public void EventOccurred()
    {
        if (IsWaiting && CountAction()) Finish();
    }
}
