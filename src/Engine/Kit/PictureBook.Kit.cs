/*
 * Lets callers list the keys of places without reaching the places themselves.
 */
namespace Engine;

partial class PictureBook
{
    public IEnumerable<string> Names => places.Keys;
}
