namespace PexloGames;

/// <summary>The card of an area on the travel page.</summary>
public sealed class AreaCard : Component
{
    public Button button = null!;
    public ChangeSceneGate gate = null!;
    public Sprite land = null!;
    public Label nameLabel = null!, requiredRankLabel = null!;

    /// <summary>A lock for an area that is not open yet, and a mark for the one to which a quest leads.</summary>
    public SceneObject lockedSprite = null!, seal = null!;

    /// <summary>Says that the story may open the area earlier.</summary>
    public SceneObject sooner = null!;

    public AreaData Area { get; private set; } = null!;

    internal void Show(AreaData area)
    {
        Area = area;
        Object.Name = area.areaKey.ToString();
        gate.scenesToLoad = [area.scene];
        land.sprite = area.picture;
        DynamicLocalizedUILabel.On(nameLabel).SetTextFromTerm(area.scene.SceneName);
    }

    /// <summary>Marks the area to which a quest leads, and lets the key choose it. Otherwise only the card below the pointer would have a golden edge.</summary>
    internal void Mark(bool isWanted)
    {
        seal.ActiveSelf = isWanted;
        button.Object.Get<Sprite>()?.sprite = isWanted ? "place chosen" : "place";
        button.Object.Get<ButtonKey>()?.Enabled = isWanted;
    }

    /// <summary>Updates the card, and hides it if the player is in this area.</summary>
    internal void Refresh(bool isPVP)
    {
        Object.ActiveSelf = Scenes.Active.Path != Area.scene.ScenePath;
        lockedSprite.ActiveSelf = !Area.IsOpen(isPVP);
        requiredRankLabel.text = Terms.Say("NEEDS LVL {RANK}", ("RANK", $"{Area.RequiredRank(isPVP)}"));
        sooner.ActiveSelf = Area.OpensWithinRank(isPVP);
    }
}
