/*
 * Turns text from content into Call objects that can be run later. Read passes each text to
 * ReadOne, which splits it with the pattern, finds the component type, checks the method's name,
 * then finds the target object and reads the argument. Each step needs the one before it; the
 * first that fails drops the call, mostly after telling the mistake.
 */
using System.Reflection;
using System.Text.RegularExpressions;

namespace Engine;

/// <summary>Reads calls: <c>"DinoCard.Pressed"</c> or <c>"Panel/Door.OpenFor(3)"</c>, one or a list.</summary>
sealed partial class CallReader(References? references)
{
    public Calls Read(ContentNode node, Context context)
    {
        var calls = new Calls();
        var written = node.Kind == ContentKind.List ? node.Items : [node];
        // A single text is read like a list of one, so its place also ends in [0]. Calls that fail
        // are left out, and the others keep their order.
        for (int i = 0; i < written.Count; i++)
            if (ReadOne(written[i], context.At(context.Place.Item(i))) is { } call) calls.list.Add(call);
        return calls;
    }

    Call? ReadOne(ContentNode node, Context context)
    {
        if (CallText().Match(node.Text) is not { Success: true } parts || context.From is not { } from)
        {
            Mistake.Tell(node, context.Place, $"{node} is not a call. Calls look like 'Component.Method' or 'Object/Component.Method(value)'");
            return null;
        }
        // "Panel/Door.OpenFor(3)" gives the path "Panel", the type "Door", the method "OpenFor"
        // and the argument "3".
        string path = parts.Groups[1].Value.TrimEnd('/');
        string typeName = parts.Groups[2].Value;
        string methodName = parts.Groups[3].Value;
        var argument = parts.Groups[4];
        if (TypeNames.Find(typeName, typeof(Component)) is not { } type)
        {
            Mistake.Tell(node, context.Place, $"there is no component '{typeName}'. There are: {Mistake.Choice(typeName, TypeNames.All(typeof(Component)))}");
            return null;
        }
        if (!ComponentType.Of[type].ByName.TryGetValue(methodName, out var method))
        {
            Mistake.Tell(node, context.Place,
                $"{typeName} has no method '{methodName}' that content may call. It has: {Mistake.Choice(methodName, ComponentType.Of[type].ByName.Keys)}");
            return null;
        }
        if (Target(from, path, type, context.Scope!) is not { } target)
        {
            // When a file is drawn alone, a path from the root cannot be found, so this is no
            // mistake to tell.
            if (context.Scope!.IsShownAlone && path.StartsWith('/')) return null;

            Mistake.Tell(node, context.Place, path == "" ? $"there is no {typeName} here or above" : $"there is no {typeName} at '{path}'");
            return null;
        }
        return new Call { target = target, method = methodName, argument = Argument(node, method, argument, context) };
    }

    /// <summary>Finds the component to call. Without an object's name it is searched on this object and its ancestors.</summary>
    Component? Target(SceneObject from, string path, Type type, Scope scope)
    {
        if (path != "") return references!.Find(from, path, scope)?.Get(type) as Component;

        // The search starts at the object itself, so the nearest component wins.
        for (SceneObject? here = from; here is not null; here = here.Parent)
            if (here.Get(type) is Component found) return found;
        return null;
    }

    object? Argument(ContentNode node, MethodInfo method, Group written, Context context)
    {
        if (method.GetParameters() is not [var parameter]) return null;
        if (!written.Success && !parameter.IsOptional)
        {
            Mistake.Tell(node, context.Place, $"{method.Name} wants a value: '{method.Name}({parameter.Name})'");
            // The call is kept despite the mistake, with a default such as 0 for an int.
            return parameter.ParameterType.IsValueType ? Activator.CreateInstance(parameter.ParameterType) : null;
        }
        if (!written.Success) return parameter.DefaultValue;

        // Quotes around the value are removed before it is read as the parameter's type, so 'abc'
        // becomes abc.
        return new ValueReader(references).TryRead(node.WithText(written.Value.Trim('\'')), parameter.ParameterType, context, out var value) ? value : null;
    }

    [GeneratedRegex(@"^(.*/)?(\w+)\.(\w+)(?:\((.*)\))?$")] private static partial Regex CallText();
}
