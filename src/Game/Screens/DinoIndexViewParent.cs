/*
 * Stores the created screen in a per-game holder, through which instance hands it out, or null
 * while none is alive.
 */
namespace PexloGames;

/// <summary>The screen that shows all dinosaurs.</summary>
[Unfinished("it shows none")]
public sealed class DinoIndexViewParent : UIParent
{
    static readonly PerGame<DinoIndexViewParent?> only = new(() => null);

    public static DinoIndexViewParent? instance => only.Value.Alive();

    public void ShowDinoInIndexView(Dino dino) { }

    protected override void OnCreated()
    {
        base.OnCreated();
        only.Value = this;
    }
}
