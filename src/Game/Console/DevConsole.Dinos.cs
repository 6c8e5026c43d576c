namespace PexloGames;

// Dinosaurs and their habitats, and the shortcuts that begin with them.
partial class DevConsole
{
    const int SKIP_TUTORIAL_RANK = 3, SKIP_TUTORIAL_QUEST_INDEX = 6, SKIP_TUTORIAL_DINO_LEVEL_TO_USE = 10;
    const int skipTutorialGems = 99000, skipTutorialEvolution = 2, baseDinoLevel = 10, firstHabitat = 0, fullHealth = -1;
    const float secondsToRestart = 3;

    static HabitatManager Homes => HabitatManager.Instance;

    /// <summary>Past the tutorial and the first ranks, with a dinosaur that can fight. The game then starts again.</summary>
    public void SkipTutorial(int value)
    {
        PreferencesUtility.SetModeKey(PreferencesUtility.PrefMode.Game);
        Bank.DevSetPlayerLevel(SKIP_TUTORIAL_RANK);
        SetQuest(SKIP_TUTORIAL_QUEST_INDEX);
        if (Homes.GetHabitatData(firstHabitat) is { Characters.Count: 0 } home) SettleFirstDino(home);
        Inventory?.AddAmount(CraftingResourcesAndCraftableKeys.ANKYLOSAURUS_SADDLE, 1);
        if (Game.LocalRider?.riderAnim.Object.GetBelow<NetCharacterAppearance>(alsoInactive: true) is { } look)
        {
            look.ToggleWeapon(0);
            look.ToggleTank(0);
        }
        this.PerformActionAfterRealtimeDelay(() => Restart(value), secondsToRestart);
        AddGems(skipTutorialGems);
    }

    /// <summary>Any dinosaur, able to fight at once.</summary>
    public void RandomDino(int value)
    {
        var species = Enum.GetValues<Species>().Random();
        if (CharacterDataContainer.Instance.charDataList.GetRandomCharacterOfSpecies(species) is not { } variant) return;

        int evolution = species == Species.Mosasaurus ? DifficultyCurves.MAX_EVO_LEVEL : EvolutionFrom(value);
        DinoPurchaseHandler.UnlockAndAddDino(variant, evolution);

        var all = CharacterManager.GetAllCharacters();
        var granted = all.FindLast(dino => dino.Level == DifficultyCurves.MIN_DINO_LEVEL && dino.characterData == variant) ?? all.LastOrDefault();
        foreach (var dino in all) dino.LevelUp(dino.CurrentLevelCap - dino.Level);
        if (granted is not null) LearnEverything(granted, alsoTalents: true)?.DestroyDino();

        string where = NetworkRoomInfo.IsStoryRoom ? " granted." : " granted, go back to base to pick it.";
        UIFramework.Instance?.ShowInfo(variant.Name + where);
    }

    public void TestSurvival(int value)
    {
        SkipTutorial(value);
        RandomDino(value);
    }

    public void SellHabitat(int index)
    {
        if (index < Homes.builtHabitatsInScene.Count) DinoSellHandler.Instance?.SellHabitat(Homes.builtHabitatsInScene[index]);
        else Debug.LogError("Invalid sell habitat index");
    }

    /// <summary>The base as it was at the beginning. Whoever cannot be sold now stays.</summary>
    public void SellAllDinos(int num)
    {
        if (DinoSellHandler.Instance is not { } seller) return;

        Habitat[] habitats = [.. Homes.builtHabitatsInScene];
        foreach (var dino in habitats.SelectMany(habitat => habitat.Dinos).ToArray()) seller.SellDino(dino);
        foreach (var habitat in habitats.Skip(1).Reverse()) seller.SellHabitat(habitat);

        AddToHabitat(baseDinoLevel, DifficultyCurves.MIN_EVO_LEVEL);
        Homes.GetHabitatData(firstHabitat)?.Characters.FirstOrDefault()?.LevelUp(baseDinoLevel);
        Inventory?.AddAmount(CraftingResourcesAndCraftableKeys.ANKYLOSAURUS_SADDLE, 1);
    }

    /// <summary>As if the player had bought the egg from which it most likely hatches.</summary>
    void HatchDino(CharacterData selectedDino, int evolutionLevel)
    {
        int evolution = EvolutionFrom(evolutionLevel);
        var dino = eggStore.lastHatchedDino = DinoPurchaseHandler.UnlockAndAddDino(selectedDino, evolution);
        MainSceneUIManager.Instance?.ChangeView(ViewNames.HatchEggView);

        var show = eggStore.eggHatchSequence;
        show.showDinoInHabitatButton.Clicks.Set(eggStore.ShowNewDinoInHabitat);
        show.Initialize(dino, eggStore.eggTypes[Math.Max(0, eggStore.GetEggIndexBasedOnDino(selectedDino, evolution))], evolution);
        show.PerformActionNextFrame(() => show.Hatch(selectedDino, evolution));
    }

    static int EvolutionFrom(int value) => Math.Clamp(value, DifficultyCurves.MIN_EVO_LEVEL, DifficultyCurves.MAX_EVO_LEVEL);

    void SettleFirstDino(HabitatData home)
    {
        var body = AddToHabitat(DifficultyCurves.MIN_DINO_LEVEL, skipTutorialEvolution);
        if (home.Characters.FirstOrDefault() is { } dino)
        {
            if (dino.Level < SKIP_TUTORIAL_DINO_LEVEL_TO_USE) dino.LevelUp(SKIP_TUTORIAL_DINO_LEVEL_TO_USE - dino.Level);
            body = LearnEverything(dino, alsoTalents: false) ?? body;
        }
        if (body.IsAlive) body.DestroyDino();
    }

    Dino AddToHabitat(int level, int evolution)
    {
        var dino = DinoSpawner.SpawnOfflinePlayerDino(DinoBlueprint.CreateDinoBlueprint(firstDino, level, evolution, fullHealth, storyAIDino: false), Game.LocalRider);
        if (Homes.TryMoveToHabitat(dino)) return dino;

        if (Homes.CanBuildHabitat()) Homes.BuildHabitatInstantly(firstDino.GetHabitatForChar());
        if (!Homes.TryMoveToHabitat(dino)) dino.DestroyDino();
        return dino;
    }

    /// <summary>Only a body can learn. Gives back the one that was made for it, if it had none.</summary>
    static Dino? LearnEverything(PlayerDino dino, bool alsoTalents)
    {
        var made = dino.CurrentBattleEntity is null ? DinoSpawner.SpawnOfflinePlayerDino(dino, Game.LocalRider) : null;
        if (dino.CurrentBattleEntity is not { } fighter) return made;

        IEnumerable<AbilityBase> learnt = alsoTalents ? [.. fighter.Spells, .. fighter.Talents] : fighter.Spells;
        foreach (var ability in learnt)
            if (ability.Level < 1) ability.LevelUp();
        return made;
    }
}
