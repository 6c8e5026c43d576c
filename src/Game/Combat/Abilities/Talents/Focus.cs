namespace PexloGames.Abilities;

/// <summary>Talent: blocking restores more stamina.</summary>
public sealed class Focus : Talent
{
    const float shareOfBlockReward = 0.2f;

    protected override string Summary(string dino) => Say("Gain increased stamina when you Block successfully.");

    public override void OnInitialize() => AddTextParameter(level => Say("{0}% extra stamina.", StaminaIncrease(level)));

    /// <summary>What it adds to the stamina for each blocked attack.</summary>
    public float Reward => Percent(StaminaIncrease(Level)) * shareOfBlockReward;

    public void OnSuccessfulBlock() => Self.Stamina += Reward;

    static int StaminaIncrease(int level) => 5 * level;
}
