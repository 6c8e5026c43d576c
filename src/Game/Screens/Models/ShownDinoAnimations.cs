namespace PexloGames;

/// <summary>The animations of dinosaurs on pages: mostly looking around, sometimes an attack or a short flight.</summary>
public static class ShownDinoAnimations
{
    const int calmWeight = 5;

    public static void Enliven(Dino shown)
    {
        List<WeightedCharacterAnimData> all =
        [
            new(new TriggerCharacterAnimation("LookRound"), calmWeight),
            new(new TriggerCharacterAnimation("BareTeeth"), 1),
            new(new TriggerCharacterAnimation("attack1"), 1),
            new(new TriggerCharacterAnimation("attack2"), 1),
        ];
        if (shown.canFly) all.Add(new(new FlyingCharacterAnimation(5, 4), 2));

        var life = shown.Object.Add<DisplayHorseAnimator>();
        life.SetCharacterToAnimate(all);
        life.PlayAnimationAfterRandomWait();
    }
}
