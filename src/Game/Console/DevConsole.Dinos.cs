/*
 * Gives, hatches, sells and trains dinosaurs for testers, and prepares a game that begins after
 * the tutorial. The commands for a new dinosaur ask HasRoomFor before they unlock it, while
 * AddToHabitat tries to build a missing habitat itself. SkipTutorial changes rank, quest, dinosaur
 * and supplies at once but restarts the game after a pause, so TestSurvival can still add a random
 * dinosaur in between.
 */
namespace PexloGames;

// Commands for dinosaurs and habitats.
partial class DevConsole
{
    const int SKIP_TUTORIAL_RANK = 3, SKIP_TUTORIAL_QUEST_INDEX = 6, SKIP_TUTORIAL_DINO_LEVEL_TO_USE = 10;
    const int skipTutorialGems = 99000, skipTutorialEvolution = 2, baseDinoLevel = 10, firstHabitat = 0, fullHealth = -1;
    const float secondsToRestart = 3;

    static HabitatManager Homes => HabitatManager.Instance;

    /// <summary>Skips the tutorial and the first ranks, prepares a dinosaur that can fight, and restarts the game.</summary>
    public void SkipTutorial(int value)
    {
        PreferencesUtility.SetModeKey(PreferencesUtility.PrefMode.Game);
        Bank.DevSetPlayerLevel(SKIP_TUTORIAL_RANK);
        // The rank is set before this, because SetQuest counts the quest groups of the current
        // rank. It counts from 1, so 6 selects index 5, or the last group if there are fewer.
        SetQuest(SKIP_TUTORIAL_QUEST_INDEX);
        PrepareFirstDino();
        Preferences.Protected.SetBool(FirstMeeting.FIRST_DINO_KEY, true); // or the film of the first meeting would play
        Inventory?.AddAmount(CraftingResourcesAndCraftableKeys.ANKYLOSAURUS_SADDLE, 1);
        if (Game.LocalRider?.Look is { } look)
        {
            look.ToggleWeapon(0);
            look.ToggleTank(0);
        }
        // This only schedules the restart, so the gems below are added before it.
        After(Wait.RealSeconds(secondsToRestart), () => Restart(value));
        AddGems(skipTutorialGems);
    }

    /// <summary>Gives a random dinosaur that can fight at once.</summary>
    public void RandomDino(int value)
    {
        var species = Enum.GetValues<Species>().Random();
        if (CharacterDataContainer.Instance.charDataList.GetRandomCharacterOfSpecies(species) is not { } variant) return;

        if (!HasRoomFor(variant)) return;

        int evolution = species == Species.Mosasaurus ? DifficultyCurves.MAX_EVO_LEVEL : EvolutionFrom(value);
        DinoPurchaseHandler.UnlockAndAddDino(variant, evolution);

        var all = CharacterManager.GetAllCharacters();
        // The search must come before the loop, which raises every dinosaur to its level cap, so
        // that the lowest level no longer marks the new one. The last match is taken, as an older
        // dinosaur of the same kind may be at that level too.
        var granted = all.FindLast(dino => dino.Level == DifficultyCurves.MIN_DINO_LEVEL && dino.characterData == variant) ?? all.LastOrDefault();
        foreach (var dino in all) dino.LevelUp(dino.CurrentLevelCap - dino.Level);
        if (granted is not null) LearnEverything(granted, alsoTalents: true);

        string where = NetworkRoomInfo.IsStoryRoom ? " granted." : " granted, go back to base to pick it.";
        Tell.Player(variant.Name + where);
    }

    /// <summary>
    /// The value only decides the evolution of the random dinosaur, because Restart ignores what
    /// SkipTutorial passes on.
    /// </summary>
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

