namespace Engine;

/// <summary>Draws pictures on a screen. Without one, visibility is still calculated.</summary>
public interface IPainter
{
    /// <summary>False if more frames are simulated before the next picture.</summary>
    bool WantsPicture { get; }

    void Begin();
    void Draw(CameraView view);

    /// <summary>Draws the list over everything and shows the picture.</summary>
    void End(DrawList overAll);

    /// <summary>Uploads a texture before it is visible.</summary>
    void Prepare(Texture texture) { }

    /// <summary>Uploads a mesh before it is visible, in one of the next pictures.</summary>
    void Prepare(Mesh mesh) { }

    /// <summary>Copies the content of the screen.</summary>
    Texture Capture();
}
