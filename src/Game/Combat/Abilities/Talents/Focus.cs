namespace PexloGames.Abilities;

/// <summary>Talent: blocking restores more stamina.</summary>
public sealed class Focus : Talent
{
    const float shareOfBlockReward = 0.2f;

    protected override string Summary(string dino) => Say("Gain increased stamina when you Block successfully.");

    public override void OnInitialize() => AddTextParameter(level => Say("{0}% extra stamina.", StaminaIncrease(level)));

    public void OnSuccessfulBlock() => Self.Stamina += Percent(StaminaIncrease(Level)) * shareOfBlockReward;

    static int StaminaIncrease(int level) => 5 * level;
}
