/*
 * Fills the role of a BattleEntityOverlay with methods that do nothing, so callers can use it like
 * a real overlay without asking whether there is one. Instance makes the shared object on first
 * use, stores it in a PerGame slot and has it kept over scene loads.
 */
namespace PexloGames;

/// <summary>An invisible stand-in for fighters without a display. It survives every change of scenes.</summary>
public sealed partial class MockBattleEntityOverlay : BattleEntityOverlay
{
    static readonly PerGame<MockBattleEntityOverlay?> instance = new(() => null);

    /// <summary>
    /// Tests with Alive() and not just for null, so an object that no longer counts as alive is
    /// replaced by a new one.
    /// </summary>
    public static MockBattleEntityOverlay Instance => instance.Value.Alive() ?? (instance.Value = Make());

    public override bool IsVisible => false;
    public override bool AlwaysShow { get; set; }
    /// <summary>
    /// Stays 0 whatever SetHealthBar receives, so it says nothing about the fighter's health.
    /// </summary>
    public override float BarPercent => 0;

    public override void Initialize(Dino dino) { }
    public override void InitializeIncomingAttackIndicator(SceneObject target, BlockingDecorator attackerBlocking) { }
    public override void ShowAndInitStaminaBar(BattleEntity entity) { }
    public override void DoStaminaBarDelaySpriteFill() { }
    public override void DoStaminaBarSpriteFill() { }
    public override void SetOverlayToTop() { }
    public override void ToggleVisibility(bool isVisible) { }
    public override void Switch(bool on) { }
    public override void SetAsPvPOverlay(string playerName, int rank) { }
    public override void SetAsPvPOverlay(bool pvp) { }
    public override void SetDinoLabelAsSpeciesName(Species dinoSpecies) { }
    public override void Blueprint_OnLevelChanged(OnLevelChangedData data) { }
    public override void SetHealthBar(float current, float total, bool instantly) { }
    public override void SendPanelToBack() { }
    public override void SpawnMessageOverlay(string message, Colour colour, float scale) { }

    /// <summary>
    /// These don't call the base, so nothing that BattleEntityOverlay does at these moments happens
    /// here.
    /// </summary>
    protected override void OnCreated() { }
    protected override void Tick() { }
    protected override void OnDestroyed() { }

    static MockBattleEntityOverlay Make()
    {
        var dummy = Objects.Create<MockBattleEntityOverlay>("DummyOverlay");
        Scenes.KeepOverLoads(dummy.Object);
        return dummy;
    }
}
