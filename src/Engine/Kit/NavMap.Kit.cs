/*
 * Takes in further crossings, such as those of a NavLink after a bake, then places the links and
 * raises the version.
 */
namespace Engine;

partial class NavMap
{
    public void AddLinks(IEnumerable<NavCrossing> more)
    {
        links.AddRange(more);
        PlaceLinks();
        Version++;
    }
}
