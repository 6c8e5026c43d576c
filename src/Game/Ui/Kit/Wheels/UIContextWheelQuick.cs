/*
 * Places its elements on a circle before it first opens, then shows and hides them on Toggle.
 * OnStarted looks up the local player's pawn and listens to its flying status, which closes an
 * open wheel.
 */
namespace PexloGames;

/// <summary>A wheel with fixed contents. It closes when the player flies.</summary>
public class UIContextWheelQuick : UIParent
{
    public List<SceneObject> contextElements = [];
    public float radius;

    /// <summary>In degrees.</summary>
    public float angleOffset;

    bool isInited;
    JoyPawn? heardPawn;

    /// <summary>True if it can also be opened in flight.</summary>
    protected virtual bool OpensInFlight => false;

    public void Init()
    {
        isInited = true;
        for (int i = 0; i < contextElements.Count; i++)
            contextElements[i].LocalPosition = new(WheelCircle.Point(i, contextElements.Count, radius, angleOffset), 0);
    }

    public override void Toggle()
    {
        if (Showing)
        {
            Hide();
            return;
        }
        // Checked after the hiding above, so that flight prevents opening but not closing.
        if (!OpensInFlight && heardPawn.Alive()?.isFlying == true) return;

        if (!isInited) Init();
        Show();
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        heardPawn = PlayerSpawner.instance?.localPlayerJoyPawn;
        Hear(heardPawn.Alive()?.OnFlyingStatusChanged, CloseInFlight);
    }

    /// <summary>
    /// Does not ask OpensInFlight: a wheel that may open in flight also closes if it is open when
    /// flying begins.
    /// </summary>
    void CloseInFlight()
    {
        if (Showing && heardPawn.Alive()?.isFlying == true) Hide();
    }
}
