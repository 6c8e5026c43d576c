/*
 * Empties the anchors by passing null to Set.
 */
namespace Engine;

public partial class Anchors
{
    public void Clear() => Set(null);
}
