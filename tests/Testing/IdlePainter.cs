namespace PexloGames.Tests;

/// <summary>Lets the game gather land and paint widgets as it does for a window, and draws nothing.</summary>
public sealed class IdlePainter : IPainter
{
    public bool WantsPicture => true;
    public void Begin() { }
    public void Draw(CameraView view) { }
    public void End(DrawList overAll) { }
    public Texture Capture() => Texture.SoftDot;
}
