namespace PexloGames;

/// <summary>Draws a sprite with less colour, or in grey.</summary>
sealed partial class Greyness(Sprite sprite)
{
    const string saturationName = "_Saturation", greyscale = "EFFECT_GRAYSCALE";

    /// <summary>1 is full colour, 0 is grey.</summary>
    public float Saturation { get; set; } = 1;

    public Sprite Sprite => sprite;

    public void Begin() => sprite.Drawing.Add(Draw);

    /// <summary>Sets the material that can draw in grey.</summary>
    public void UseMaterial(Material? material) => sprite.material = material ?? Assets.Load<Material>("interface/Greyable");

    public void BeColoured() => sprite.material = null;

    public Tween To(float saturation, float seconds) => Tweens.To(() => Saturation, s => Saturation = s, saturation, seconds, sprite);

    void Draw(Material material)
    {
        material.Set(saturationName, Saturation);
        material.SetKeyword(greyscale, true);
    }
}
