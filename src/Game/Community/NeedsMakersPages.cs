namespace PexloGames;

/// <summary>Hides a button as long as the game has no pages on the web.</summary>
public sealed class NeedsMakersPages : Component
{
    protected override void OnCreated()
    {
        if (MakersPages.AreOnline) return;

        (Object.Get<ShowUICheck>() ?? Object.Add<ShowUICheck>()).keepDisabled = true;
        Object.ActiveSelf = false;
    }
}
