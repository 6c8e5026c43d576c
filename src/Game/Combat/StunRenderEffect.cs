namespace PexloGames;

/// <summary>Makes a stunned fighter blue.</summary>
public sealed class StunRenderEffect(BattleEntity entity)
{
    const string colour = "_Color";

    static readonly Colour stunColor = new(0.2f, 0.3f, 1);

    readonly Dictionary<Renderer, PropertyBlock> before = [];
    bool isEnabled;

    public void SetEnabled(bool on)
    {
        if (on == isEnabled) return;

        isEnabled = on;
        if (on) Tint();
        else Restore();
    }

    void Tint()
    {
        var tinted = new PropertyBlock();
        foreach (var renderer in entity.Renderers)
        {
            var own = new PropertyBlock();
            renderer.ReadBlock(own);
            before[renderer] = own;
            tinted.CopyFrom(own);
            tinted.Set(colour, stunColor);
            renderer.SetBlock(tinted);
        }
    }

    void Restore()
    {
        foreach (var (renderer, own) in before) renderer.SetBlock(own);
        before.Clear();
    }
}
