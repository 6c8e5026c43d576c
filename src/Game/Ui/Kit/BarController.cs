/*
 * Writes the level of an ExperienceBasedLeveller to a label and its progress to a bar. Setting
 * Leveller moves the handlers to the new one and draws nothing until its next change, while
 * SetTarget removes them and draws once. While CanUpdateDisplay is false, both displays keep what
 * they show.
 */
using System.Globalization;

namespace PexloGames;

/// <summary>Shows a dinosaur's level and its experience.</summary>
public sealed class BarController : Component
{
    public Label? levelLabel;
    public BarDisplay? xpBar;

    ExperienceBasedLeveller? leveller;
    bool canUpdateDisplay = true;

    /// <summary>Follows the changes of this one from now on.</summary>
    public ExperienceBasedLeveller? Leveller
    {
        get => leveller;
        set
        {
            // Follow works on the field, so the old leveller must be let go before the field is
            // replaced.
            Follow(false);
            leveller = value;
            Follow(true);
        }
    }

    public bool CanUpdateDisplay
    {
        get => canUpdateDisplay;
        set
        {
            canUpdateDisplay = value;
            if (value) UpdateHorseXPDisplay();
        }
    }

    /// <summary>Shows the present values without following their changes.</summary>
    public void SetTarget(ExperienceBasedLeveller target)
    {
        Follow(false);
        leveller = target;
        UpdateHorseLevelDisplay();
        UpdateHorseXPDisplay();
    }

    public void UpdateHorseXPDisplay()
    {
        if (canUpdateDisplay && leveller is { Step: var (gained, needed) }) xpBar.Alive()?.UpdateDisplay(gained, needed);
    }

    /// <summary>
    /// The parameter only lets the method serve as a handler; the level is read from the leveller.
    /// </summary>
    public void UpdateHorseLevelDisplay(OnLevelChangedData? change = null)
    {
        if (canUpdateDisplay && leveller is not null && levelLabel.Alive() is { } label) label.text = leveller.Level.ToString(CultureInfo.InvariantCulture);
    }

    void Follow(bool follows)
    {
        if (leveller is null) return;

        // Removed in both cases, so that a handler is not registered twice.
        Unhear(leveller.OnXPChanged, FollowXP);
        Unhear(leveller.OnLevelChanged, UpdateHorseLevelDisplay);
        if (!follows) return;

        Hear(leveller.OnXPChanged, FollowXP);
        Hear(leveller.OnLevelChanged, UpdateHorseLevelDisplay);
    }

    void FollowXP(OnXPChangedData change) => UpdateHorseXPDisplay();
}
