namespace PexloGames;

/// <summary>Waits for an event that the player causes by holding the main button. While he holds it, another text tells him to go on.</summary>
public sealed class HoldButtonStep : WaitForEventStep
{
    public string textWhileHeld = "";

    bool isHeld;

    public override string LabelText => isHeld ? textWhileHeld : base.LabelText;

    protected override void Tick()
    {
        bool holds = IsWaiting && ActionUI.instance?.mainActionButton.Alive() is { ButtonChargePercent: > 0 };
        if (holds == isHeld) return;

        isHeld = holds;
        if (IsWaiting) TutorialManager.Instance?.ChangeText(this);
    }
}
