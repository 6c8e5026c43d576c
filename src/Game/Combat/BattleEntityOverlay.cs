/*
 * Gives fighters a set of display calls whose bodies here are empty and whose readings are
 * neutral, so callers need not know whether anything is drawn. BattleEntity forwards to it, for
 * instance raising it to the top or showing it again on revival. A derived class can supply the
 * display by overriding the virtual members.
 */
namespace PexloGames;

/// <summary>What hangs over a fighter: name, level, health and all that happens to it.</summary>
[Unfinished("it shows nothing")]
public class BattleEntityOverlay : Component
{
    public virtual bool IsVisible => false;
    public virtual bool AlwaysShow { get; set; }

    /// <summary>How full the bar of its health is.</summary>
    public virtual float BarPercent => 0;

    public virtual void Initialize(Dino dino) { }
    public virtual void SetBlockingIndicatorTargetEntity(BattleEntity entity) { }
    public virtual void ShowAndInitStaminaBar(BattleEntity entity) { }
    public virtual void DoStaminaBarDelaySpriteFill() { }
    public virtual void DoStaminaBarSpriteFill() { }
    public virtual void SetOverlayToTop() { }
    public virtual void ToggleVisibility(bool isVisible) { }
    /// <summary>
    /// Ends at its first step without waiting, yet returns a real enumerator that can be run.
    /// </summary>
    public virtual IEnumerator<Wait> MakeVisibleForSeconds(float seconds) { yield break; }
    public virtual void SetAsPvPOverlay(string playerName, int rank) { }
    public virtual void SetAsPvPOverlay(bool pvp) { }
    public virtual void SetDinoLabelAsSpeciesName(Species dinoSpecies) { }
    public virtual void Blueprint_OnLevelChanged(OnLevelChangedData data) { }
    public virtual void SetHealthBar(float current, float total, bool instantly) { }
    public virtual void SendPanelToBack() { }
    public virtual void SpawnMessageOverlay(string message, Colour colour, float scale) { }

    /// <summary>
    /// Not virtual, so calls through this type end here.
    /// </summary>
    public void HideSurvivalPointsUI() { }
    public void SpawnStaminaIncreaseGlowParticles() { }
    public void FlashStaminaBarRed() { }
    public void MakeVisible() { }
}
