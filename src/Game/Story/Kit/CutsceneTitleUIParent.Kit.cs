namespace PexloGames;

public partial class CutsceneTitleUIParent
{
    /// <summary>True if the object is put back to the starting position in every frame.</summary>
    public bool moveOnStart;
    public Vector3 startingPosition;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        PutBack();
    }

    protected override void Tick() => PutBack();

    void PutBack()
    {
        if (moveOnStart) Object.LocalPosition = startingPosition;
    }

    public Panel? titlePanel;
}
