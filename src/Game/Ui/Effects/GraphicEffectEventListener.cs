namespace PexloGames;

/// <summary>Marks a widget whose effects answer the emitter above it.</summary>
[Unfinished("effects do not answer yet")]
public sealed class GraphicEffectEventListener : Component
{
    public void Do(GraphicEffectEvents e) { }
    public void DoImmediate(GraphicEffectEvents e) { }
}
