namespace PexloGames;

/// <summary>A card with an outfit, a hairstyle or another option, shown on a small model.</summary>
public sealed class CharacterAccessoryPanel : Component
{
    public Label? nameLabel;
    public Button button = null!;
    public SceneObject? LockSprite;
    public SceneObject ModelPivot = null!;

    /// <summary>Shown while the option is worn, and while it is not.</summary>
    public SceneObject? equippedWidget, unequippedWidget;
    public Sprite? ButtonSprite;
    public Colour equippedColor = Colour.White, unequippedColor = Colour.White;
    public Label? equippedLabel;

    /// <summary>Shown on the card that stands for no option.</summary>
    public SceneObject? noneSprite;

    public SceneObject modelPivot => ModelPivot;

    public void ToggleNoneSprite(bool on) => Show(noneSprite, on);
    public void SetLocked(bool locked) => Show(LockSprite, locked);

    public void SetNameLabel(string name)
    {
        if (nameLabel.Alive() is { } label) DynamicLocalizedUILabel.On(label).SetTextFromTerm(name);
    }

    public void SetNameLabelStripString(string name, string stringToRemove) => SetNameLabel(name.Replace(stringToRemove, "").Trim());

    public void AddOnClick(Action callback) => button.Clicks.Add(callback);

    public void SetEquipped(bool equipped)
    {
        Show(equippedWidget, equipped);
        Show(unequippedWidget, !equipped);
        Show(equippedLabel.Alive()?.Object, equipped);
        ButtonSprite.Alive()?.color = equipped ? equippedColor : unequippedColor;
    }

    static void Show(SceneObject? part, bool on) => part.Alive()?.ActiveSelf = on;
}
