namespace PexloGames;

/// <summary>The page on which players choose a match, a place and a dinosaur for it.</summary>
[Unfinished("there is nothing to choose")]
public sealed class MultiplayerUI : Component
{
    static readonly PerGame<MultiplayerUI?> instance = new(() => null);

    public static MultiplayerUI? Instance => instance.Value.Alive();

    public void DinoSelected(DinoCard card) { }

    protected override void OnCreated() => instance.Value = this;
}
