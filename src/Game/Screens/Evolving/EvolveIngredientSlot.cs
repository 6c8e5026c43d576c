/*
 * Counts the label from the numbers last written to the new ones, and compares them to choose the
 * look. Refresh binds the slot to a supply and listens to its amount; every change starts a count
 * that replaces the running one.
 */
namespace PexloGames;

/// <summary>A supply with the amount that the player has and the one he needs. It is grey while he has too little.</summary>
public sealed class EvolveIngredientSlot : Component
{
    const float requiredSeconds = 0.66f, secondsPerSlot = 0.15f, immediateSpeed = 1000;

    public Label quantityLabel = null!;
    public Sprite borderSprite = null!, icon = null!;
    public string activeColorHex = "#FFFFFF";

    IGraphicEffectSwitch[] stateEffects = [];
    Colour activeColor = Colour.White;
    Supply? shown;
    int required;
    (int Owned, int Required) written;

    public void Refresh(Supply supplyType, int requiredAmount, int animOffset, bool isImmediate)
    {
        // Must come before shown is replaced, or the old supply would go on moving this label.
        Unhear(shown?.SupplyAmountChanged, ShowNewAmount);
        shown = supplyType;
        HearWhileOn(shown.SupplyAmountChanged, ShowNewAmount);
        required = requiredAmount;
        icon.sprite = supplyType.spriteName;
        RefreshAnimation(supplyType.Amount, requiredAmount, animOffset, isImmediate);
    }

    /// <summary>The animation in which both numbers count to their new values.</summary>
    public Sequence RefreshAnimation(int currentQuantity, int requiredQuantity, int animOffset, bool isImmediate)
    {
        Tweens.Kill(Id);
        // An interrupted count goes on from the numbers on the label. From 3/10 to an amount of
        // 12, owned runs from 3 to 12 and Settle finds 12 >= 10.
        var (owned, required) = written;
        void Settle() => SetActive(owned >= required, isImmediate);

        // With offset 2 the required number takes 0.66 + 2 * 0.15 = 0.96 seconds, the owned one 1
        // to 1.5. Settle then judges an owned number that is still moving, and judges again when
        // both have arrived.
        var count = Tweens.Sequence()
            .Insert(0, Tweens.To(() => owned, now => owned = now, currentQuantity, Chance.Range(1f, 1.5f), this))
            .Insert(0, Tweens.To(() => required, now => required = now, requiredQuantity, requiredSeconds + animOffset * secondsPerSlot, this).OnComplete(Settle));
        count.OnUpdate(() => SetQuantityLabel(owned, required)).OnComplete(Settle).With(Ease.OutCirc).AtSpeed(isImmediate ? immediateSpeed : 1).As(Id);
        return count;
    }

    public void SetActive(bool shouldDisplayActive, bool isImmediate)
    {
        // These effects make the grey look, so they get the opposite of the flag.
        foreach (var effect in stateEffects) effect.SetActive(!shouldDisplayActive, isImmediate);
        borderSprite.color = quantityLabel.Colour = shouldDisplayActive ? activeColor : Colour.White;
    }

    public void SetQuantityLabel(int currentQuantity, int requiredQuantity)
    {
        written = (currentQuantity, requiredQuantity);
        quantityLabel.text = $"{Terms.Number(currentQuantity)}/{Terms.Number(requiredQuantity)}";
    }

    protected override void OnCreated()
    {
        stateEffects = [.. Object.GetAllBelow<IGraphicEffectSwitch>(alsoInactive: true)];
        if (Colour.TryParse(activeColorHex, out var read)) activeColor = read;
        else Debug.LogError($"{activeColorHex} is an invalid hex color", this);
    }

    protected override void OnEnabled()
    {
        // Resets written too, so that the Refresh below counts up from zero.
        SetQuantityLabel(0, 0);
        SetActive(false, isImmediate: true);
        if (shown is not null) Refresh(shown, required, 0, isImmediate: false);
    }

    protected override void OnDestroyed() => Tweens.Kill(Id);

    /// <summary>He may be given some while he looks.</summary>
    void ShowNewAmount(object? sender, SupplyEventArgs change) => RefreshAnimation(change.Amount, required, 0, isImmediate: false);
}
