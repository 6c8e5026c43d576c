/*
 * Keeps one material per shader name for each game, created at the first request, and offers
 * another name for SetKeyword.
 */
namespace Engine;

public static class MaterialExtensions
{
    static readonly PerGame<Dictionary<string, Material>> temporaryMaterials = new(() => []);

    /// <summary>One material per shader, for short use.</summary>
    public static Material GetTemporary(string shaderName)
    {
        var known = temporaryMaterials.Value;
        // Later callers get the same material, with whatever earlier ones changed in it.
        return known.TryGetValue(shaderName, out var material) ? material : known[shaderName] = new Material(shaderName);
    }

    public static void ToggleKeyword(this Material material, string keyword, bool isEnabled) => material.SetKeyword(keyword, isEnabled);
}
