namespace PexloGames;

/// <summary>Where one more dinosaur can live. The better ones come later.</summary>
public enum Room
{
    None,

    /// <summary>It can wait in the pen.</summary>
    InPen,

    /// <summary>In a habitat that still has to grow or to be built.</summary>
    ToMake,

    InHabitat,
}

// Whether there is room for those who are to come.
partial class HabitatManager
{
    const string promisesKey = "PromisedDinos";

    static int largest => HabitatData.PopulationCapOf(HabitatLevel.Ultimate);

    public bool HasValidHabitat(Dino dino) => !dino.IsMounted && HasValidHabitat(dino.characterData.GetHabitatForChar());
    public bool HasValidHabitat(HabitatClass habitatClass) => FreeHabitat(habitatClass) is not null;

    /// <summary>What <see cref="AddDino"/> would find for it. Nobody takes one for which there is no room at all.</summary>
    public Room RoomFor(CharacterData kind) =>
        HasValidHabitat(kind.GetHabitatForChar()) ? Room.InHabitat
        : CanHouse([kind]) ? Room.ToMake
        : PenManager.Instance?.IsSpaceInPen() == true ? Room.InPen : Room.None;

    /// <summary>Whether all of them can live in habitats, once these have grown as far as they can and stand wherever there is a place.</summary>
    /// <param name="alsoBuilt">A habitat that comes with them.</param>
    public bool CanHouse(IEnumerable<CharacterData> kinds, HabitatClass? alsoBuilt = null)
    {
        int places = numBuildableHabitatNodes - GetNumberOfHabitats() - (alsoBuilt is null ? 0 : 1);
        foreach (var dinos in kinds.GroupBy(kind => kind.GetHabitatForChar()))
        {
            int homeless = dinos.Count() - (dinos.Key == alsoBuilt ? largest : 0) - builtHabitats.Where(habitat => habitat.habitatClass == dinos.Key).Sum(habitat => largest - habitat.InhabitantCount);
            if (homeless > 0) places -= (homeless + largest - 1) / largest;
        }
        return places >= 0;
    }

    /// <summary>Gives the player a dinosaur as soon as there is room for it, also after a restart.</summary>
    public void Promise(CharacterData kind, int evolution)
    {
        Promised = [.. Promised, kind.ID, evolution];
        GiveWhatWasPromised();
        if (Promised.Length > 0) UIFramework.Instance?.ShowInfo(Terms.Say("A new {DINO} waits until your habitats have room", ("DINO", kind.species)));
    }

    /// <summary>One of them lives here, or was promised and waits for room.</summary>
    public bool HasOrExpects(Species species) =>
        GetAllInhabitants().Exists(dino => dino.characterData.species == species)
        || Promised.Where(static (_, place) => place % 2 == 0).Any(id => CharacterDataContainer.GetCharacterData(id).species == species);

    HabitatData? FreeHabitat(HabitatClass habitatClass) => builtHabitats.Find(habitat => habitat.habitatClass == habitatClass && habitat.HasFreeSpot());

    /// <summary>The ID of a kind, its evolution, the next ID and so on.</summary>
    static int[] Promised
    {
        get => Preferences.Protected.GetInts(promisesKey);
        set
        {
            if (value.Length > 0) Preferences.Protected.SetInts(promisesKey, value);
            else Preferences.Protected.Delete(promisesKey);
        }
    }

    void GiveWhatWasPromised()
    {
        while (Promised is [var id, var evolution, .. var later] && CharacterDataContainer.GetCharacterData(id) is var kind && RoomFor(kind) >= Room.ToMake)
        {
            Promised = later;
            AddDino(kind, evolution);
        }
    }

    IEnumerator<Wait> KeepPromises()
    {
        while (true)
        {
            yield return Wait.Seconds(1);
            if (Preferences.Protected.Has(promisesKey)) GiveWhatWasPromised();
        }
    }
}
