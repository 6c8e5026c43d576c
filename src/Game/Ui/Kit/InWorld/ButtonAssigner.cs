/*
 * Checks on start that JoyPawn has a public method of this name, without parameters and marked
 * ByName, and only then connects the button.
 */
namespace PexloGames;

/// <summary>Connects a button with a method of the player's character, by name.</summary>
public sealed class ButtonAssigner : Component
{
    public string methodName = "";

    protected override void OnStarted()
    {
        if (PlayerSpawner.instance is not { } spawner) return;

        if (typeof(JoyPawn).GetMethod(methodName, Type.EmptyTypes)?.IsDefined(typeof(ByNameAttribute), inherit: true) == true)
            Object.Get<Button>()?.Clicks.Add(() => Act(spawner));
        else Debug.LogError($"The player's body has nothing named '{methodName}' that a button may do", this);
    }

    void Act(PlayerSpawner spawner)
    {
        // The pawn is looked up on each click, so a replaced pawn is still reached, and without
        // one the click does nothing.
        if (spawner.localPlayerJoyPawn.Alive() is { } pawn) Objects.Send(pawn.Object, methodName);
    }
}
