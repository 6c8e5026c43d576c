/*
 * Shows one leveller's level, cap and progress. Assigning Leveller moves the subscriptions from
 * the old one to the new and redraws at once; from then on its signals drive the updates.
 */
using System.Globalization;

namespace PexloGames;

/// <summary>Shows a dinosaur's level and its progress to the next.</summary>
public class XPDisplay : Component
{
    public Label currentLevelLabel = null!;
    public Label? maxLevelLabel;

    BarDisplay? xpBar;
    ExperienceBasedLeveller? leveller;

    public ExperienceBasedLeveller? Leveller
    {
        get => leveller;
        set
        {
            // Has to come before the assignment, because it unsubscribes from whatever the field
            // still holds.
            Leave();
            leveller = value;
            // With null, the labels and the bar keep what they last showed.
            if (leveller is null) return;

            Hear(leveller.OnXPChanged, FollowXP);
            Hear(leveller.OnLevelChanged, UpdateLevelDisplay);
            ResetValues();
            UpdateLevelDisplay();
            UpdateXPDisplay();
        }
    }

    /// <summary>Sets the bar to 0.</summary>
    public void ResetValues()
    {
        if (leveller is not null) Bar?.UpdateDisplayQuick(0, leveller.Step.Needed);
    }

    public virtual void UpdateXPDisplay()
    {
        if (leveller is { Step: var (gained, needed) }) Bar?.UpdateDisplay(gained, needed);
    }

    /// <summary>
    /// The change is not read; the optional parameter lets the method serve both as listener and as
    /// a plain call.
    /// </summary>
    public virtual void UpdateLevelDisplay(OnLevelChangedData? change = null)
    {
        if (leveller is null) return;

        currentLevelLabel.text = leveller.Level.ToString(CultureInfo.InvariantCulture);
        maxLevelLabel.Alive()?.text = leveller.CurrentLevelCap.ToString(CultureInfo.InvariantCulture);
        // At the cap, such as level 10 of 10, the fraction is hidden.
        Bar?.fractionLabel.Alive()?.Enabled = leveller.Level != leveller.CurrentLevelCap;
    }

    protected override void OnCreated() => xpBar = Object.Get<BarDisplay>();

    /// <summary>
    /// Looks again if the bar is missing or destroyed, so Leveller can be set before OnCreated has
    /// run.
    /// </summary>
    BarDisplay? Bar => xpBar.Alive() ?? (xpBar = Object.Get<BarDisplay>());

    void FollowXP(OnXPChangedData change) => UpdateXPDisplay();

    void Leave()
    {
        if (leveller is null) return;

        Unhear(leveller.OnXPChanged, FollowXP);
        Unhear(leveller.OnLevelChanged, UpdateLevelDisplay);
    }
}
