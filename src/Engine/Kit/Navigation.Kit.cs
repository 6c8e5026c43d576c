namespace Engine;

public static partial class Navigation
{
    /// <summary>The number of an area, for masks (<c>1 &lt;&lt; number</c>), or -1.</summary>
    public static int AreaNamed(string name) => NavAreas.Index(name);
}
