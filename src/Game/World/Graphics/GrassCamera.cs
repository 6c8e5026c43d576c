namespace PexloGames;

/// <summary>Gives the grass's shader a picture of its surroundings, which the camera beside this component takes.</summary>
public sealed class GrassCamera : Component
{
    public Texture? renderTexture;

    // The shader's names for the picture and for the camera's position.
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