    /// <summary>Sells all dinosaurs that can be sold.</summary>
    public void SellAllDinos(int num)
    {
        if (DinoSellHandler.Instance is not { } seller) return;

        // Copies are walked, since selling may change the lists. The first habitat is kept, and
        // the others go from the last to the second.
        Habitat[] habitats = [.. Homes.builtHabitatsInScene];
        foreach (var dino in habitats.SelectMany(habitat => habitat.Dinos).ToArray()) seller.SellDino(dino);
        foreach (var habitat in habitats.Skip(1).Reverse()) seller.SellHabitat(habitat);

        AddToHabitat(baseDinoLevel, DifficultyCurves.MIN_EVO_LEVEL);
        Homes.GetHabitatData(firstHabitat)?.Characters.FirstOrDefault()?.LevelUp(baseDinoLevel);
        Inventory?.AddAmount(CraftingResourcesAndCraftableKeys.ANKYLOSAURUS_SADDLE, 1);
    }

    /// <summary>Hatches a dinosaur from the egg that most likely contains it.</summary>
    void HatchDino(CharacterData selectedDino, int evolutionLevel)
    {
        if (!HasRoomFor(selectedDino)) return;

        int evolution = EvolutionFrom(evolutionLevel);
        var dino = eggStore.lastHatchedDino = DinoPurchaseHandler.UnlockAndAddDino(selectedDino, evolution);
        MainSceneUIManager.Instance?.ChangeView(ViewNames.HatchEggView);

        var show = eggStore.eggHatchSequence;
        show.showDinoInHabitatButton.Clicks.Set(eggStore.ShowNewDinoInHabitat);
        // If the index is negative, the first egg type is shown.
        show.Initialize(dino, eggStore.eggTypes[Math.Max(0, eggStore.GetEggIndexBasedOnDino(selectedDino, evolution))], evolution);
        show.After(Wait.NextFrame, () => show.Hatch(selectedDino, evolution));
    }

    static int EvolutionFrom(int value) => Math.Clamp(value, DifficultyCurves.MIN_EVO_LEVEL, DifficultyCurves.MAX_EVO_LEVEL);

    static bool HasRoomFor(CharacterData kind)
    {
        if (Homes.RoomFor(kind) > Room.None) return true;

        Tell.Player("There is no available habitat");
        return false;
    }

    /// <summary>Makes sure that the first dinosaur exists and can fight.</summary>
    void PrepareFirstDino()
    {
        // A missing habitat fails the pattern just as an empty one does, so both get a new
        // dinosaur.
        if (Homes.GetHabitatData(firstHabitat) is not { InhabitantCount: > 0 }) AddToHabitat(DifficultyCurves.MIN_DINO_LEVEL, skipTutorialEvolution);
        if (Homes.GetHabitatData(firstHabitat)?.Characters is not [var first, ..]) return;

        // LevelUp takes the number of levels to add: a dinosaur at level 4 gets 6, and one at 10
        // or above stays as it is.
        if (first.Level < SKIP_TUTORIAL_DINO_LEVEL_TO_USE) first.LevelUp(SKIP_TUTORIAL_DINO_LEVEL_TO_USE - first.Level);
        LearnEverything(first, alsoTalents: false);
    }

    /// <summary>
    /// The dinosaur is spawned before its place is known. If it cannot move in, a habitat is built
    /// where that is allowed and the move is tried again. Without a place it is destroyed, or it
    /// would remain without a home.
    /// </summary>
    void AddToHabitat(int level, int evolution)
    {
        var dino = DinoSpawner.SpawnOfflinePlayerDino(DinoBlueprint.CreateDinoBlueprint(firstDino, level, evolution, fullHealth, storyAIDino: false),
            Game.LocalRider);
        if (Homes.TryMoveToHabitat(dino)) return;

        if (Homes.CanBuildHabitat()) Homes.BuildHabitatInstantly(firstDino.GetHabitatForChar());
        if (!Homes.TryMoveToHabitat(dino)) dino.DestroyDino();
    }

    /// <summary>
    /// Only abilities below level 1 are learned, so those trained further keep their level.
    /// </summary>
    static void LearnEverything(PlayerDino dino, bool alsoTalents)
    {
        var kind = dino.characterData.dinoClass;
        foreach (var ability in alsoTalents ? [.. kind.Spells, .. kind.Talents] : (IEnumerable<AbilityBase>)kind.Spells)
            if (!ability.IsBasicAbility && dino.LevelOf(ability.Key) < 1) dino.Learn(ability.Key, 1);
    }
}
