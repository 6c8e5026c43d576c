namespace PexloGames;

/// <summary>Marks the bag while finished research waits to be collected, and tells the player once.</summary>
public sealed class FinishedResearchNotice : Component
{
    const string toldKey = "ToldOfResearch";

    public SceneObject badge = null!;

    protected override void Tick()
    {
        if (CraftingData.Instance?.Research is not { } research) return;

        int ready = NetworkRoomInfo.IsStoryRoom ? research.ReadyResearchID() : -1; // in matches the bag opens another page
        badge.ActiveSelf = ready >= 0;
        if (ready < 0 || !PlayerScreen.IsPlayerFree || Preferences.Plain.GetInt(toldKey, -1) == ready) return;

        Preferences.Plain.SetInt(toldKey, ready);
        Tell.News(Terms.Say("Research finished: {RESEARCH}. Look in your bag",
            ("RESEARCH", Terms.Say(research.GetRecipe(ready)!.AssetName))), static () => !PlayerScreen.IsShowingView(ViewNames.Crafting));
    }
}
