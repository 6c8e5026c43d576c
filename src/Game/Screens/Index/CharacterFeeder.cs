namespace PexloGames;

/// <summary>Feeds the dinosaur that the page shows. Each portion brings it nearer to the next level.</summary>
public sealed partial class CharacterFeeder : Component
{
    const int starsPerLevel = 60;
    const float eatingSeconds = 2, secondsToFirstHelping = 0.5f, secondsBetweenHelpings = 0.1f;

    /// <summary>A new level is time to let go: the rest of the food may be meant for another one.</summary>
    const float secondsToLetGo = 0.9f;

    public Supply foodSupply = null!;
    public Button button = null!;
    public Sprite itemIcon = null!;
    public Label effectLabel = null!, costLabel = null!;
    public Sprite? costLabelBG;

    /// <summary>The head of the dinosaur that gets the food.</summary>
    public Sprite? eater;

    /// <summary>Particles for a new level.</summary>
    public ParticleSystem? stars;
    public AudioClip? levelSound;

    /// <summary>Whoever has just fed it up to a new level easily presses once too often, and does not want to buy food.</summary>
    readonly Deliberate getMore = new(pause: 1, atMost: 2);

    PlayerDino? currentChar;
    Routine? stopAfterDelay;
    float heldFor;

    /// <summary>True while the held button gives helpings. Letting go of it then is no click for another one.</summary>
    bool isHelping;

    /// <summary>What he feeds it for. Null while he does not press the button.</summary>
    CharLevelQuest[]? tasks;

    public Dino? currentDino { get => field.Alive(); private set; }

    public void SetCharacterToFeed(Dino? dino)
    {
        StopHearing();
        if (dino != currentDino) stars.Alive()?.Stop(clear: true);
        currentDino = dino;
        currentChar = dino?.dinoBlueprint as PlayerDino;
        stopAfterDelay = null;
        if (currentChar is not { } fed) return;

        Hear(fed.experienceBasedLeveller.OnXPChanged, FeedCharacterXPChanged);
        Hear(fed.experienceBasedLeveller.OnLevelChanged, OnDinoLevelChanged);
        Hear(fed.OnEvolutionChanged, OnCharacterEvoChange);
        ShowEater(fed);
    }

    public int GetXPIncreaseForNextFeed() => currentChar?.NextMeal ?? DifficultyCurves.MIN_FOOD_COST_PER_FEED;

    public void RefreshButtonState()
    {
        if (currentChar is not { } fed) return;

        int amount = GetXPIncreaseForNextFeed();
        costLabel.text = "-" + Terms.Number(amount);
        effectLabel.text = $"+{Terms.Number(amount)}XP";
        itemIcon.alpha = 1;
        bool canGrow = fed.Level < fed.CurrentLevelCap;
        button.shown = canGrow ? null : ButtonState.Disabled; // It only looks disabled: a click tells the reason.
        if (canGrow)
        {
            Object.ActiveSelf = true;
            ShowCost(1);
        }
        else
        {
            Debug.Log($"Cannot feed dino, dino is at its current level cap {fed.Level}/{fed.CurrentLevelCap}");
            ShowCost(0);
        }
    }

    public void TryIncreaseCharacterXP()
    {
        if (currentChar is not { } fed) return;

        int amount = GetXPIncreaseForNextFeed();
        if (fed.Level >= fed.CurrentLevelCap)
        {
            fed.FakeLevelChange(fed.Level);
            Tell.Player("Dino at Max Level!");
        }
        else if (!Till.Pay(foodSupply, amount, () => fed.experienceBasedLeveller.AddXP(amount)) && getMore.Takes()) OfferLevel(fed.experienceBasedLeveller);
    }

