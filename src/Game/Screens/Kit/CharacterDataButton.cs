/*
 * Holds one kind of dinosaur and hands it to OnButtonClicked at a click, which does nothing
 * without a kind or a listener. Setting the CharacterData property also changes the portrait;
 * writing to the field does not.
 */
namespace PexloGames;

/// <summary>A button for one kind of dinosaur.</summary>
public sealed class CharacterDataButton : Component
{
    public Sprite? iconSprite;
    public CharacterData? characterData;
    public Button button = null!;

    public Action<CharacterData>? OnButtonClicked { get; set; }
    public Button Button => button;

    public CharacterData? CharacterData
    {
        get => characterData;
        set
        {
            characterData = value;
            if (value is not null && iconSprite.Alive() is { } icon) icon.sprite = value.GetPortraitSprite(1);
        }
    }

    protected override void OnCreated() => button.Clicks.Add(() =>
    {
        if (characterData is not null) OnButtonClicked?.Invoke(characterData);
    });
}
