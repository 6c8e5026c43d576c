namespace PexloGames;

/// <summary>The rider's right hand, with the tool that he works with.</summary>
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
        }
        held = known;
        known.Object.ActiveSelf = true;
    }

    public void PutAway()
    {
        held?.Object.ActiveSelf = false;
        held = null;
    }

    /// <summary>The clip says when it hits.</summary>
    [ByName] public void Struck() => held?.Strike();
}
