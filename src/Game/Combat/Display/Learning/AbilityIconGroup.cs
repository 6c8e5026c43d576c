/*
 * Pages through a list of abilities, one at a time. Setup replaces the list and the two arrow
 * handlers step the index, and they all end in Show, which limits the index and redraws.
 */
using System.Globalization;

namespace PexloGames;

/// <summary>A row of ability icons.</summary>
public sealed class AbilityIconGroup : Component
{
    public Label abilityLevelLabel = null!, abilityTitle = null!;
    public Sprite abilityIcon = null!;
    public SceneObject prevArrow = null!, nextArrow = null!;

    readonly List<AbilityBase> abilities = [];
    int previewIndex;

    public void Setup(IEnumerable<AbilityBase> shown)
    {
        abilities.Clear();
        abilities.AddRange(shown);
        // Keeps the former position where it can: after index 4, a list of 3 abilities shows index
        // 2.
        Show(previewIndex);
    }

    [ByName] public void IncrementPreviewIndex() => Show(previewIndex + 1);
    [ByName] public void DecrementPreviewIndex() => Show(previewIndex - 1);

    void Show(int index)
    {
        Object.ActiveSelf = abilities.Count > 0;
        // Math.Clamp would throw for an empty list, as its upper bound would be -1.
        if (abilities.Count == 0) return;

        previewIndex = Math.Clamp(index, 0, abilities.Count - 1);
        var ability = abilities[previewIndex];
        abilityTitle.text = Terms.Say(ability.Name);
        abilityIcon.sprite = ability.SpriteName;
        abilityLevelLabel.text = ability.Level.ToString(CultureInfo.InvariantCulture);
        prevArrow.ActiveSelf = previewIndex > 0;
        nextArrow.ActiveSelf = previewIndex < abilities.Count - 1;
    }
}
