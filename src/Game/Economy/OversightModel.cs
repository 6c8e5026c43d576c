namespace PexloGames;

/// <summary>Pays the player, and keeps his rank.</summary>
[Order(Created = -900)]
[Unfinished("cannot offer gems for what is missing")]
public sealed class OversightModel : Component
{
    static readonly PerGame<OversightModel?> instance = new(() => null);

    public static OversightModel Instance => instance.Value.Alive()!;

    public PlayerXpBank PlayerXpBank { get; private set; } = null!;
    public ProgressQuestController StoryQuestController => field = field.Alive() ?? Object.Get<ProgressQuestController>()!;

    protected override void OnCreated()
    {
        instance.Value = this;
        PlayerXpBank = new PlayerXpBank();
    }
}
