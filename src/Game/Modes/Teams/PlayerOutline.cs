namespace PexloGames;

/// <summary>Draws outlines around other players' dinosaurs: blue for allies, red for enemies. They are fine on those who are near.</summary>
public static class PlayerOutline
{
    public enum TeamColor { Red, Blue }

    const float fullWidthFrom = 40;

    public static void Apply(Renderer renderer, TeamColor team)
    {
        var outline = LoadBaseMaterial();
        renderer.materials = [.. renderer.OwnMaterials.Select(Outlined)];

        Material Outlined(Material old)
        {
            if (old.Float("_Mode") > 0) return old;

            var made = new Material(old) { shader = outline.shader };
            made.Set("_OutlineColor", GetColor(team));
            made.Set("_OutlineFullAt", fullWidthFrom);
            return made;
        }
    }

    public static Colour GetColor(TeamColor team) => team switch
    {
        TeamColor.Blue => new(0, 0, 1),
        TeamColor.Red => new(1, 0, 0),
        _ => Colour.White,
    };

    public static Material LoadBaseMaterial() => Assets.Load<Material>("PlayerOutline")!;
}
