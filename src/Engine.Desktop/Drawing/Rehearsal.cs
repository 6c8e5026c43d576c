using Raylib_cs;

namespace Engine.Desktop;

/// <summary>
/// Draws models with all combinations of features once while the world is hidden. The graphics card compiles a shader only when it is first
/// used, which would delay a visible picture. One combination is drawn in each picture, outside of the view.
/// </summary>
sealed class Rehearsal(Brush brush, ModelPainter models, LandPainter land, QuadPainter quads) : IDisposable
{
    static readonly Ability[] skinnedInWorld = [Ability.Flooded | Ability.Grained, Ability.Fading | Ability.Grained, Ability.DepthOnly],
        rigidInWorld = [Ability.Fading | Ability.Grained, Ability.Grained, Ability.Fading, Ability.DepthOnly, Ability.DepthOnly | Ability.Fading];
    static readonly Ability[] skinnedAmongWidgets = [Ability.Clipped], rigidAmongWidgets = [Ability.Clipped, Ability.Clipped | Ability.Glowing];

    /// <summary>Moves every vertex out of the view.</summary>
    static readonly Matrix4x4 outOfSight = new() { M43 = 2, M44 = 1 };

    readonly HashSet<(Ability Abilities, bool AmongWidgets, int Quality)> done = [];
    readonly HashSet<(Ability Abilities, int Quality)> fadedTrees = [];
    SeenModel? skinned, rigid;
    QuadBatch? marks;
    Canvas? canvas;

    /// <summary>Call it when the models of the world were drawn.</summary>
    public void InWorld(CameraView view)
    {
        (skinned, rigid) = (null, null);
        marks = view.Quads.Batches is [var first, ..] ? first : null;
        foreach (ref readonly var model in view.Solid)
            if (ModelPainter.AbilitiesOf(model.Renderer, model.Material).HasFlag(Ability.Skinned)) skinned ??= model;
            else if (!MeshBlocks.IsFor(model.Mesh)) rigid ??= model; // of the others nothing is drawn out of sight
        TryNext(skinnedInWorld, rigidInWorld, amongWidgets: false);
        foreach (var seen in view.Land) FadeTree(seen);
        brush.PrepareForEvening();
    }

    /// <summary>Uses the models that were found in the world.</summary>
    public void AmongWidgets()
    {
        canvas ??= new Canvas(1, 1, RenderTextureKind.ColourAndDepth);
        canvas.Use();
        CardState.Solid();
        TryNext(skinnedAmongWidgets, rigidAmongWidgets, amongWidgets: true);
        if (marks is { } quad && done.Add((Ability.Textured, true, Quality.Level)))
        {
            CardState.Clear();
            brush.Look(outOfSight, brush.View.Eye);
            quads.Draw(quad);
            brush.Look(brush.View.ToScreen, brush.View.Eye);
        }
        (skinned, rigid, marks) = (null, null, null);
    }

    public void Dispose() => canvas?.Dispose();

    /// <summary>The shaders of trees depend on the wind and the hues of the area.</summary>
    void FadeTree(SeenLand seen)
    {
        var kind = (LandPainter.Common(depthOnly: false), Quality.Level);
        if (fadedTrees.Contains(kind)) return;

        brush.Look(outOfSight, brush.View.Eye);
        if (land.TryRehearse(seen)) fadedTrees.Add(kind);
        brush.Look(brush.View.ToScreen, brush.View.Eye);
    }

    void TryNext(Ability[] ofSkinned, Ability[] ofRigid, bool amongWidgets)
    {
        _ = skinned is { } body && TryNext(body, Ability.Skinned, ofSkinned, amongWidgets)
            || rigid is { } thing && TryNext(thing, Ability.None, ofRigid, amongWidgets);
    }

    bool TryNext(in SeenModel model, Ability own, Ability[] ways, bool amongWidgets)
    {
        foreach (var way in ways)
        {
            if (!done.Add((own | way, amongWidgets, Quality.Level))) continue;

            if (way.HasFlag(Ability.DepthOnly)) CardState.FadingDepth();
            else if (way.HasFlag(Ability.Fading)) CardState.FadingColour();
            brush.Look(outOfSight, brush.View.Eye);
            models.Draw(model, own | way);
            brush.Look(brush.View.ToScreen, brush.View.Eye);
            return true;
        }
        return false;
    }
}
