namespace PexloGames;

/// <summary>Lets people talk with the player.</summary>
[Unfinished("nobody talks")]
public sealed class DialogueManager : Component
{
    static readonly PerGame<DialogueManager?> instance = new(() => null);

    public event Action? OnConversationFinished { add { } remove { } }

    public static DialogueManager? Instance => instance.Value.Alive();

    protected override void OnCreated() => instance.Value = this;
}
