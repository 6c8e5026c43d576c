/*
 * Turns the material, the renderer and the kind of pass into a set of abilities, which selects a
 * shader program from the brush. The Draw that takes depthOnly chooses the abilities and the state
 * of the card, then calls the Draw that takes abilities, which sets the values and draws the mesh.
 * SetSurface supplies the textures, matrices and vectors that the chosen program lists, and serves
 * water as well. Skinned models share one array of bones, so the rows of one model must reach the
 * program before those of the next are made.
 */
using Raylib_cs;

namespace Engine.Desktop;

/// <summary>Draws rigid and skinned models with their materials.</summary>
sealed class ModelPainter(Brush brush)
{
    /// <summary>
    /// Each bone takes three vectors, so the array holds 192. Surface textures start at slot 8 to
    /// stay clear of those bound by name in low slots, such as the grain in 1 and the mirror of
    /// water in 2.
    /// </summary>
    const int mostBones = 64, firstFreeSlot = 8;

    /// <summary>The distance beyond which leaves and stones have no grain.</summary>
    const float grainDistance = 30;

    static readonly int foliage = LayerTable.Index("Foliage"), obstacle = LayerTable.Index("Obstacle");
    static readonly int mainTexture = ShaderName.Id("_MainTex"), emission = ShaderName.Id("_EmissionAmount"), glow = ShaderName.Id("_GlowStrength"),
        cull = ShaderName.Id("_Cull");

    readonly Vector4[] bones = new Vector4[mostBones * 3];

    public void Draw(ReadOnlySpan<SeenModel> models, bool depthOnly = false)
    {
        foreach (ref readonly var model in models) Draw(model, depthOnly);
    }

    /// <summary>Draws a model that gives way to what stands behind it: its outer side alone, or one would see all its inner sides.</summary>
    public void DrawFading(in SeenModel model)
    {
        // The depth pass would let even an invisible model hide what stands behind it.
        if (model.Left <= 0) return;

        CardState.FadingDepth();
        Draw(model, depthOnly: true, isWhole: true);
        CardState.FadingColour();
        Draw(model);
    }

    /// <param name="isWhole">A fading model is drawn as if it were solid.</param>
    public void Draw(in SeenModel model, bool depthOnly = false, bool isWhole = false)
    {
        var renderer = model.Renderer;
        var material = model.Material;
        bool isOutlined = material.shader == "Outline" && !depthOnly;
        var abilities = AbilitiesOf(renderer, material);
        // Dithering is thus left only in a depth pass, for a model that is neither drawn whole nor
        // built.
        if (isWhole || !depthOnly || SightGap.IsBuilt(renderer.Object)) abilities &= ~Ability.Dithered;
        if (depthOnly)
        {
            // Depth needs only what changes the outline of a model. Dropping the rest, such as
            // texture and glow, lets many materials share one program.
            abilities = abilities & (Ability.Skinned | Ability.Dithered | Ability.Grass | Ability.CustomWind) | Ability.DepthOnly;
            if (isWhole && PartOf(model) > 0) abilities |= Ability.Fading; // where it is open, it hides nothing
        }
        else
        {
            if (model.Left < 1 && !isWhole) abilities |= Ability.Fading;
            // Painter clears brush.Shadow for each camera and sets it after the shadow map is
            // drawn, so a view without shadows chooses programs that do not look for one.
            if (brush.Shadow is not null && renderer.receivesShadows) abilities |= Ability.ReceivesShadows;
            if (HasGrain(model, abilities)) abilities |= Ability.Grained;
        }

        // Both sides show in a depth pass if the renderer casts two-sided shadows, and in any pass
        // if a cull value is found and is 0. A missing value does not count as 0.
        bool bothSides = renderer.castsShadows == ShadowMode.TwoSided && depthOnly || Value(renderer, material, cull, out var culled) && culled.X == 0;
        if (bothSides) CardState.ShowBothSides();
        Draw(model, abilities);
        if (isOutlined)
        {
            // The outline is the same mesh drawn again with its orientation reversed. In a
            // mirrored picture it is reversed already, so the opposite is wanted here, and the
            // line after the drawing returns to what the picture needs.
            CardState.TurnInsideOut(!brush.IsMirrored);
            Draw(model, abilities & (Ability.Skinned | Ability.Fading) | Ability.Outline);
            CardState.TurnInsideOut(brush.IsMirrored);
        }
        if (bothSides) CardState.ShowBothSides(false);
    }

    /// <summary>1 for the solid part of something built, -1 for its open part, and 0 for a model that is drawn at once.</summary>
    static float PartOf(in SeenModel model) => !SightGap.IsBuilt(model.Renderer.Object) ? 0 : model.IsOpening ? -1 : 1;

