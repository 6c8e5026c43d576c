namespace PexloGames;

/// <summary>Toggles a dinosaur's animations: E for eating, I for injured.</summary>
public sealed class DinoAnimationTestComponent : Component
{
    public Animator anim = null!;

    protected override void Tick()
    {
        if (Input.WentDown(Key.E)) Flip(AnimationManager.EATING);
        if (Input.WentDown(Key.I)) Flip(AnimationManager.INJURED);
    }

    void Flip(int parameter) => anim.SetBool(parameter, !anim.GetBool(parameter));
}
