namespace PexloGames;

/// <summary>Waits until another component calls it.</summary>
public class WaitForEventStep : EventStep
{
    [ByName]
    public void EventOccurred()
    {
        if (IsWaiting && CountAction()) Finish();
    }
}
