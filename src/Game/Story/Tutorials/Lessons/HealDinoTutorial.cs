/*
 * Runs the healing lesson on one battle entity and reports when its health is full. If the
 * dinosaur index is already shown, the shared lesson starts at step 1. Otherwise it starts at step
 * 0, and once that page opens the dinosaur is looked up, its health is listened to and it is shown
 * there.
 */
namespace PexloGames;

/// <summary>The lesson about healing. Its first steps are skipped if the player has opened the dinosaur index already.</summary>
public sealed class HealDinoTutorial : DinoIndexTutorial
{
    const float previewSeconds = 0.2f;

    public HealingUI healingUI = null!;
    public Calls onDinoHealed = new();

    /// <summary>
    /// The entity whose health is being heard, kept apart from tutorialDino so that the handler
    /// leaves the right one when that changes.
    /// </summary>
    BattleEntity? watched;

    protected override PlayerDino? Own => tutorialDino?.Dino?.dinoBlueprint as PlayerDino;

    BattleEntity? tutorialDino { get => field.Alive(); set; }

    public override void StartTutorial()
    {
        StopListening();
        if (MainSceneUIManager.Instance is not { } ui) return;

        if (PlayerScreen.IsShowingView(ViewNames.DinoIndex))
        {
            // Own reads the entity found here, so this comes before the inherited start, which
            // selects Own.
            FindTutorialDino();
            SetHealButtonTarget();
            base.StartTutorial();
            // With full health, looking at the dinosaur is enough for the objective.
            if (tutorialDino is { } dino && dino.CurrentHealth >= dino.GetMaxHP()) StartQuestArrows();
        }
        else
        {
            Hear(ui.OnViewChanged, OnViewChanged);
            FindTutorialDino();
            TutorialManager.Instance?.RunTutorial(this, 0);
        }
    }

    protected override int FirstStepFor(PlayerDino? own) => 1;

    protected override void StopListening()
    {
        base.StopListening();
        Unhear(MainSceneUIManager.Instance?.OnViewChanged, OnViewChanged);
        Unhear(healingUI.Alive()?.OnMedicineGridPopulated, SetHealButtonTarget);
        Unhear(watched.Alive()?.OnCurrentHealthChanged, OnDinoHealthChanged);
        watched = null;
    }

    void FindTutorialDino() => tutorialDino ??= (BodyOf(TutorialHealQuest.FirstDino) ?? TutorialDino.First.Alive())?.battleEntity;

    static Dino? BodyOf(PlayerDino? record) => record is null
        ? null : HabitatManager.FindOutside(record).Alive() ?? HabitatManager.Instance.GetDinoFromHabitat(record.FacilityEntityID).Alive();

    /// <summary>
    /// Moves the health handler to the current entity. Removing it first keeps a repeated call from
    /// hearing twice.
    /// </summary>
    void SetHealButtonTarget()
    {
        Unhear(healingUI.OnMedicineGridPopulated, SetHealButtonTarget);
        Unhear(watched.Alive()?.OnCurrentHealthChanged, OnDinoHealthChanged);
        watched = tutorialDino;
        Hear(watched.Alive()?.OnCurrentHealthChanged, OnDinoHealthChanged);
    }

    void OnViewChanged(ViewNames? previous, ViewNames? shown)
    {
        if (shown != ViewNames.DinoIndex) return;

        Unhear(MainSceneUIManager.Instance?.OnViewChanged, OnViewChanged);
        FindTutorialDino();
        SetHealButtonTarget();
        Hear(healingUI.OnMedicineGridPopulated, SetHealButtonTarget);
        After(Wait.Seconds(previewSeconds), () =>
        {
            if (tutorialDino?.Dino is { } dino) DinoIndexViewParent.instance?.ShowDinoInIndexView(dino);
        });
    }

    void OnDinoHealthChanged()
    {
        // At 80 of 100 it keeps listening; at 100 of 100 it goes on.
        if (tutorialDino is not { } dino || dino.CurrentHealth < dino.GetMaxHP()) return;

        // Listening ends before the calls run, so a later health change cannot run them again.
        StopListening();
        tutorialDino = null;
        onDinoHealed.Run();
    }
}
