namespace PexloGames;

/// <summary>Shows the tool in the right hand of a character.</summary>
public sealed class ToolHand : Component
{
    readonly Dictionary<Template, HeldTool> tools = [];

    HeldTool? held { get => field.Alive(); set; }

    public void Take(Template tool)
    {
        PutAway();
        if (!tools.TryGetValue(tool, out var known) || !known.IsAlive)
        {
            if (Object.Get<EntityRigTracking>()?.Get(Point.ItemRHand) is not { } hand) return;

            known = tools[tool] = Objects.Copy(tool, hand).Get<HeldTool>()!;
            known.Object.SetLayer(hand.Layer, effectChildren: true); // he may be hidden
        }
        held = known;
        known.Object.ActiveSelf = true;
    }

    public void PutAway()
    {
        held?.Object.ActiveSelf = false;
        held = null;
    }

    /// <summary>Called by the animation when the tool strikes.</summary>
    [ByName] public void Struck() => held?.Strike();

    /// <summary>A copy for a picture may be made of somebody at work.</summary>
    protected override void OnCreated()
    {
        foreach (var tool in Object.GetAllBelow<HeldTool>()) tool.Object.ActiveSelf = false;
    }
}
