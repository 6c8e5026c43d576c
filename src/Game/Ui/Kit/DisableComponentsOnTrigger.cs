namespace PexloGames;

/// <summary>Disables components while the player holds a press that began on a widget.</summary>
public sealed class DisableComponentsOnTrigger : Component
{
    public List<Component> behavioursToDisable = [];

    bool behavioursDisabled;

    protected override void Tick()
    {
        if (Input.PointerWentDown && Pointer.IsOverWidget) Switch(off: true);
        else if (Input.PointerWentUp && behavioursDisabled) Switch(off: false);
    }

    void Switch(bool off)
    {
        behavioursDisabled = off;
        foreach (var behaviour in behavioursToDisable)
            if (behaviour.IsAlive) behaviour.Enabled = !off;
    }
}
