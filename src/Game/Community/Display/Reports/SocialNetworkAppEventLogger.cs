/*
 * Gathers what the player spends and achieves and sends it to the client of the social network.
 * Static methods report eggs, outfits and companions through the live instance, and OnStarted
 * subscribes to signals for everything else. Spending goes through LogSpend, which builds the
 * parameters, and then like all other events through LogEvent, which checks the age. The
 * components to listen to are optional, and one that is missing only leaves out its own events.
 */
using System.Globalization;

namespace PexloGames;

/// <summary>Reports purchases and progress to the social network, only for players over 13.</summary>
public sealed partial class SocialNetworkAppEventLogger : Component
{
    public const string GEM_SPEND = "GemSpend", SILVER_SPEND = "SilverSpend";

    static readonly PerGame<SocialNetworkAppEventLogger?> live = new(() => null);

    public SocialNetworkController? socialNetworkController;
    public OversightModel? oversightModel;
    public HabitatManager? habitatManager;
    public SupplyExchangeHandler? supplyExchangeHandler;
    public DinoPurchaseHandler? dinoPurchaseHandler;
    public EvolvePopupUI? evolvePopupUI;
    public ProgressQuestController? questController;
    public OfferStartController? offerStartController;

    bool canLogEvents = true;

    static SocialNetworkAppEventLogger? instance => live.Value.Alive();

    /// <summary>
    /// One more parameter for a spending event; the name becomes its key.
    /// </summary>
    public readonly record struct AdditonalArg(string name, object value);

    /// <summary>
    /// The static methods can be called from anywhere and do nothing while no logger is alive.
    /// </summary>
    public static void LogEggPurchase(string eggName, int eggCost) => instance?.LogSpend(GEM_SPEND, new(eggName, eggCost));
    public static void LogOutfitPurchase(string type, string outfitName, int price) => instance?.LogSpend(GEM_SPEND, new($"{type}_{outfitName}", price));
    /// <summary>
    /// The prefixes of the source keep the kinds of purchase apart, since they share the event
    /// GemSpend.
    /// </summary>
    public static void LogCompanionPurchase(string compyName, int price) => instance?.LogSpend(GEM_SPEND, new("Compy_" + compyName, price));

    public void LogSpend(string eventName, SpendEventArgs args, params ReadOnlySpan<AdditonalArg> additionalArgs)
    {
        var parameters = new Dictionary<string, object> { ["source"] = args.Source, ["amount"] = args.Amount };
        // An additional argument named source or amount would replace the value set above.
        foreach (var more in additionalArgs) parameters[more.name] = more.value;
        LogEvent(eventName, null, parameters);
    }

    protected override void OnCreated() => live.Value = this;

    protected override void OnStarted()
    {
        // A player whose age has not been saved counts as over 13.
        canLogEvents = Preferences.Plain.GetBool(PlayerAge.OVER_13_KEY, true);
        if (!canLogEvents)
        {
            Debug.Log("Player is under 13, app events will not be logged.");
            return;
        }
        Hear(socialNetworkController.Alive()?.LoginSuccessful, OnLoginSuccessful);
        Hear(oversightModel.Alive()?.CurrencyBoughtViaPopup, OnCurrencyBought);
        Hear(oversightModel.Alive()?.PlayerXpBank.PlayerLevelChanged, OnRankUp);
        Hear(supplyExchangeHandler.Alive()?.OnExchangeSuccessful, OnExchange);
        Hear(dinoPurchaseHandler.Alive()?.OnDinoPurchase, OnDinoPurchase);
        Hear(evolvePopupUI.Alive()?.OnGemSpendForEvolve, OnEvolve);
        // Waits only if the controller exists but has no model yet. Without a controller
        // FollowQuests is called too, and finds nothing to subscribe to.
        if (questController.Alive() is { QuestsModel: null } early) Hear(early.OnInitialised, FollowQuests);
        else FollowQuests();
        // Offers without a SupplyToCharge are not followed, so buying them sends no GemSpend.
        foreach (var offer in offerStartController.Alive()?.allOffers ?? [])
            if (offer.SupplyToCharge is not null) Hear(offer.OnPurchaseSuccessful, OnOfferBought);

        // Only a warning: the subscriptions made above stay in force.
        if (socialNetworkController.Alive() is null || oversightModel.Alive() is null || supplyExchangeHandler.Alive() is null
            || offerStartController.Alive() is null)
            Debug.LogWarning("Warning: Not all events will be logged");
    }

