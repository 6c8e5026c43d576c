using System.Reflection;
using System.Text.RegularExpressions;

namespace PexloGames.Tests;

/// <summary>
/// What lies in a folder Kit is there for makers of new scenes, and the running game does without it. That code elsewhere keeps away from it
/// is told by an analyser when it is built.
/// </summary>
public partial class KitTests
{
    static readonly Assembly[] code = [typeof(SceneObject).Assembly, typeof(Game).Assembly];

    /// <summary>As the compiler has listed them: <c>Engine.Panel</c>, <c>Engine.Panel.Open(Door,Single)</c>.</summary>
    static readonly HashSet<string> kit =
        [.. code.SelectMany(static assembly => assembly.GetCustomAttributes<AssemblyMetadataAttribute>()).Where(static mark => mark.Key == "Kit").Select(static mark => mark.Value!)];

    readonly HashSet<string> inContent = [.. NamesInContent()];

    readonly HashSet<string> inPrograms =
        [.. new[] { "src/Desktop", "src/Engine.Desktop", "tools", "bench" }.SelectMany(static part => WordsIn(part, "*.cs"))];

    readonly HashSet<string> inTexts = [.. WordsIn("content", "*.json"), .. WordsIn("content/source", "*.txt")];

    [Fact]
    public void What_lies_outside_is_used_by_the_game()
    {
        var used = new UsedCode(code, IsNamed, IsKit);
        Type[] all = [.. code.SelectMany(static assembly => assembly.GetTypes()).Where(type => IsOurs(type) && !IsKit(type))];
        string[] unused =
        [
            .. all.Where(type => !type.IsNested && !used.Has(type) && !HasOnlyConstants(type)).Select(static type => type.Name),
            .. all.Where(used.Has).SelectMany(UsedCode.Members).Where(member => !IsKit(member) && !used.Has(member)).Select(static member => $"{member.DeclaringType!.Name}.{member.Name}"),
        ];
        Assert.True(unused.Length == 0, $"Nothing uses these: move them into a folder Kit, or let them go: {string.Join(", ", unused)}");
    }

    /// <summary>One side of an <c>if</c> that asks for such a flag never runs.</summary>
    [Fact]
    public void Every_flag_outside_is_set_by_somebody()
    {
        string[] unset =
        [
            .. from flag in new UsedCode(code, IsNamed, IsKit).FlagsThatNobodySets()
               let name = $"{flag.DeclaringType!.Name}.{flag.Name}"
               where !IsKit(flag) && !inContent.Contains(flag.Name) && !inPrograms.Contains(flag.Name)
               select name,
        ];
        Assert.True(unset.Length == 0, $"Nobody ever sets these: move them into a folder Kit with what they do, or let them go: {string.Join(", ", unset)}");
    }

    [Fact]
    public void Content_names_nothing_of_it()
    {
        string[] named =
        [
            .. from type in code.SelectMany(static assembly => assembly.GetTypes()).Where(IsOurs)
               from member in UsedCode.Members(type).Where(static member => member.IsDefined(typeof(ByNameAttribute))).Append(type)
               where !type.IsEnum && IsKit(member) && inContent.Contains(NameOf(member))
               select NameOf(member),
        ];
        Assert.True(named.Length == 0, $"Content uses these: move them out of their folder Kit: {string.Join(", ", named)}");
    }

    /// <summary>
    /// The programs may use any of their words as a name of a member, and write names into content that they make. What may be called by
    /// name is named by any text, because clips have lists of their own.
    /// </summary>
    bool IsNamed(MemberInfo member) => member switch
    {
        Type { IsNested: true } => inContent.Contains(NameOf(member)),
        Type => inContent.Contains(NameOf(member)) || inPrograms.Contains(NameOf(member)),
        _ => inPrograms.Contains(NameOf(member)) || member.IsDefined(typeof(ByNameAttribute)) && inTexts.Contains(member.Name),
    };

    static string NameOf(MemberInfo member) => member.Name.Split('`')[0].Split('.')[^1];

    static bool IsOurs(Type type) => type.Namespace?.Split('.')[0] is "Engine" or "PexloGames" && !type.Name.Contains('<');

    static bool IsKit(MemberInfo member) => member switch
    {
        Type { IsNested: true } type => IsKit(type.DeclaringType!) || kit.Contains(type.FullName!),
        Type type => kit.Contains(type.FullName ?? type.Name),
        MethodInfo { IsSpecialName: true } method when method.Name.Split('_', 2) is ["get" or "set", var name] =>
            kit.Contains($"{method.DeclaringType!.FullName}.{name}"),
        MethodInfo method => kit.Contains($"{method.DeclaringType!.FullName}.{method.Name}({string.Join(",", method.GetParameters().Select(static parameter => parameter.ParameterType.Name))})"),
        _ => kit.Contains($"{member.DeclaringType!.FullName}.{member.Name}"),
    };

    /// <summary>Built code holds their values, not their names.</summary>
    static bool HasOnlyConstants(Type type) => type.GetMembers(UsedCode.Own).All(static member => member is FieldInfo { IsLiteral: true });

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
        if (TypeOrCall().Match(node.Text) is not { Success: true } found) yield break;

        yield return found.Groups[1].Value;
        yield return found.Groups[2].Value;
    }

    static IEnumerable<string> WordsIn(string folder, string files) =>
        from file in Directory.GetFiles(Repository.Folder(folder), files, SearchOption.AllDirectories)
        from name in Name().Matches(File.ReadAllText(file))
        select name.Value;

    /// <summary>As in <c>Rider</c>, <c>Panel/Door</c> or <c>Panel/Door.OpenFor(3)</c>.</summary>
    [GeneratedRegex(@"^(?:.*/)?(\w+)(?:\.(\w+)(?:\(.*\))?)?$")] private static partial Regex TypeOrCall();

    [GeneratedRegex(@"(?<!//.*)\w+")] private static partial Regex Name();
}
