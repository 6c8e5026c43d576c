namespace PexloGames;

/// <summary>Waits until the player blocks. Whoever strikes instead reads which key does what.</summary>
public sealed class BlockStep : TutorialUIStep
{
    public string textAfterBlow = "";

    bool hasStruck;

    public override string LabelText => hasStruck ? textAfterBlow : base.LabelText;

    /// <summary>The button for blows lies behind the dimmed picture, and doesn't notice who presses it.</summary>
    bool IsPressedElsewhere => Input.PointerWentDown && Pointer.Hovered != ActionTarget;

    public override void StartStep()
    {
        hasStruck = false;
        base.StartStep();
    }

    protected override void Tick()
    {
        if (!actionTargetSubscribed || !KeyBindings.WentDown("Act") && !IsPressedElsewhere || TutorialManager.Instance is not { } manager) return;

        if (hasStruck) manager.Says(LabelText); // it stands there, and draws his eye
        else
        {
            hasStruck = true;
            manager.ChangeText(this);
        }
    }
}
