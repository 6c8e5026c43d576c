/*
 * Turns purchases, evolutions and new ranks into analytics events. Purchases of eggs, outfits and
 * companions come in through static methods, which do nothing while there is no live instance; the
 * rest comes from signals subscribed in OnStarted. All of it passes through LogEvent, which checks
 * the age.
 */
namespace PexloGames;

/// <summary>Reports purchases and new ranks to the analytics service, only for players over 13.</summary>
public sealed partial class AnalyticsEventLogger : Component
{
    static readonly PerGame<AnalyticsEventLogger?> live = new(() => null);

    public OversightModel? oversightModel;
    public EvolvePopupUI? evolvePopupUI;

    PlayerXpBank? playerXpBank;
    bool canLogEvents = true;

    static AnalyticsEventLogger? instance => live.Value.Alive();

    public static void LogEggPurchase(string eggName, int eggCost) => instance?.LogSpend(new(eggName, eggCost));
    public static void LogOutfitPurchase(string type, string outfitName, int price) => instance?.LogSpend(new($"{type}_{outfitName}", price));
    public static void LogCompanionPurchase(string compyName, int price) => instance?.LogSpend(new(compyName, price));

    protected override void OnCreated()
    {
        live.Value = this;
        Analytics.Collects = true;
    }

    protected override void OnStarted()
    {
        // For a younger player the method returns before subscribing, so a corrected age brings
        // events only after the next start.
        canLogEvents = PlayerAge.IsOver13;
        if (!canLogEvents)
        {
            Debug.Log("ANALYTICS: Player is under 13, app events will not be logged.");
            return;
        }
        Debug.Log("ANALYTICS: Can log analytics events");
        playerXpBank = oversightModel.Alive()?.PlayerXpBank;
        Hear(oversightModel.Alive()?.CurrencyBoughtViaPopup, OnCurrencyBought);
        Hear(playerXpBank?.PlayerLevelChanged, OnRankUp);
        Hear(evolvePopupUI.Alive()?.OnGemSpendForEvolve, OnEvolve);
        // A missing source costs only its own events; the other subscriptions above still work.
        if (playerXpBank is null || evolvePopupUI.Alive() is null) Debug.LogError("ANALYTICS: Not all events will be logged");
    }

    void OnCurrencyBought(object? sender, SpendEventArgs spent) => LogSpend(spent);
    void OnEvolve(GemEvolveArgs evolved) => LogSpend(new("PurchaseAid_DinoEvolve_" + evolved.dinoToEvolve.characterData.Name, evolved.gemCost));
    void OnRankUp(object? sender, IntIdEventArgs rank) => LogEvent(Analytics.LevelUp, (Analytics.Level, rank.ID));

    /// <summary>
    /// The source serves as both item name and origin. An outfit of type Hat named Red arrives as
    /// Hat_Red in both.
    /// </summary>
    void LogSpend(SpendEventArgs spent) =>
        LogEvent(Analytics.SpendCurrency, (Analytics.ItemName, spent.Source), (Analytics.Origin, spent.Source), (Analytics.Quantity, (long)spent.Amount));

    void LogEvent(string name, params (string Name, object Value)[] parameters)
    {
        // Needs the age at the start and the present one, so a correction to under 13 stops the
        // events at once.
        if (canLogEvents && PlayerAge.IsOver13) Analytics.Log(name, parameters);
    }
}
