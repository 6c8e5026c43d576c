/*
 * Checks how a component listens to a Signal: Hear lasts until Unhear or the component's end,
 * HearWhileOn also pauses while it is disabled. Ear appends what it is told to one string, so that
 * string shows which raises arrived and in what order. What touches the game runs inside game.Do.
 */
namespace PexloGames.Tests;

public sealed class Ear : Component
{
    public string Heard { get; private set; } = "";

    public void Note(string what) => Heard += what;
}

public sealed class SignalTests : IDisposable
{
    readonly GameHost game = new("Empty", new Dictionary<string, string> { ["scenes/Empty"] = "{}" });
    readonly Signal<string> signal = new();
    readonly Ear ear;

    public SignalTests() => ear = game.Do(() => new SceneObject("Listener").Add<Ear>());

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_component_listens_until_it_ends()
    {
        game.Do(() =>
        {
            ear.Hear(signal, ear.Note);
            ear.Hear(signal, ear.Note); // twice is once
            signal.Raise("a");
            // Hear takes no notice of Enabled, so "b" still arrives; the raises marked "-" must
            // not.
            ear.Enabled = false;
            signal.Raise("b");
            ear.Unhear(signal, ear.Note);
            signal.Raise("-");
            ear.Hear(signal, ear.Note);
            Objects.Destroy(ear.Object);
        });
        game.Frames(1);
        game.Do(() =>
        {
            signal.Raise("-");
            // A destroyed component must not be registered again, or IsHeard would stay true
            // below.
            ear.Hear(signal, ear.Note);
        });
        Assert.Equal("ab", ear.Heard);
        Assert.False(signal.IsHeard);
    }

    [Fact]
    public void It_can_listen_only_while_it_is_enabled()
    {
        game.Do(() => ear.HearWhileOn(signal, ear.Note));
        foreach (bool on in (bool[])[true, false, true])
            game.Do(() =>
            {
                ear.Enabled = on;
                // Asking again neither doubles the listener nor lets a disabled one hear: three
                // rounds give "on on ".
                ear.HearWhileOn(signal, ear.Note);
                signal.Raise(on ? "on " : "off ");
            });
        Assert.Equal("on on ", ear.Heard);
    }

    [Fact]
    public void Whoever_comes_or_goes_while_it_is_raised_changes_nothing_for_the_others()
    {
        game.Do(() =>
        {
            // A raise goes to those who listened when it began: the listener added here misses
            // "a", and Note still gets it although it has just been removed.
            ear.Hear(signal, _ =>
            {
                ear.Hear(signal, static _ => Assert.Fail("it came too late"));
                ear.Unhear(signal, ear.Note);
            });
            ear.Hear(signal, ear.Note);
            signal.Raise("a");
        });
        Assert.Equal("a", ear.Heard);
    }
}