    /// <summary>He may have all the food for the next level, but not for a whole meal.</summary>
    void OfferLevel(ExperienceBasedLeveller leveller)
    {
        int needed = leveller.GetXpNeededToLevelUp();
        OversightModel.Instance.ShowNeedMoreCurrencyDialog(Grow, null, foodSupply, needed,
            needed > foodSupply.Amount ? "DialogueBody_NeedMoreFood" : "DialogueBody_NeedMoreForMeal", showCurrencyParents: true);

        void Grow()
        {
            leveller.IncreaseLevel();
            getMore.End(); // he may buy one level after the other
        }
    }

    protected override void OnStarted()
    {
        button.Enabled = true;
        button.ToggleClickability(true);
        button.Clicks.Add(() =>
        {
            if (!isHelping) TryIncreaseCharacterXP();
        });
    }

    /// <summary>Keeps feeding while the player holds the button, until he has done what he feeds it for.</summary>
    protected override void Tick()
    {
        if (!Pointer.IsPressed(button.Object))
        {
            (heldFor, isHelping, tasks) = (0, false, null);
            return;
        }
        tasks ??= [.. (OversightModel.Instance.StoryQuestController.QuestsModel?.GetCurrentUncompletedQuests() ?? []).OfType<CharLevelQuest>()];
        heldFor += Delta;
        if (heldFor < secondsToFirstHelping || tasks.Any(static task => task.Complete)) return;
        if (currentChar is not { } fed || fed.Level >= fed.CurrentLevelCap || foodSupply.Amount < GetXPIncreaseForNextFeed()) return;

        int level = fed.Level;
        isHelping = true;
        TryIncreaseCharacterXP();
        heldFor -= fed.Level > level ? secondsToLetGo : secondsBetweenHelpings;
    }

    void FeedCharacterXPChanged(OnXPChangedData change)
    {
        if (!change.LevelledUp)
        {
            Eat();
            if (currentChar is { } fed) OversightModel.Instance.StoryQuestController.OnCharacterFed(fed);
        }
        RefreshButtonState();
    }

    void OnDinoLevelChanged(OnLevelChangedData change)
    {
        if (currentDino is not { } dino) return;

        dino.animator.SetBool(AnimationManager.EATING, false);
        dino.PlayRoar();
        if (change.newLevel > change.previousLevel)
        {
            getMore.Begin();
            Celebrate();
        }
        if (currentChar is { } fed) GrowthNews.TellLevel(fed, change);
        OversightModel.Instance.StoryQuestController.OnCharacterLevelledUp(dino, change);
    }

    void OnCharacterEvoChange(OnEvolutionChangedData change)
    {
        if (currentChar is { } fed) ShowEater(fed);
        RefreshButtonState();
    }

    void ShowEater(PlayerDino fed) => eater.Alive()?.sprite = fed.characterData.GetPortraitSprite(fed.CurrentEvolutionLevel);

    void Celebrate()
    {
        stars.Alive()?.Emit(starsPerLevel);
        SoundManager.Instance?.PlayOnce(levelSound, 1);
    }

    /// <summary>Plays the eating animation until two seconds after the last portion.</summary>
    void Eat()
    {
        if (currentDino is not { } dino) return;

        if (dino.AI is { } mind) mind.SetToEating();
        else if (dino.Object.IsActive)
        {
            dino.animator.SetBool(AnimationManager.EATING, true);
            dino.Stop(stopAfterDelay);
            stopAfterDelay = dino.After(Wait.RealSeconds(eatingSeconds), () => dino.animator.SetBool(AnimationManager.EATING, false));
        }
    }

    void ShowCost(float alpha)
    {
        costLabel.alpha = alpha;
        costLabelBG.Alive()?.alpha = alpha;
    }

    void StopHearing()
    {
        if (currentChar is not { } before) return;

        Unhear(before.experienceBasedLeveller.OnXPChanged, FeedCharacterXPChanged);
        Unhear(before.experienceBasedLeveller.OnLevelChanged, OnDinoLevelChanged);
        Unhear(before.OnEvolutionChanged, OnCharacterEvoChange);
        currentChar = null;
    }
}
