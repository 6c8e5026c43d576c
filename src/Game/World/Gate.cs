namespace PexloGames;

/// <summary>A gate that opens while the player stands in front of it or chooses where to travel.</summary>
public sealed class Gate : Component
{
    /// <summary>The name of the animator's parameter for an open gate.</summary>
    public string gateTrigger = "Gate";
    public Animator anim = null!;

    /// <summary>True for somebody above it, until he lands.</summary>
    bool isAwaited;

    [ByName]
    public void CloseGate()
    {
        anim.SetBool(gateTrigger, false);
        Unhear(ZoneSelectPopup.Instance?.Closed, CloseGate);
    }

    protected override void OnTriggerEnter(Collider other)
    {
        if (!LocalPlayer.Is(other)) return;

        isAwaited = true;
        OnTriggerStay(other);
    }

    protected override void OnTriggerStay(Collider other)
    {
        if (!isAwaited || !LocalPlayer.Is(other) || other.Object.GetAbove<JoyPawn>() is { isFlying: true }) return;

        isAwaited = false;
        anim.SetBool(gateTrigger, true);
        Hear(ZoneSelectPopup.Instance?.Closed, CloseGate);
    }

    protected override void OnTriggerExit(Collider other)
    {
        if (LocalPlayer.Is(other)) CloseGate();
    }
}
