/*
 * Hides all children of its object, then turns them on one by one over the set duration.
 */
namespace PexloGames;

/// <summary>Shows the objects of a building site one after the other.</summary>
public sealed class SeqDisplayHandler : Component
{
    public float constructDurationInMinutes = 1;

    Routine? arriving;

    public void StartConstruct()
    {
        // Also stops a sequence that still runs, so two never show blocks at the same time.
        Clear();
        arriving = Start(Arrive());
    }

    public void Clear()
    {
        Stop(arriving);
        foreach (var block in Object.Children) block.ActiveSelf = false;
    }

    protected override void OnCreated() => Clear();

    IEnumerator<Wait> Arrive()
    {
        var blocks = Object.GetAllChildren();
        foreach (var block in blocks)
        {
            block.ActiveSelf = true;
            // With 1 minute and 12 children, each step takes 5 seconds. The wait follows the
            // block, so the last one appears after 55 seconds.
            yield return Wait.RealSeconds(constructDurationInMinutes * 60 / blocks.Length);
        }
    }
}
