namespace PexloGames;

/// <summary>Leads through the capture of a wild dinosaur, from the first throw to its end.</summary>
[Unfinished("nothing can be captured")]
public sealed class TamingStateMachine : StateMachine
{
    static readonly PerGame<TamingStateMachine?> live = new(() => null);

    public OrderedDictionary<TamingStateName, State> tamingStateMachineDictionary = [];

    public static TamingStateMachine? instance => live.Value.Alive();

    protected override void OnCreated() => live.Value = this;
}
