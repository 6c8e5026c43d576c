namespace PexloGames;

// What daily objectives need in addition, because the game generates them: a name and a way to save them.
partial class QuestObjective
{
    /// <summary>The text if content gives the objective no name.</summary>
    protected virtual string UsualName => "Go to destination";

    public void SetName() => AssetName = UsualName;

    protected override void OnLoaded()
    {
        if (AssetName == "") SetName();
    }
}
