/*
 * Holds the lists of options and finds the option that a worn material belongs to. Lookups go
 * through the lists in order and return the first match; without one they log a message and return
 * a first entry, so the lists of hairstyles, colours and outfits must not be empty. Unlocks are
 * separate from the lists: static methods keep them in the plain preferences under the ID of the
 * option.
 */
namespace PexloGames;

/// <summary>All options for the look of characters.</summary>
public sealed partial class AppearanceDatabaseSO : DataAsset
{
    const string unlockedKey = "Accessory_";

    public List<HairStyle> HairStyles = [];
    public List<Outfit> Outfits = [];
    public List<AccessorySet> Accessories = [];
    public List<Skintone> Skintones = [];

    /// <summary>All materials without repeats. Their order gives them their numbers in messages, so it has to be the same in every game.</summary>
    public List<Material?> Scrape()
    {
        var colours = HairStyles.SelectMany(style => style.colors.Select(colour => colour.material));
        var clothes = Outfits.SelectMany(outfit => new[] { outfit.top, outfit.bottom });
        var skins = Skintones.Select(skin => skin.material);
        var accessories = Accessories.SelectMany(set => new[] { set.earPiece, set.lens, set.shoulderPad });
        // Distinct keeps the first occurrence: colours A, B and clothes B, C give A, B, C.
        // Inserting or moving an option shifts the numbers of the materials after it. Missing
        // materials together take up one null entry.
        return [.. colours.Concat(clothes).Concat(skins).Concat(accessories).Distinct()];
    }

    public HairStyle GetHairStyleFromColor(Material? hairColor)
    {
        foreach (var style in HairStyles)
            if (style.colors.Exists(colour => colour.material == hairColor)) return style;

        Debug.LogWarning("Failed to find matching HairStyle for : " + hairColor?.AssetName);
        return HairStyles[0];
    }

    public HairColor GetHaircolorFromMaterial(Material? material)
    {
        foreach (var style in HairStyles)
            foreach (var colour in style.colors)
                if (colour.material == material) return colour;

        Debug.LogError("Failed to find matching HairColor that uses Material: " + material?.AssetName);
        return HairStyles[0].colors[0];
    }

    /// <summary>The material for the same colour in another hairstyle, so that the colour stays when the style changes.</summary>
    public Material? GetMatchingColorMaterialInOtherStyle(Material? material, HairStyle style)
    {
        // This style takes its first colour without comparing names. The test is on the exact name
        // in the content, so renaming the style there ends the exception.
        if (style.name == "Bald Male") return style.colors[0].material;

        // Colours are matched by name because each style has its own materials. For an unknown
        // material the name is that of the very first colour, which the lookup falls back to.
        string name = GetHaircolorFromMaterial(material).name;
        foreach (var colour in style.colors)
            if (colour.name == name) return colour.material;

        Debug.LogWarning("Failed to find matching Material for Material: " + material?.AssetName);
        return style.colors[0].material;
    }

    /// <summary>
    /// Compares tops only; where two outfits share a top, the earlier one is returned.
    /// </summary>
    public Outfit GetOutfitFromMaterial(Material? shirtMaterial)
    {
        foreach (var outfit in Outfits)
            if (outfit.top == shirtMaterial) return outfit;

        Debug.LogError("Failed to find Outfit from material: " + shirtMaterial?.AssetName);
        return Outfits[0];
    }

    public static void UnlockAccessory(IHasUniqueID option) => Preferences.Plain.SetBool(unlockedKey + option.ID, true);
    public static bool IsAccessoryUnlocked(IHasUniqueID option) => Preferences.Plain.GetBool(unlockedKey + option.ID);
}
