/*
 * Loads three supplies from protected preferences when created, and saves each one again when its
 * change signal is raised.
 */
namespace PexloGames;

/// <summary>The player's gold, gems and meat. It loads and saves them.</summary>
[Order(Created = -800)]
public sealed class SupplyContainer : Component
{
    public const string GOLD_SUPPLY_KEY = "GoldSupply", GEM_SUPPLY_KEY = "GemSupply", MEAT_SUPPLY_KEY = "MeatSupply";
    public const int GOLD_STARTING_AMOUNT = 1000, GEM_STARTING_AMOUNT = 20, MEAT_STARTING_AMOUNT = 50;

    static readonly PerGame<SupplyContainer?> instance = new(() => null);

    /// <summary>Called silver in the interface.</summary>
    public Supply Gold = null!;
    public Supply Gems = null!;
    /// <summary>Called food in the interface.</summary>
    public Supply Meat = null!;

    public static SupplyContainer Instance => instance.Value.Alive()!;

    protected override void OnCreated()
    {
        instance.Value = this;
        Load(Gold, GOLD_SUPPLY_KEY, GOLD_STARTING_AMOUNT);
        Load(Gems, GEM_SUPPLY_KEY, GEM_STARTING_AMOUNT);
        Load(Meat, MEAT_SUPPLY_KEY, MEAT_STARTING_AMOUNT);
    }

    static void Load(Supply supply, string key, int startingAmount)
    {
        // Stored turns a negative saved amount into int.MaxValue, because Initialize throws on
        // negatives. A missing key gives the starting amount, such as 1000 gold.
        supply.Initialize(Supply.Stored(Preferences.Protected.GetInt(key, startingAmount)));
        // Must follow Initialize, which clears the listeners. It saves even if updateLabels is
        // false, but setting Amount directly raises no signal and so saves nothing.
        supply.SupplyAmountChanged.Add((_, change) => Preferences.Protected.SetInt(key, change.Amount));
    }
}
