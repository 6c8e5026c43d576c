using System.Reflection;
using System.Reflection.Emit;
using System.Text.RegularExpressions;

namespace PexloGames.Tests;

public partial class SceneKitTests
{
    const BindingFlags own = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Dictionary<short, OperandType> operands =
        typeof(OpCodes).GetFields().Select(static field => (OpCode)field.GetValue(null)!).ToDictionary(static code => code.Value, static code => code.OperandType);

    /// <summary>In use is what content names, what the programs name, and whatever those name in turn.</summary>
    [Fact]
    public void The_kit_for_makers_of_scenes_is_what_nothing_uses()
    {
        Type[] all = [.. new[] { typeof(SceneObject), typeof(Game) }.SelectMany(static type => type.Assembly.GetTypes())
            .Where(static type => !type.IsNested && type.Namespace?.Split('.')[0] is "Engine" or "PexloGames")];
        HashSet<string> named = [.. NamesInContent(), .. NamesInPrograms()];
        HashSet<Type> used = [typeof(SceneKitAttribute), .. all.Where(type => named.Contains(type.Name.Split('`')[0]))];
        for (var next = new Queue<Type>(used); next.TryDequeue(out var type);)
            foreach (var other in NamedBy(type).SelectMany(Outermost))
                if (used.Add(other)) next.Enqueue(other);

        string wrong = Names("Nothing uses these: mark them with [SceneKit], or let them go", all.Where(type => !used.Contains(type) && !IsKit(type) && !HasOnlyConstants(type)))
            + Names("These are in use: take away their [SceneKit]", all.Where(type => used.Contains(type) && IsKit(type)));
        Assert.True(wrong == "", wrong);
    }

    static string Names(string what, IEnumerable<Type> types) => types.Any() ? $"{what}: {string.Join(", ", types.Select(static type => type.Name))}\n" : "";

    static bool IsKit(Type type) => type.IsDefined(typeof(SceneKitAttribute));

    /// <summary>Built code holds their values, not their names.</summary>
    static bool HasOnlyConstants(Type type) => type.GetMembers(own).All(static member => member is FieldInfo { IsLiteral: true });

    static IEnumerable<string> NamesInContent()
    {
        foreach (string part in (string[])["scenes", "templates", "assets"])
            foreach (string file in Directory.GetFiles(Repository.Folder("content/" + part), "*.json", SearchOption.AllDirectories))
                foreach (string name in NamesIn(ContentNode.Parse(file, File.ReadAllText(file)))) yield return name;
    }

    /// <summary>The names of components and types. An object may be called like a type without being one.</summary>
    static IEnumerable<string> NamesIn(ContentNode node)
    {
        foreach (var (key, value) in node.Fields)
        {
            if (key != "children")
                foreach (string name in key.Split('.', '/')) yield return name;
            foreach (string name in key == "children" ? value.Fields.Values.SelectMany(NamesIn) : NamesIn(value)) yield return name;
        }
        foreach (string name in node.Items.SelectMany(NamesIn)) yield return name;
        if (TypeOrCall().Match(node.Text) is { Success: true } found) yield return found.Groups[1].Value;
    }

    static IEnumerable<string> NamesInPrograms() =>
        from part in (string[])["src/Desktop", "src/Engine.Desktop", "tools", "bench"]
        from file in Directory.GetFiles(Repository.Folder(part), "*.cs", SearchOption.AllDirectories)
        from name in Name().Matches(File.ReadAllText(file))
        select name.Value;

    static IEnumerable<Type?> NamedBy(Type type) =>
    [
        type.BaseType, .. type.GetInterfaces(),
        .. type.GetMembers(own).Append(type).SelectMany(static member => member.GetCustomAttributesData()).Select(static mark => mark.AttributeType),
        .. type.GetFields(own).Select(static field => field.FieldType),
        .. type.GetMethods(own).SelectMany(static method => NamedBy(method).Append(method.ReturnType)),
        .. type.GetConstructors(own).SelectMany(NamedBy),
        .. type.GetNestedTypes(own).SelectMany(NamedBy),
    ];

    static IEnumerable<Type?> NamedBy(MethodBase method)
    {
        foreach (var parameter in method.GetParameters()) yield return parameter.ParameterType;
        if (method.GetMethodBody() is not { } body) yield break;

        foreach (var local in body.LocalVariables) yield return local.LocalType;
        byte[] code = body.GetILAsByteArray()!;
        for (int i = 0; i < code.Length;)
        {
            var operand = operands[code[i] == 0xFE ? (short)(0xFE00 | code[++i]) : code[i]];
            i++;
            if (operand is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType or OperandType.InlineTok)
            {
                var member = method.Module.ResolveMember(BitConverter.ToInt32(code, i), method.DeclaringType!.GetGenericArguments(),
                    method.IsGenericMethod ? method.GetGenericArguments() : null);
                yield return member as Type ?? member!.DeclaringType;
                if (member is MethodInfo called)
                    foreach (var argument in called.GetGenericArguments().Append(called.ReturnType)) yield return argument;
            }
            i += operand switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, i),
                _ => 4,
            };
        }
    }

    /// <summary>The types of which this one is made, without what they lie in: a list of wheels is a wheel.</summary>
    static IEnumerable<Type> Outermost(Type? type)
    {
        if (type is null || type.IsGenericParameter) return [];
        if (type.HasElementType) return Outermost(type.GetElementType());
        if (type.IsConstructedGenericType) return [.. type.GetGenericArguments().SelectMany(Outermost), .. Outermost(type.GetGenericTypeDefinition())];
        return type.IsNested ? Outermost(type.DeclaringType) : [type];
    }

    /// <summary>As in <c>Rider</c>, <c>Panel/Door</c> or <c>Panel/Door.OpenFor(3)</c>.</summary>
    [GeneratedRegex(@"^(?:.*/)?(\w+)(?:\.\w+(?:\(.*\))?)?$")] private static partial Regex TypeOrCall();

    [GeneratedRegex(@"(?<!//.*)\w+")] private static partial Regex Name();
}