    /// <summary>Draws a model with these features, regardless of its material.</summary>
    public void Draw(in SeenModel model, Ability abilities)
    {
        // The abilities must be final before Use, since they select the program and also decide
        // which values are set below. At the lowest quality only skinned models keep their grain.
        if (Quality.Level == 0 && !abilities.HasFlag(Ability.Skinned)) abilities &= ~Ability.Grained;
        if (Quality.Level == 0 && (abilities & (Ability.Textured | Ability.Glowing | Ability.Outline | Ability.DepthOnly)) == 0) abilities |= Ability.Plain;
        var program = brush.Use("model.vert", "model.frag", abilities);
        program.Set("toWorld", model.Renderer.Object.ToWorld);
        if (abilities.HasFlag(Ability.Plain)) program.Set("sunHere", model.Sun);
        if (abilities.HasFlag(Ability.Outline)) program.Set("outline", 0.004f);
        if (abilities.HasFlag(Ability.Fading))
        {
            program.Set("left", model.Left);
            program.Set("leftBeside", model.LeftBeside);
            program.Set("part", PartOf(model));
            program.Set("opening", model.OpensInPart ? brush.View.Gap.Opening : Vector4.Zero);
            program.Set("headHeight", brush.View.Camera.sightOffset.Y);
            program.Set("clearance", brush.View.ClearanceFor(model.Renderer.Object));
        }
        if (abilities.HasFlag(Ability.Grained))
        {
            program.Set("grain", 1, brush.Grain);
            Rlgl.ActiveTextureSlot(0);
        }
        // The cast holds because AbilitiesOf gives Skinned only to a SkinnedRenderer with bones.
        // Whoever passes abilities directly must keep to that.
        if (abilities.HasFlag(Ability.Skinned)) program.Set("bones", Rows(((SkinnedRenderer)model.Renderer).Bones));
        SetSurface(program, model.Renderer, model.Material);
        // A negative Part stands for the whole mesh, any other is an index into its parts.
        if (model.Part < 0) brush.Card[model.Mesh].Draw(model.Renderer.Object.ToWorld * brush.ToScreen);
        else brush.Card[model.Mesh].Draw(model.Mesh.Parts[model.Part]);
    }

    public static Ability AbilitiesOf(Renderer? renderer, Material material)
    {
        // The renderer may be null; then the material alone decides.
        var result = renderer.Alive() is SkinnedRenderer { Bones.Length: > 0 } ? Ability.Skinned : Ability.None;
        if (material.MainTexture is not null || renderer.Alive()?.Block?.Texture(mainTexture) is not null) result |= Ability.Textured;
        if (material.IsBlended) result |= Ability.Blended;
        if (material.shader == "Grass") result |= ShaderGlobals.HasKeyword("_CUSTOM_WIND_ON") ? Ability.Grass | Ability.CustomWind : Ability.Grass;
        foreach (string keyword in material.keywords)
            result |= keyword switch
            {
                "DITHERING_ON" => Ability.Dithered,
                "_FLOODFILL_ON" => Ability.Flooded,
                "_SOFT_CLIP_ON" => Ability.Clipped,
                "EFFECT_GRAYSCALE" => Ability.Grey,
                _ => Ability.None,
            };
        // The presence of either property counts, not its amount: an emission of 0 still selects
        // the glowing program.
        return material.Properties.Has(emission) || material.Properties.Has(glow) ? result | Ability.Glowing : result;
    }

    /// <summary>Animals have scales, leaves and stones have grain. The shader of all bodies draws them, so that there is only one to prepare.</summary>
    static bool HasGrain(in SeenModel model, Ability abilities)
    {
        int layer = model.Renderer.Object.Layer;
        // Animals keep their scales at any distance, unless they are shown among widgets. Anything
        // else must be nearer than 30 and on one of the two layers.
        return abilities.HasFlag(Ability.Skinned) ? layer != LayerTable.Widgets : model.Distance < grainDistance && (layer == foliage || layer == obstacle);
    }

    /// <summary>Sets the values of a surface. Those of the renderer have priority, then those of the material, then the global ones.</summary>
    public void SetSurface(ShaderProgram program, Renderer? renderer, Material material)
    {
        int slot = firstFreeSlot;
        foreach (var value in program.SurfaceValues)
            switch (value.Kind)
            {
                case SurfaceKind.Texture:
                    // Each texture takes the next slot, so two of them get 8 and 9. The count
                    // starts again with each surface.
                    ShaderProgram.Bind(value.Place, slot++, brush.Card.IdOf(Picture(renderer, material, value.Id)));
                    break;
                case SurfaceKind.Matrix:
                    // Matrices are looked up in the material and then among the global values, not
                    // in the renderer's block.
                    ShaderProgram.Set(value, material.Properties.TryMatrix(value.Id, out var matrix) ? matrix : ShaderGlobals.Values.Matrix(value.Id));
                    break;
                default:
                    // A vector that is found nowhere takes the usual value for its id.
                    ShaderProgram.Set(value, Value(renderer, material, value.Id, out var given) ? given : SurfaceValue.Usual(value.Id));
                    break;
            }
        if (slot > firstFreeSlot) Rlgl.ActiveTextureSlot(0);
    }

    /// <summary>
    /// The search stops at the first place that has the id, so value is the one found there. False
    /// means that none has it.
    /// </summary>
    static bool Value(Renderer? renderer, Material material, int id, out Vector4 value) =>
        renderer.Alive()?.Block is { } own && own.TryVector(id, out value) || material.Properties.TryVector(id, out value)
            || ShaderGlobals.Values.TryVector(id, out value);

    static Texture? Picture(Renderer? renderer, Material material, int id) =>
        renderer.Alive()?.Block is { } own && own.TryTexture(id, out var texture) || material.Properties.TryTexture(id, out texture)
            ? texture : ShaderGlobals.Values.Texture(id);

    /// <summary>The first three columns of each matrix, which are enough to transform a point.</summary>
    ReadOnlySpan<Vector4> Rows(Matrix4x4[] matrices)
    {
        // Bones after the 64th are left out, as the array has no room for them.
        int count = Math.Min(matrices.Length, mostBones);
        for (int i = 0; i < count; i++)
        {
            ref readonly var m = ref matrices[i];
            // A point is multiplied from the left as a row, so each column yields one coordinate:
            // the new x is the dot product of (x, y, z, 1) with the first column. The fourth
            // column would only yield 1.
            bones[i * 3] = new(m.M11, m.M21, m.M31, m.M41);
            bones[i * 3 + 1] = new(m.M12, m.M22, m.M32, m.M42);
            bones[i * 3 + 2] = new(m.M13, m.M23, m.M33, m.M43);
        }
        return bones.AsSpan(0, count * 3);
    }
}
