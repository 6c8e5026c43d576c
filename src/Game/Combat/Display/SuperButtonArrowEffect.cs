namespace PexloGames;

/// <summary>Arrows that point at the button of the strongest spell when there is enough stamina for it.</summary>
public sealed class SuperButtonArrowEffect : Component
{
    public SceneObject leftArrow = null!, rightArrow = null!;
    public Sprite? lockIcon;
    public int vibrato = 5;
    public float time = 2;
    public float elasticity = 1;
    public int scale = 2;

    bool isTweening;

    protected override void Tick()
    {
        if (Game.LocalDinoBattleEntity is not { } ridden) return;

        bool isFull = ridden.Stamina >= 1 && lockIcon.Alive() is not { IsActive: true }; // the next mount may not have learnt it
        if (isFull == isTweening) return;

        isTweening = isFull;
        Nudge(leftArrow, -1);
        Nudge(rightArrow, 1);
    }

    void Nudge(SceneObject arrow, int direction)
    {
        if (isTweening) arrow.PunchPosition(Vector3.Transform(Vector3.UnitX, arrow.LocalRotation) * (direction * scale), time, vibrato, elasticity).Loop();
        else Tweens.KillOf(arrow, complete: true);
    }
}
