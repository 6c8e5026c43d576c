namespace PexloGames;

/// <summary>Hides particles while a loading screen shows, and outside the list that they belong to, because they would be drawn over everything.</summary>
public sealed partial class ShopGlowEffect : Component
{
    public ParticleSystem? particleSystem;

    ParticleSystem? Glow => particleSystem.Alive() ?? Object.Get<ParticleSystem>();

    public void EnableParticles() => Glow?.Play();
    public void DisableParticles() => Glow?.Stop(clear: true);

    protected override void LateTick()
    {
        if (Object.Get<ParticleRenderer>() is { } glitter)
            glitter.Enabled = Panel.ClipAround(Object) is not { } shown || shown.Contains(Object.Position.AsVector2());
    }

    protected override void OnEnabled()
    {
        if (LoadingScreenController.Instance is not { } screen) return;

        HearWhileOn(screen.OnFadeInStart, DisableParticles);
        HearWhileOn(screen.OnFadeOutComplete, EnableParticles);
        StayDark(screen);
    }

    partial void StayDark(LoadingScreenController screen);
}
