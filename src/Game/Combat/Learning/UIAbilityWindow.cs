/*
 * Shows a dinosaur's spells and talents as thumbs, with the details of the selected one beside
 * them. SetTarget comes first: it hands the abilities to the thumbs and selects the first spell.
 * Selecting, levelling up and resetting all end in RefreshUI, which redraws the window from the
 * current entity and the selection, and leaves it as it is if either is gone.
 */
using System.Globalization;

namespace PexloGames;

/// <summary>What a dinosaur can do, and what it may learn next. Its owner spends its points here.</summary>
public sealed class UIAbilityWindow : Component
{
    const float learnPunch = 0.2f, learnSeconds = 0.4f;

    public Label abilityTitle = null!, abilityStateLabel = null!, abilityLevelLabel = null!, abilityDescription = null!;
    public Sprite abilityIcon = null!, infoBoxSprite = null!;
    public AbilityDescriptionUI spellFacts = null!;
    public Label pointsRemainingText = null!;
    public UILevelUpButton levelUpButton = null!;

    /// <summary>Says from which level on the chosen ability grows.</summary>
    public SceneObject levelRequired = null!;
    public Label levelRequireLabel = null!;
    public Sprite levelSign = null!;

    /// <summary>One for each place of the dinosaur's class.</summary>
    public UIAbilityThumb[] spellThumbs = [], talentThumbs = [];

    /// <summary>Not to be seen on a dinosaur of somebody else.</summary>
    public SceneObject[] ownersControls = [];

    public AbilityColours abilityColours = null!;

    /// <summary>Of what the dinosaur is too young for.</summary>
    public Colour LockedColor;
    public AudioClip? learnSound;

    AbilityBase? selected;

    /// <summary>Whose abilities it shows.</summary>
    public BattleEntity? currentEntity { get => field.Alive(); private set; }

    public void SetTarget(BattleEntity entity, bool owned)
    {
        currentEntity = entity;
        foreach (var control in ownersControls) control.ActiveSelf = owned;
        // Thumbs and abilities are matched by index, so the entity needs at least one spell or
        // talent for each thumb; any beyond that get no thumb.
        for (int i = 0; i < spellThumbs.Length; i++) spellThumbs[i].Set(this, entity.Spells[i]);
        for (int i = 0; i < talentThumbs.Length; i++) talentThumbs[i].Set(this, entity.Talents[i]);
        OnSelectAbility(entity.Spells[0]);
    }

    public void OnSelectAbility(AbilityBase ability)
    {
        selected = ability;
        RefreshUI();
    }

    [ByName]
    public void OnLevelUp()
    {
        // Without points, a living selection or permission from CanLearn, a press only redraws the
        // window.
        if (currentEntity is { AbilityPoints: > 0 } entity && selected.Alive() is { } ability && CanLearn(entity, ability))
        {
            ability.LevelUp();
            if (learnSound is not null) SoundManager.Instance?.PlayOnce(learnSound, 1);
            // Brings a punch that still runs to its end first, so that quick presses do not start
            // the next one from a distorted scale.
            Tweens.KillOf(infoBoxSprite.Object, complete: true);
            infoBoxSprite.Object.PunchScale(new(learnPunch), learnSeconds, vibrato: 4).InRealTime();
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
        if (currentEntity is not { } entity || selected.Alive() is not { } chosen) return;

        pointsRemainingText.text = entity.AbilityPoints.ToString(CultureInfo.InvariantCulture);
        levelUpButton.SetToGrey(entity.AbilityPoints <= 0 || !CanLearn(entity, chosen));
        foreach (var thumb in spellThumbs) Refresh(thumb, entity, chosen);
        foreach (var thumb in talentThumbs) Refresh(thumb, entity, chosen);

        (abilityTitle.text, abilityIcon.sprite) = (Terms.Say(chosen.Name), chosen.SpriteName);
        abilityDescription.text = chosen.IsBasicAbility ? chosen.GetSummary() : chosen.GetDescription();
        abilityLevelLabel.text = chosen.Level.ToString(CultureInfo.InvariantCulture);
        spellFacts.Object.ActiveSelf = chosen.IsSpell && !chosen.IsBasicAbility;
        // Reached only for spells that are not basic, so a talent is not cast to Ability.
        if (spellFacts.Object.ActiveSelf) spellFacts.SetAbilityData((Ability)chosen);
        infoBoxSprite.Colour = abilityColours.GetAbilityColour(chosen);
        abilityStateLabel.text = $"({Terms.Say(chosen.KindName)})";

        int required = chosen.RequiredUnitLevelToIncrease();
        levelRequired.ActiveSelf = !chosen.IsBasicAbility && !chosen.CanLevelUp(entity);
        // A required level that no dinosaur can reach means that nothing is left to learn, so the
        // star and "Max Level" take the place of the lock and the level.
        bool isComplete = required > DifficultyCurves.MAX_DINO_LEVEL;
        levelSign.sprite = isComplete ? "star" : "lock";
        levelRequireLabel.text = isComplete ? Terms.Say("Max Level") : string.Format(CultureInfo.InvariantCulture, Terms.Say("Level {0} required."), required);
    }

    void Refresh(UIAbilityThumb thumb, BattleEntity entity, AbilityBase chosen)
    {
        var ability = thumb.Ability;
        int needed = ability.RequiredUnitLevelToIncrease();
        // A number means that the ability waits for that level. If it needs level 12, within the
        // maximum, and CanLevelUp refuses, growsFrom is 12 and the thumb takes LockedColor. If
        // CanLevelUp agrees, it is null and the thumb keeps the ability's own colour.
        int? growsFrom = ability.IsBasicAbility || needed > DifficultyCurves.MAX_DINO_LEVEL || ability.CanLevelUp(entity) ? null : needed; // learnt to the end, it is no less bright
        thumb.Show(growsFrom, growsFrom is null ? abilityColours.GetAbilityColour(ability) : LockedColor, ability == chosen);
    }

    /// <summary>The attack and the block grow by themselves.</summary>
    static bool CanLearn(BattleEntity entity, AbilityBase ability) => !ability.IsBasicAbility && ability.CanLevelUp(entity);
}
