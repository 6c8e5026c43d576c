namespace PexloGames;

/// <summary>Clips a model in the interface to the panels and the circle around it. It cannot fade, so it shows only on a page that is half there.</summary>
public sealed class ClippedModel : Component
{
    const float halfThere = 0.5f;

    /// <summary>After this many frames without a panel around it, the component destroys itself.</summary>
    public int destroyAfterFails = 5;

    readonly PropertyBlock propertyBlock = new();
    Renderer? targetRenderer;
    Material[]? clipped;
    Panel? panel;
    CircleClipper? clipCircle;
    bool isHeldBack;

    protected override void OnEnabled()
    {
        targetRenderer = Object.Get<Renderer>();
        panel = Object.GetAbove<Panel>();
        clipCircle = Object.GetAbove<CircleClipper>();
        clipped = null;
        HoldBack(true);
    }

    protected override void OnDisabled()
    {
        HoldBack(false);
        targetRenderer.Alive()?.SetBlock(null);
    }

    protected override void LateTick()
    {
        if ((targetRenderer = targetRenderer.Alive() ?? Object.Get<Renderer>()) is not { } renderer)
        {
            Objects.Destroy(this);
            return;
        }
        if ((panel = panel.Alive() ?? Object.GetAbove<Panel>()) is null && destroyAfterFails-- < 1) Objects.Destroy(this);

        if (renderer.materials != clipped) ClipMaterials(renderer);
        renderer.ReadBlock(propertyBlock);
        (OpacityAround(Object) < halfThere ? ClipArea.Nowhere : ClipArea.Around(Object, clipCircle)).WriteTo(propertyBlock);
        renderer.SetBlock(propertyBlock);
        HoldBack(false);
    }

    /// <summary>Until it is dressed and clipped for the first time, it would lie over all around it.</summary>
    void HoldBack(bool isHeld)
    {
        if (isHeld == isHeldBack || targetRenderer.Alive() is not { } renderer || isHeld && !renderer.Enabled) return;

        isHeldBack = isHeld;
        renderer.Enabled = !isHeld;
    }

    /// <summary>Also for new ones, when he has dressed.</summary>
    void ClipMaterials(Renderer renderer)
    {
        foreach (var material in renderer.OwnMaterials) material.SetKeyword("_SOFT_CLIP_ON", true);
        clipped = renderer.materials;
    }

    /// <summary>How solid the widgets are on which the model stands.</summary>
    internal static float OpacityAround(SceneObject model)
    {
        float all = 1;
        for (var next = model.Parent.Alive(); next is { } around; next = around.Parent.Alive())
            all *= (around.Get<Panel>()?.alpha ?? 1) * (around.Get<Widget>()?.alpha ?? 1);
        return all;
    }
}
