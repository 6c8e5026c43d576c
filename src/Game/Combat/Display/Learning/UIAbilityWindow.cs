/*
 * Lists a dinosaur's spells and talents as thumbs, shows the details of the selected one and
 * spends points on it. SetTarget comes first: it binds the thumbs, listens for level changes and
 * picks a selection. After that, clicks on thumbs, learning, resets and level changes all end in
 * RefreshUI, which redraws the window from currentEntity and selected.
 */
using System.Globalization;

namespace PexloGames;

/// <summary>The window with a dinosaur's abilities, in which its owner spends ability points.</summary>
public sealed class UIAbilityWindow : Component
{
    const float learnPunch = 0.2f, learnSeconds = 0.4f;

    public Label abilityTitle = null!, abilityStateLabel = null!, abilityLevelLabel = null!, abilityDescription = null!;
    public Sprite abilityIcon = null!, infoBoxSprite = null!;
    public AbilityDescriptionUI spellFacts = null!;
    public Label pointsRemainingText = null!;
    public UILevelUpButton levelUpButton = null!;

    /// <summary>Shows the dinosaur's level at which the selected ability can be raised.</summary>
    public SceneObject levelRequired = null!;
    public Label levelRequireLabel = null!;
    public Sprite levelSign = null!;

    /// <summary>One for each slot of the class.</summary>
    public UIAbilityThumb[] spellThumbs = [], talentThumbs = [];

    /// <summary>Hidden for dinosaurs of other owners.</summary>
    public SceneObject[] ownersControls = [];

    public AbilityColours abilityColours = null!;

    /// <summary>The colour of abilities for which the dinosaur's level is too low.</summary>
    public Colour LockedColor;
    public AudioClip? learnSound;

    AbilityBase? selected;

    /// <summary>The dinosaur whose abilities are shown.</summary>
    public BattleEntity? currentEntity { get => field.Alive(); private set; }

    public void SetTarget(BattleEntity entity, bool owned)
    {
        // The former dinosaur is reached through currentEntity, so this must happen before that is
        // replaced, or its level changes would still redraw this window.
        Unhear(currentEntity?.Dino?.dinoBlueprint?.OnLevelChanged, OnLevelChanged);
        currentEntity = entity;
        Hear(entity.Dino?.dinoBlueprint?.OnLevelChanged, OnLevelChanged);
        foreach (var control in ownersControls) control.ActiveSelf = owned;
        // Each thumb takes the ability at its own index, so the entity needs at least as many
        // Spells as there are thumbs, and the same holds for Talents below.
        for (int i = 0; i < spellThumbs.Length; i++) spellThumbs[i].Set(this, entity.Spells[i]);
        for (int i = 0; i < talentThumbs.Length; i++) talentThumbs[i].Set(this, entity.Talents[i]);
        // An owner with points starts on the first ability that can be learnt now. Everyone else,
        // and an owner for whom there is none, starts on the first spell.
        OnSelectAbility((owned && entity.AbilityPoints > 0 ? FirstToLearn(entity) : null) ?? entity.Spells[0]);
    }

    public void OnSelectAbility(AbilityBase ability)
    {
        selected = ability;
        RefreshUI();
    }

    [ByName]
    public void OnLevelUp()
    {
        // Checked here as well as for the grey button, so a call at the wrong time spends nothing
        // and only redraws.
        if (currentEntity is { AbilityPoints: > 0 } entity && selected.Alive() is { } ability && ability.CanBeLearntBy(entity))
        {
            ability.LevelUp();
            if (learnSound is not null) SoundManager.Instance?.PlayOnce(learnSound, 1);
            // Completes a punch that is still running, so that a quick second level-up starts from
            // the resting scale and not from one in mid-swing.
            Tweens.KillOf(infoBoxSprite.Object, complete: true);
            infoBoxSprite.Object.PunchScale(new(learnPunch), learnSeconds, vibrato: 4);
        }
        RefreshUI();
    }

    [ByName]
    public void ResetAbilities()
    {
        currentEntity?.ResetAbilities();
        RefreshUI();
    }

    public void RefreshUI()
    {
        // A level change can arrive when the entity or the selected ability is gone; the window
        // then keeps what it last showed.
        if (currentEntity is not { } entity || selected.Alive() is not { } chosen) return;

        pointsRemainingText.text = Math.Max(0, entity.AbilityPoints).ToString(CultureInfo.InvariantCulture); // a spell given by the story can cost more than is left
        levelUpButton.SetToGrey(entity.AbilityPoints <= 0 || !chosen.CanBeLearntBy(entity));
        foreach (var thumb in spellThumbs) Refresh(thumb, entity, chosen);
        foreach (var thumb in talentThumbs) Refresh(thumb, entity, chosen);

        abilityTitle.text = Terms.Say(chosen.Name);
        abilityIcon.sprite = chosen.SpriteName;
        abilityDescription.text = chosen.IsBasicAbility ? chosen.GetSummary() : chosen.GetDescription();
        abilityLevelLabel.text = chosen.Level.ToString(CultureInfo.InvariantCulture);
        // The cast below relies on this: a spell that is not basic must be an Ability.
        spellFacts.Object.ActiveSelf = chosen.IsSpell && !chosen.IsBasicAbility;
        if (spellFacts.Object.ActiveSelf) spellFacts.SetAbilityData((Ability)chosen);
        infoBoxSprite.Colour = abilityColours.GetAbilityColour(chosen);
        abilityStateLabel.text = $"({Terms.Say(chosen.KindName)})";

        int required = chosen.RequiredUnitLevelToIncrease();
        levelRequired.ActiveSelf = !chosen.IsBasicAbility && !chosen.CanLevelUp(entity);
        // A required level above MAX_DINO_LEVEL can't be reached, which marks the ability as
        // complete. It then gets the star and no number.
        bool isComplete = required > DifficultyCurves.MAX_DINO_LEVEL;
        levelSign.sprite = isComplete ? "star" : "lock";
        levelRequireLabel.text = isComplete ? Terms.Say("Max Level") : string.Format(CultureInfo.InvariantCulture, Terms.Say("Level {0} required."), required);
    }

    /// <summary>An enemy that still bleeds may fall while he reads.</summary>
    void OnLevelChanged(OnLevelChangedData change) => RefreshUI();

    void Refresh(UIAbilityThumb thumb, BattleEntity entity, AbilityBase chosen)
    {
        var ability = thumb.Ability;
        int needed = ability.RequiredUnitLevelToIncrease();
        // An ability at its highest level is not shown as locked.
        int? growsFrom = ability.IsBasicAbility || needed > DifficultyCurves.MAX_DINO_LEVEL || ability.CanLevelUp(entity) ? null : needed;
        // LockedColor is only for abilities that wait and are still at level 0. One at level 1
        // that waits for dinosaur level 10 keeps its own colour, but still passes 10 to the thumb.
        thumb.Show(growsFrom, growsFrom is null || ability.Level > 0 ? abilityColours.GetAbilityColour(ability) : LockedColor, ability == chosen);
    }

    /// <summary>
    /// Spells come before talents, each in slot order. The result is null if none can be learnt.
    /// </summary>
    static AbilityBase? FirstToLearn(BattleEntity entity) =>
        entity.Spells.Concat<AbilityBase>(entity.Talents).FirstOrDefault(ability => ability.CanBeLearntBy(entity));
}
