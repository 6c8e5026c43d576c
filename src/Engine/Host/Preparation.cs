using System.IO.Enumeration;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Prepares things in the background while the game starts, so that later frames seldom have to wait for them: it compiles code and reads
/// templates and models. What the game needs before that is ready, it does itself, and waits.
/// </summary>
public static class Preparation
{
    const BindingFlags declared = BindingFlags.DeclaredOnly | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Instance | BindingFlags.Static;

    /// <param name="models">Their paths below content/made. A star stands for any letters.</param>
    public static void Begin(params string[] models)
    {
        var setup = RunningGame.Current.Setup;
        string[] files = [.. setup.Content.Names("made", ".glb")
            .Where(path => models.Any(wanted => FileSystemName.MatchesSimpleExpression(wanted, path, ignoreCase: false)))
            .Select(path => setup.Content.FullPath($"made/{path}.glb"))];
        Run(() => setup.Code.Append(typeof(Preparation).Assembly).Sum(Compile));
        Run(() => setup.Content.Names("templates").Count(path => setup.Content.Read("templates/" + path) is not null));
        Run(() => files.Count(file => ModelMeshes.First(ModelFile.At(file)) is not null));
    }

    static void Run(Func<int> work) => Background.Run(work, static _ => { }, static failure => Log.Warning($"Not all could be prepared: {failure.Message}"));

    /// <summary>
    /// Compiles all methods in advance and returns their number. Generic ones are left out, because they are compiled for each use.
    /// </summary>
    static int Compile(Assembly code)
    {
        MethodBase[] methods = [.. code.GetTypes()
            .SelectMany(type => type.GetMethods(declared).Concat<MethodBase>(type.GetConstructors(declared)))
            .Where(method => !method.ContainsGenericParameters && method.GetMethodBody() is not null)];
        foreach (var method in methods)
        {
            method.MethodHandle.GetFunctionPointer(); // without it, what implements an interface is left out, and so are all routines
            RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
        return methods.Length;
    }
}
