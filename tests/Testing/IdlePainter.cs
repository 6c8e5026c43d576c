namespace PexloGames.Tests;

/// <summary>Prepares all pictures as for a window, but draws nothing.</summary>
public sealed class IdlePainter : IPainter
{
    public bool WantsPicture => true;
    public void Begin() { }
    public void Draw(CameraView view) { }
    public void End(DrawList overAll) { }
    public Texture Capture() => Texture.SoftDot;
}
