using System.Globalization;

namespace PexloGames;

/// <summary>An ability in the window, with its icon, its level and the dinosaur's level for the next point.</summary>
public sealed class UIAbilityThumb : Component
{
    public Label Title = null!, Level = null!, lockLevelLabel = null!, LockLevel = null!;
    public Sprite Icon = null!, frameSprite = null!;
    public SceneObject LockParent = null!;
    public string selectedFrameSpriteName = "", unselectedFrameSpriteName = "";

    UIAbilityWindow window = null!;

    public AbilityBase Ability { get; private set; } = null!;

    public void Set(UIAbilityWindow window, AbilityBase ability)
    {
        this.window = window;
        Ability = ability;
        (Title.text, Icon.sprite) = (Terms.Say(ability.Name), ability.SpriteName);
    }

    /// <param name="growsFrom">The level that it waits for, if it can still grow and may not yet.</param>
    public void Show(int? growsFrom, Colour colour, bool isSelected)
    {
        Level.text = Ability.Level.ToString(CultureInfo.InvariantCulture);
        LockParent.ActiveSelf = growsFrom is not null;
        Icon.Colour = growsFrom is not null && Ability.Level == 0 ? Colour.White.WithAlpha(0.45f) : Colour.White;
        frameSprite.sprite = isSelected ? selectedFrameSpriteName : unselectedFrameSpriteName;
        frameSprite.Colour = colour;

        int needed = Ability.RequiredUnitLevelToIncrease();
        LockLevel.text = needed > DifficultyCurves.MAX_DINO_LEVEL ? "-" : needed.ToString(CultureInfo.InvariantCulture);
        string when = Ability.Level > 0 ? "Next Upgrade LVL {0}" : "From level {0} on";
        lockLevelLabel.text = growsFrom is { } level ? string.Format(CultureInfo.InvariantCulture, Terms.Say(when), level) : "";
    }

    [ByName] public void OnClick() => window.OnSelectAbility(Ability);
}
