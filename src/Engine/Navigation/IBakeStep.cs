namespace Engine;

/// <summary>A component that changes while the map is built, for example a bridge that only shows its deck.</summary>
public interface IBakeStep : IComponent
{
    void PrepareForBake();
    void PostBake();
}
