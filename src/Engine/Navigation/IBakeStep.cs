namespace Engine;

/// <summary>A component that looks different while the walkable ground is worked out: a bridge shows its plain deck.</summary>
public interface IBakeStep : IComponent
{
    void PrepareForBake();
    void PostBake();
}
