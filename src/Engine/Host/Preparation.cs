using System.IO.Enumeration;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Prepares things in the background while the game starts, so that later frames seldom have to wait for them: it compiles code and reads
/// templates, models and the pictures of the interface. What the game needs before that is ready, it does itself, and waits.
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
        Run(() => PictureBook.Of(setup.Content).Open()); // the first picture of all needs them
        Run(() => setup.Code.Append(typeof(Preparation).Assembly).Append(typeof(Jitter2.World).Assembly).Sum(assembly => Compile(assembly) + CompileGeneric(assembly.ManifestModule)));
        Run(() => setup.Content.Names("templates").Count(path => setup.Content.Read("templates/" + path) is not null));
        Run(() => files.Count(file => ModelMeshes.First(ModelFile.At(file)) is not null));
    }

    static void Run(Func<int> work) => Background.Run(work, static _ => { }, static failure => Log.Warning($"Not all could be prepared: {failure.Message}"));

    /// <summary>Compiles all methods in advance and returns their number. Generic ones are compiled for each use.</summary>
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

    /// <summary>Compiles generic methods for the values with which this code uses them, and what such a type needs for itself.</summary>
    static int CompileGeneric(Module code)
    {
        const int referencesToMembers = 0x0A000000, usesOfGenericMethods = 0x2B000000;
        var done = new HashSet<MethodBase>();
        foreach (int table in (ReadOnlySpan<int>)[referencesToMembers, usesOfGenericMethods])
            for (int row = 1; TryResolve(code, table + row, out var used); row++)
            {
                if (used?.DeclaringType is not { } type) continue;

                if (type.GetGenericArguments().Any(IsValue))
                    foreach (var own in type.GetMethods(declared).Concat<MethodBase>(type.GetConstructors(declared)).Where(own => own == used || !own.IsPublic || own.IsSpecialName))
                        CompileOnce(own);
                else if (used.IsGenericMethod && used.GetGenericArguments().Any(IsValue)) CompileOnce(used);
            }
        return done.Count;

        static bool IsValue(Type type) => type.IsValueType;

        void CompileOnce(MethodBase method)
        {
            bool hasCode = !method.IsAbstract && (method.GetMethodImplementationFlags() & MethodImplAttributes.CodeTypeMask) == MethodImplAttributes.IL;
            if (!hasCode || method.ContainsGenericParameters || !done.Add(method)) return;

            var types = method.DeclaringType!.GetGenericArguments().Concat(method.IsGenericMethod ? method.GetGenericArguments() : []);
            RuntimeHelpers.PrepareMethod(method.MethodHandle, [.. types.Select(static type => type.TypeHandle)]);
        }
    }

    /// <summary>False behind the last row. What is no method, or has a meaning only inside of a generic one, is null.</summary>
    static bool TryResolve(Module code, int token, out MethodBase? method)
    {
        method = null;
        try
        {
            method = code.ResolveMember(token) as MethodBase;
        }
        catch (ArgumentOutOfRangeException)
        {
            return false;
        }
        catch (Exception e) when (e is ArgumentException or BadImageFormatException) { }
        return true;
    }
}
