namespace PexloGames;

/// <summary>Leads to a page of the makers, and is missing until there is one.</summary>
public sealed class NeedsMakersPages : Component
{
    protected override void OnCreated()
    {
        if (MakersPages.AreOnline) return;

        (Object.Get<ShowUICheck>() ?? Object.Add<ShowUICheck>()).keepDisabled = true;
        Object.ActiveSelf = false;
    }
}
