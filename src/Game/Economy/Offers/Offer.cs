namespace PexloGames;

/// <summary>Goods that are sold together. An offer can be limited to some days, and to a single purchase.</summary>
public abstract partial class Offer : Component
{
    const string purchasedSuffix = "HasBeenPurchased", expirySuffix = "ExpiryDate";
    const float secondsBetweenLooks = 1;

    /// <summary>The next offer takes the place of one that is sold out, and whoever clicks on would buy it.</summary>
    static readonly PerGame<Deliberate> next = new(static () => new(pause: 1.8));

    /// <summary>Names the offer. Its save keys begin with this.</summary>
    public string UNIQUE_OFFER_NAME_TERM = "";
    public int cost;

    /// <summary>The supply that pays. If it is null, the offer is free.</summary>
    public Supply? supplyToCharge;

    /// <summary>True if the offer can be bought more than once.</summary>
    public bool repurchasable;

    /// <summary>True if the offer ends some days after it first became active.</summary>
    public bool canExpire;
    public int daysTillExpiry;

    public Signal<Offer> OnPurchaseSuccessful { get; } = new();
    public Signal<Offer> OnOfferExpired { get; } = new();

    public int Cost => cost;
    public Supply? SupplyToCharge => supplyToCharge;
    public bool Repurchasable => repurchasable;
    public string PriceInWords => supplyToCharge is null ? Terms.Say("Free") : Terms.Number(cost);

    /// <summary>True if the player has what it costs.</summary>
    public bool IsAffordable => supplyToCharge is null || supplyToCharge.Amount >= cost;

    /// <summary>True while the offer can be bought.</summary>
    public bool Active { get; private set; }
    public DateTime? expiryDate { get; private set; }
    public bool HasExpired { get; private set; }
    public bool ExpiryTimerActive => expiryDate is not null && !HasExpired;
    public bool HasBeenPurchased => Preferences.Plain.GetBool(PurchasedKey);

    string PurchasedKey => UNIQUE_OFFER_NAME_TERM + purchasedSuffix;
    string ExpiryKey => UNIQUE_OFFER_NAME_TERM + expirySuffix;
    bool IsSoldOut => HasBeenPurchased && !repurchasable;

    /// <summary>Puts the offer on sale. Returns false if it is on sale already, sold out or expired.</summary>
    public bool TryActivateOffer()
    {
        if (Active || IsSoldOut || HasExpired) return false;

        Active = true;
        if (canExpire && !ExpiryTimerActive) StartExpiry(TimeProvider.Now.AddDays(daysTillExpiry));
        return true;
    }

    /// <summary>Takes the offer off sale. A question about its price may still be open.</summary>
    public void Withdraw() => Active = false;

    /// <summary>Called by a click. If the price is high for what the player has, he is asked before he pays.</summary>
    public void Choose()
    {
        if (!next.Value.Takes()) return;
        if (Active && WhyNot() is null) Confirmation.AskIfDear(supplyToCharge, cost, Purchase);
        else Purchase();
    }

    /// <summary>Takes the price and gives the goods. If that is not possible, nothing changes and a message tells the reason.</summary>
    public virtual void Purchase()
    {
        if (ExpiryTimerActive) LookAtClock();
        if (!Active) OversightModel.Instance.ShowInfo("This offer is over");
        else if (WhyNot() is { } reason) OversightModel.Instance.ShowInfo(reason);
        else if (!Till.Pay(supplyToCharge, cost, HandOut)) OversightModel.Instance.ShowInfo("Not enough gems!");
    }

    public abstract void AllocateOfferItems();

    /// <summary>What the player is told when he has bought it.</summary>
    protected virtual string Farewell => "It's all yours";

    /// <summary>The reason why the player cannot take the goods, whatever he pays, or null.</summary>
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
    }

    void HandOut()
    {
        SoundManager.Instance?.PlaySpendGems();
        AllocateOfferItems();
        Preferences.Plain.SetBool(PurchasedKey, true);
        if (!repurchasable)
        {
            Active = false;
            next.Value.BeginHere();
        }
        Tell.Player(Farewell);
        OnPurchaseSuccessful.Raise(this);
    }

    void StartExpiry(DateTime end)
    {
        expiryDate = end;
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
        if (HasExpired || expiryDate is not { } end || !TimeProvider.TimeHasPassed(end)) return;

        Active = false;
        HasExpired = true;
        OnOfferExpired.Raise(this);
    }
}
