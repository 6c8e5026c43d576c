/*
 * Tells whether a shader reads a value of a given name, which Material.Has asks once it finds none
 * stored in the material. Names common to all shaders lie in one set, the rest in a set per
 * shader.
 */
using System.Collections.Frozen;

namespace Engine;

/// <summary>The names of values and keywords that materials and shaders share.</summary>
static class ShaderContract
{
    static readonly FrozenSet<string> everywhere = FrozenSet.Create(
        "_Color", "_MainTex", "_MainTex_ST", "_DitherAmount", "_DitherInWay", "_FloodFill", "_FloodFillTint", "_EmissionAmount", "_GlowStrength",
        "_Clip", "_ClipCircle", "_ClipCorners", "_Cull", "_Mode");

    static readonly FrozenDictionary<string, FrozenSet<string>> special = new Dictionary<string, FrozenSet<string>>
    {
        ["Outline"] = FrozenSet.Create("_OutlineColor", "_OutlineFullAt"),
        ["Water"] = FrozenSet.Create("_Shallow", "_Deep", "_Flow", "_FoamOnly"),
        ["Particle"] = FrozenSet.Create("_Additive"),
        ["Line"] = FrozenSet.Create("_Additive", "_Unhidden"),
        ["Grass"] = FrozenSet.Create("_Scale"),
        ["Widget"] = FrozenSet.Create("_Saturation"),
    }.ToFrozenDictionary();

    /// <summary>
    /// A shader without an entry of its own, such as Model, has the common names only: "_Flow"
    /// gives true for Water and false for Model.
    /// </summary>
    public static bool Reads(string shader, string name) =>
        everywhere.Contains(name) || special.TryGetValue(shader, out var names) && names.Contains(name);
}