    void FollowQuests() => Hear(questController.Alive()?.QuestsModel?.OnQuestCompleted, OnQuestCompleted);

    void OnCurrencyBought(object? sender, SpendEventArgs spent) => LogSpend(GEM_SPEND, new("PurchaseAid_" + spent.Source, spent.Amount));
    void OnOfferBought(Offer offer) => LogSpend(GEM_SPEND, new("Offer_" + offer.UNIQUE_OFFER_NAME_TERM, offer.Cost));

    /// <summary>
    /// The amount is what the player gave, the pack size what he received. Giving 10 for 500 is
    /// reported as amount 10 and PackSize 500.
    /// </summary>
    void OnExchange(SupplyExchangeData exchange) =>
        LogSpend(GEM_SPEND, new("SupplyPack_" + exchange.receivedSupply.AssetName, exchange.numGivenSupply),
            new AdditonalArg("PackSize", exchange.numReceivedSupply));

    /// <summary>
    /// The source is the same for all dinos, and the dino itself goes into a parameter of its own.
    /// </summary>
    void OnEvolve(GemEvolveArgs evolved) =>
        LogSpend(GEM_SPEND, new("PurchaseAid_DinoEvolve", evolved.gemCost), new AdditonalArg("Dino", evolved.dinoToEvolve.characterData.AssetName));

    /// <summary>Only purchases with gems or silver are reported.</summary>
    void OnDinoPurchase(DinoPurchaseArgs bought)
    {
        // Dropping other supplies here is what lets the next statement treat everything but Gems
        // as Silver.
        if (bought.supply.AssetName is not ("Gems" or "Silver")) return;

        LogSpend(bought.supply.AssetName == "Gems" ? GEM_SPEND : SILVER_SPEND, new("Dino_" + bought.dinoBlueprint.characterData.AssetName, bought.cost),
            new AdditonalArg("evolution", bought.dinoBlueprint.CurrentEvolutionLevel));
    }

    /// <summary>Rank and group are joined to one decimal number, so 3.1 is the second group of rank 3 and also the eleventh.</summary>
    void OnQuestCompleted(object? sender, QuestEventArgs args)
    {
        // Text and parsing both use the invariant culture, because a culture with a decimal comma
        // would read the point differently. Rank 3 and index 1 give 3.1. The controller can't be
        // null here, since the subscription was made through it.
        string text = FormattableString.Invariant($"{OversightModel.Instance.PlayerXpBank.PlayerLevel}.{questController!.CurrentLevelQuestIndex}");
        LogEvent("QuestCompleteV2", null, new() { ["QuestNum"] = float.Parse(text, CultureInfo.InvariantCulture) });
    }

    /// <summary>
    /// Sends what the player owns at the new rank. Food is the amount of Meat and Silver the amount
    /// of Gold, so the names in the reports differ from those in the purse.
    /// </summary>
    void OnRankUp(object? sender, IntIdEventArgs rank)
    {
        var purse = SupplyContainer.Instance;
        LogEvent("PlayerLevelUp", null, new()
        {
            ["NewPlayerLevel"] = rank.ID,
            ["Food"] = purse.Meat.Amount,
            ["Silver"] = purse.Gold.Amount,
            ["Gems"] = purse.Gems.Amount,
            ["Habitats"] = habitatManager.Alive()?.GetNumberOfHabitats() ?? 0,
            ["Dinos"] = habitatManager.Alive()?.InhabitantCount ?? 0,
        });
    }

    /// <summary>Reports the first login on this machine. The event comes before the login is saved.</summary>
    void OnLoginSuccessful()
    {
        // Works only as long as HasLoggedInBefore is still false when the signal is raised. Saving
        // the login earlier would lose this event.
        if (!socialNetworkController!.HasLoggedInBefore) LogEvent("SocialLogins", 1);
    }

    void LogEvent(string name, float? sum = null, Dictionary<string, object>? parameters = null)
    {
        // The setting is read again for each event, so a change to under 13 takes effect at once,
        // while canLogEvents keeps the answer from the start.
        if (canLogEvents && Preferences.Plain.GetBool(PlayerAge.OVER_13_KEY, true)) SocialNetwork.Client.LogEvent(name, sum, parameters);
    }
}
