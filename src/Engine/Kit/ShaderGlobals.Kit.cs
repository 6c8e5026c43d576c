/*
 * Passes further kinds of value, by name or by id, on to the one shared Values.
 */
using System.Numerics;

namespace Engine;

public static partial class ShaderGlobals
{
    public static void Set(string name, Matrix4x4 value) => Values.Set(name, value);
    public static void Set(int id, float value) => Values.Set(id, value);
    public static void Set(int id, Colour value) => Values.Set(id, value);
}
