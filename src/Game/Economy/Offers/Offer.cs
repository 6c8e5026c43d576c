using System.Globalization;

namespace PexloGames;

/// <summary>Goods that are sold together, perhaps only for some days, and perhaps only once.</summary>
public abstract class Offer : Component
{
    const string purchasedSuffix = "HasBeenPurchased", expirySuffix = "ExpiryDate";
    const float secondsBetweenLooks = 1;
    const int savedUpFor = 10;

    /// <summary>What is saved about the offer begins with it.</summary>
    public string UNIQUE_OFFER_NAME_TERM = "";
    public int cost;

    /// <summary>Without one it costs nothing.</summary>
    public Supply? supplyToCharge;

    /// <summary>It stays on sale when it was bought.</summary>
    public bool repurchasable;

    /// <summary>From the day on which it is first on sale.</summary>
    public bool canExpire;
    public int daysTillExpiry;
    public bool startAsActive;

    public event Action<Offer>? OnPurchaseSuccessful, OnOfferExpired;

    public int Cost => cost;
    public Supply? SupplyToCharge => supplyToCharge;
    public bool Repurchasable => repurchasable;
    public bool CanExpire => canExpire;
    public string PriceInWords => supplyToCharge is null ? Terms.Say("Free") : cost.ToString(CultureInfo.InvariantCulture);

    /// <summary>It can be bought now.</summary>
    public bool Active { get; private set; }
    public DateTime? expiryDate { get; private set; }
    public bool ExpiryTimerActive { get; private set; }
    public bool HasExpired { get; private set; }
    public bool HasBeenPurchased => Preferences.Plain.GetBool(PurchasedKey);

    string PurchasedKey => UNIQUE_OFFER_NAME_TERM + purchasedSuffix;
    string ExpiryKey => UNIQUE_OFFER_NAME_TERM + expirySuffix;
    bool IsSoldOut => HasBeenPurchased && !repurchasable;

    /// <summary>Begins to sell it, unless it is on sale, or no longer to be had.</summary>
    public bool TryActivateOffer()
    {
        if (Active || IsSoldOut || HasExpired) return false;

        Active = true;
        if (canExpire && !ExpiryTimerActive) StartExpiry(TimeProvider.Now.AddDays(daysTillExpiry));
        return true;
    }

    /// <summary>By a click. Before he spends what he has saved up for long, the player is asked.</summary>
    public void Choose()
    {
        if (supplyToCharge is null || cost < savedUpFor || cost > supplyToCharge.Amount || !Active || WhyNot() is not null) Purchase();
        else Confirmation.Ask("Spend so much?", Terms.Say("This costs {AMOUNT} of your {TOTAL} gems.", ("AMOUNT", cost), ("TOTAL", supplyToCharge.Amount)), Purchase);
    }

    /// <summary>The player pays and gets everything, or nothing happens and he is told why.</summary>
    public virtual void Purchase()
    {
        if (ExpiryTimerActive) LookAtClock();
        if (!Active) OversightModel.Instance.ShowInfo("This offer is over");
        else if (WhyNot() is { } reason) OversightModel.Instance.ShowInfo(reason);
        else if (!Till.Pay(supplyToCharge, cost, HandOut)) OversightModel.Instance.ShowInfo("Not enough gems!");
    }

    /// <summary>When the game starts next, it can be on sale again.</summary>
    public void ResetOffer()
    {
        Preferences.Plain.SetBool(PurchasedKey, false);
        Preferences.Plain.Delete(ExpiryKey);
    }

    public abstract void AllocateOfferItems();

    /// <summary>What keeps the player from taking the goods, however much he pays.</summary>
    protected virtual string? WhyNot() => null;

    protected override void OnCreated()
    {
        if (IsSoldOut) return;

        expiryDate = DateText.Read(Preferences.Plain.GetText(ExpiryKey));
        if (expiryDate is { } end)
        {
            HasExpired = TimeProvider.TimeHasPassed(end);
            if (TimeProvider.Now < end)
            {
                Active = true;
                StartExpiry(TimeProvider.EndOf(end, TimeSpan.FromDays(daysTillExpiry)));
            }
        }
        if (startAsActive) TryActivateOffer();
    }

    void HandOut()
    {
        SoundManager.Instance?.PlaySpendGems();
        AllocateOfferItems();
        Preferences.Plain.SetBool(PurchasedKey, true);
        if (!repurchasable) Active = false;
        UIFramework.Instance?.ShowNews("It is all yours");
        OnPurchaseSuccessful?.Invoke(this);
    }

    void StartExpiry(DateTime end)
    {
        (expiryDate, ExpiryTimerActive) = (end, true);
        Preferences.Plain.SetText(ExpiryKey, DateText.Write(end));
        Start(WaitForEnd());
    }

    IEnumerator<Wait> WaitForEnd()
    {
        while (ExpiryTimerActive)
        {
            yield return Wait.Seconds(secondsBetweenLooks);
            LookAtClock();
        }
    }

    void LookAtClock()
    {
        if (!ExpiryTimerActive || expiryDate is not { } end || !TimeProvider.TimeHasPassed(end)) return;

        (Active, HasExpired, ExpiryTimerActive) = (false, true, false);
        OnOfferExpired?.Invoke(this);
    }
}
