namespace PexloGames;

/// <summary>Shows the grass a picture of what happens around it, taken by the camera beside it.</summary>
public sealed class GrassCamera : Component
{
    public Texture? renderTexture;

    // Under which names the grass asks for the picture, and for where it was taken.
    public string textureName = "";
    public string positionName = "";

    public float grassMaxWidth = 0.1f;
    public float grassRadius = 1;
    public Colour grassColor = Colour.White;

    protected override void OnEnabled()
    {
        ShaderGlobals.Set("_GrassMaxWidth", grassMaxWidth);
        ShaderGlobals.Set("_GrassRadius", grassRadius);
        ShaderGlobals.Set("_GrassColor", grassColor);
        if (renderTexture is not null && textureName != "") ShaderGlobals.Set(textureName, renderTexture);
        if (positionName != "") ShaderGlobals.Set(positionName, new Vector4(Object.Position, 0));
    }
}
