namespace PexloGames;

/// <summary>What players and the game say to everybody in the room.</summary>
[Unfinished("nobody speaks")]
public sealed class Chat : Component
{
    static readonly PerGame<Chat?> instance = new(() => null);

    public static Chat? Instance => instance.Value.Alive();

    public void AddKilledMessage(NetPlayer killer, NetPlayer killed) { }
    public void AddSurvivalDiedOfHungerMessage(NetPlayer player) { }
    public void AddSurvivalDiedOfThirstMessage(NetPlayer player) { }

    protected override void OnCreated() => instance.Value = this;
}
