namespace Engine;

/// <summary>Puts pictures on a screen. A game without one decides all the same what would be seen.</summary>
public interface IPainter
{
    /// <summary>Not when several frames are played between two pictures.</summary>
    bool WantsPicture { get; }

    void Begin();
    void Draw(CameraView view);

    /// <summary>Draws the list over everything, and shows the picture.</summary>
    void End(DrawList overAll);

    /// <summary>Takes the texture to where it is drawn from, before anybody sees it.</summary>
    void Prepare(Texture texture) { }

    /// <summary>The same in one of the next pictures.</summary>
    void Prepare(Mesh mesh) { }

    /// <summary>What the screen shows now.</summary>
    Texture Capture();
}
