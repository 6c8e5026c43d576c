namespace PexloGames;

/// <summary>Where one more dinosaur could live, from the worst to the best.</summary>
public enum Room
{
    None,

    /// <summary>Only in the holding pen.</summary>
    InPen,

    /// <summary>In a habitat that first has to be upgraded or built.</summary>
    ToMake,

    InHabitat,
}

// Room for new dinosaurs, and dinosaurs that wait until there is room.
partial class HabitatManager
{
    const string promisesKey = "PromisedDinos", promisedHomesKey = "PromisedHabitats";

    static int largest => HabitatData.PopulationCapOf(HabitatLevel.Ultimate);

    public bool HasValidHabitat(Dino dino) => !dino.IsMounted && HasValidHabitat(dino.characterData.GetHabitatForChar());
    public bool HasValidHabitat(HabitatClass habitatClass) => FreeHabitat(habitatClass) is not null;

    /// <summary>Where <see cref="AddDino"/> would put a dinosaur of this kind. With <see cref="Room.None"/> the player must not get one.</summary>
    public Room RoomFor(CharacterData kind) =>
        HasValidHabitat(kind.GetHabitatForChar()) ? Room.InHabitat
        : CanHouse([kind]) ? Room.ToMake
        : PenManager.Instance?.IsSpaceInPen() == true ? Room.InPen : Room.None;

    /// <summary>If no habitat of this class has room, one is upgraded at once, or a new one is built. The player gets it as a present.</summary>
    public void MakeRoom(HabitatClass habitatClass)
    {
        if (!HasValidHabitat(habitatClass) && CanUpgradeHabitatOfClass(habitatClass)) UpgradeHabitatInstantly(habitatClass);
        if (!HasValidHabitat(habitatClass) && CanBuildHabitat()) BuildHabitatInstantly(habitatClass);
    }

    /// <summary>What the player can do if no habitat of this class has room, in words.</summary>
    public string WayToRoom(HabitatClass habitatClass)
    {
        var recipe = CraftingData.Instance?.Recipes.GetHabitatRecipe(habitatClass);
        var research = recipe?.MissingResearch.FirstOrDefault();
        string words =
            !CanBuildHabitat() && CanUpgradeHabitatOfClass(habitatClass) ? "It can only live in the habitat {HOME}, and there's no room: enlarge one."
            : !CanBuildHabitat() ? "It can only live in the habitat {HOME}, and no place is left for a new one: sell one."
            : TutorialManager.IsBeginner ? "It can only live in the habitat {HOME}, and there's no room. Go on with the story, and you'll get another one."
            : research is not null ? "It can only live in the habitat {HOME}: research {RESEARCH} under Crafting."
            : "It can only live in the habitat {HOME}, and there's no room: build one under Crafting.";
        return Terms.Say(words, ("HOME", Terms.Say(recipe?.AssetName ?? "Habitat")), ("RESEARCH", Terms.Say(research?.AssetName ?? "")));
    }

    /// <summary>True if habitats could take all these dinosaurs once every possible one is built and upgraded.</summary>
    /// <param name="alsoBuilt">A habitat that comes with them.</param>
    public bool CanHouse(IEnumerable<CharacterData> kinds, HabitatClass? alsoBuilt = null)
    {
        int places = numBuildableHabitatNodes - GetNumberOfHabitats() - (alsoBuilt is null ? 0 : 1);
        foreach (var dinos in kinds.GroupBy(kind => kind.GetHabitatForChar()))
        {
            int homeless = dinos.Count() - (dinos.Key == alsoBuilt ? largest : 0)
                - builtHabitats.Where(habitat => habitat.habitatClass == dinos.Key).Sum(habitat => largest - habitat.InhabitantCount);
            if (homeless > 0) places -= (homeless + largest - 1) / largest;
        }
        return places >= 0;
    }

    /// <summary>Gives the player a dinosaur as soon as there is room for it. The promise is saved.</summary>
    public void Promise(CharacterData kind, int evolution)
    {
        Promised = [.. Promised, kind.ID, evolution];
        GiveWhatWasPromised(isLate: false);
        if (Promised.Length == 0) return;

        Tell.News(NewsOf(kind.species), static () => Promised.Length > 0);
    }

    /// <summary>What the player reads of one that was promised to him and has no room yet.</summary>
    public static string NewsOf(Species promised) => Terms.Say("A new {DINO} is waiting until your habitats have room", ("DINO", promised));

    /// <summary>
    /// Gives the player a habitat, or enlarges one of its class. If every place is taken by others, he gets it as soon as he has sold one of them. The
    /// promise is saved.
    /// </summary>
    public void PromiseHabitat(HabitatClass habitatClass)
    {
        if (CanBuildHabitat()) BuildHabitatInstantly(habitatClass);
        else if (!UpgradeHabitatInstantly(habitatClass) && GetNumberOfHabitats(habitatClass) == 0)
            Preferences.Protected.SetInts(promisedHomesKey, [.. Preferences.Protected.GetInts(promisedHomesKey), (int)habitatClass]);
    }

    /// <summary>True if the player has a dinosaur of this species, or was promised one that still waits for room.</summary>
    public bool HasOrExpects(Species species) => GetAllInhabitants().Exists(dino => dino.characterData.species == species) || Expects(species);

    /// <summary>True if he was promised one that still waits for room.</summary>
    public bool Expects(Species species) =>
        Promised.Where(static (_, place) => place % 2 == 0).Any(id => CharacterDataContainer.GetCharacterData(id).species == species);

    HabitatData? FreeHabitat(HabitatClass habitatClass) => builtHabitats.Find(habitat => habitat.habitatClass == habitatClass && habitat.HasFreeSpot());

    /// <summary>Pairs of a kind's ID and an evolution.</summary>
    static int[] Promised
    {
        get => Preferences.Protected.GetInts(promisesKey);
        set
        {
            if (value.Length > 0) Preferences.Protected.SetInts(promisesKey, value);
            else Preferences.Protected.Delete(promisesKey);
        }
    }

    /// <param name="isLate">True if nobody speaks of it any more, so that the player has to be told.</param>
    void GiveWhatWasPromised(bool isLate)
    {
        while (Promised is [var id, var evolution, .. var later])
        {
            var kind = CharacterDataContainer.GetCharacterData(id);
            if (RoomFor(kind) < Room.ToMake) return;

            Promised = later;
            var dino = AddDino(kind, evolution);
            if (isLate) dino.TellWhereItWent("{DINO} has a new home");
        }
    }

    IEnumerator<Wait> KeepPromises()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            if (Preferences.Protected.Has(promisedHomesKey) && CanBuildHabitat()) BuildWhatWasPromised();
            if (Preferences.Protected.Has(promisesKey)) GiveWhatWasPromised(isLate: true);
        }
    }

    /// <summary>Unless he has built one himself meanwhile.</summary>
    void BuildWhatWasPromised()
    {
        int[] promised = Preferences.Protected.GetInts(promisedHomesKey);
        if (promised.Length > 1) Preferences.Protected.SetInts(promisedHomesKey, promised[1..]);
        else Preferences.Protected.Delete(promisedHomesKey);
        if (promised is not [var first, ..] || GetNumberOfHabitats((HabitatClass)first) > 0) return;

        BuildHabitatInstantly((HabitatClass)first);
        Tell.News("Tobin has built your new habitat");
    }
}
