/*
 * Set fills a row from a PlayerDino and decides whether it can be clicked. The thumbnail carries
 * the portrait and the marks for the state, the labels carry name, level and evolution.
 */
namespace PexloGames;

/// <summary>A dinosaur in the list of those that the player can evolve.</summary>
public sealed class EvolveListDinoItem : Component
{
    public enum States { Disabled, Enabled, Highlighted }

    public Button button = null!;
    public CharacterThumbnailUI thumbnailUI = null!;
    public Label nameLabel = null!, levelLabel = null!, evoLabel = null!;

    public void Set(PlayerDino character, bool isSelected, States state, Action selectCallback)
    {
        // A number cast to States that is none of its values throws here, before anything in the
        // row has changed.
        if (!Enum.IsDefined(state)) throw new ArgumentOutOfRangeException(nameof(state));

        var kind = character.characterData;
        thumbnailUI.Set(character, character.CurrentEvolutionLevel);
        thumbnailUI.SetSelected(isSelected);
        thumbnailUI.SetGrayscale(state == States.Disabled);
        thumbnailUI.ToggleAlert(state == States.Highlighted);
        nameLabel.text = kind.Name != "" ? kind.Name : kind.species.ToString();
        levelLabel.text = $"lvl {character.Level}";
        evoLabel.text = $"evo {character.CurrentEvolutionLevel}";

        // Neither the selected row nor a disabled one can be chosen. Highlighted differs from
        // Enabled only by the alert.
        bool canBeChosen = !isSelected && state != States.Disabled;
        // Cleared in every case, or a row that is filled again would keep the callback of the
        // previous dinosaur.
        button.Clicks.Clear();
        if (canBeChosen) button.Clicks.Set(selectCallback);
        button.ToggleClickability(canBeChosen);
    }
}
