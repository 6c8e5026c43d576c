namespace PexloGames;

/// <summary>Buys dinosaurs and habitats from the player.</summary>
public sealed class DinoSellHandler : Component
{
    static readonly PerGame<DinoSellHandler?> only = new(() => null);

    public static DinoSellHandler? Instance => only.Value.Alive();

    public int CalculateDinoValue(Dino dino) => dino.characterData.SellPrice;

    /// <summary>Also one that is out for a walk leaves the place where it lives.</summary>
    public bool SellDino(Dino dino)
    {
        if (dino.IsMounted)
        {
            UIFramework.Instance?.ShowInfo("You cannot sell the dino you are riding.");
            return false;
        }
        int value = CalculateDinoValue(dino);
        if (dino.habitatID >= 0) HabitatManager.Instance.RemoveDino(dino);
        else PenManager.Instance?.RemoveCharacterInPen(dino, destroyDino: true);
        Pay(value);
        if (dino.IsAlive) Objects.Destroy(dino.Object);
        return true;
    }

    public void SellHabitat(Habitat habitat)
    {
        if (!habitat.CanDestroyHabitat) return;

        int value = habitat.GetHabitatValue();
        if (habitat.IsUpgrading) habitat.habitatData.ClearHabitatUpgradeTimer();
        HabitatManager.Instance.RemoveHabitat(habitat);
        Pay(value);
    }

    protected override void OnCreated() => only.Value = this;

    static void Pay(int value)
    {
        var gold = SupplyContainer.Instance.Gold;
        gold.AddSupply(value, true);
        ResourceCollectionEmitter.SpawnCounter(gold, value);
        SoundManager.Instance?.PlayOnce(SoundManager.Instance.gainCoins, 1);
    }
}
