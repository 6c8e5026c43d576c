namespace PexloGames;

public partial class Offer
{
    public bool startAsActive;

    protected override void OnStarted()
    {
        base.OnStarted();
        if (startAsActive) TryActivateOffer();
    }

    public bool CanExpire => canExpire;

    /// <summary>Deletes what is saved about the offer. It can be on sale again after the next start of the game.</summary>
    public void ResetOffer()
    {
        Preferences.Plain.SetBool(PurchasedKey, false);
        Preferences.Plain.Delete(ExpiryKey);
    }
}
