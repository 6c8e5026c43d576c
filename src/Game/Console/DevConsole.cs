namespace PexloGames;

/// <summary>Commands for whoever tests the game.</summary>
[Unfinished("there are no commands")]
public sealed class DevConsole : Component
{
    static readonly PerGame<DevConsole?> instance = new(() => null);

    public static DevConsole? Instance => instance.Value.Alive();

    public void SkipTutorial(int value) { }

    protected override void OnCreated() => instance.Value = this;

    /// <summary>Wild dinosaurs do not notice the player.</summary>
    public static bool PlayerIsInvisible => false;

    /// <summary>Nobody gets hungry or thirsty.</summary>
    public static bool SurvivalCountersDisabled => false;
}
