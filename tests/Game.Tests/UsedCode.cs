using System.Reflection;
using System.Reflection.Emit;

namespace PexloGames.Tests;

/// <summary>
/// What of some assemblies can ever run: it begins with what is named from outside, and goes on to whatever that names, calls or creates.
/// A component is only in use if something makes it; to ask for one is not enough. Neither is it to fill a field that nobody reads.
/// </summary>
public sealed class UsedCode
{
    public const BindingFlags Own = BindingFlags.Static | BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Dictionary<short, OpCode> codes =
        typeof(OpCodes).GetFields().Select(static field => (OpCode)field.GetValue(null)!).ToDictionary(static code => code.Value);

    readonly HashSet<Assembly> assemblies;
    readonly Func<MemberInfo, bool> isLeftOut;
    readonly HashSet<Type> types = [];
    readonly HashSet<MethodBase> named, called = [], methods = [];
    readonly HashSet<FieldInfo> fields;
    readonly Queue<MethodBase> unread = [];

    /// <summary>By a method: those that override or implement it. By one of these: the others.</summary>
    readonly ILookup<MethodBase, MethodBase> answering, answered;
    readonly Dictionary<MethodBase, MethodBase[]> partners = [];

    public UsedCode(IEnumerable<Assembly> assemblies, Func<MemberInfo, bool> isNamedOutside, Func<MemberInfo, bool> isLeftOut)
    {
        (this.assemblies, this.isLeftOut) = ([.. assemblies], isLeftOut);
        Type[] all = [.. this.assemblies.SelectMany(static assembly => assembly.GetTypes())];
        (MethodBase Asked, MethodBase Answer)[] answers = [.. all.SelectMany(AnswersOf).Distinct()];
        (answering, answered) = (answers.ToLookup(static one => one.Asked, static one => one.Answer), answers.ToLookup(static one => one.Answer, static one => one.Asked));
        foreach (var together in all.SelectMany(Members).Select(MethodsOf).Where(static together => together.Length > 1))
            foreach (var method in together) partners[method] = together;

        named = [.. all.SelectMany(Members).Where(isNamedOutside).SelectMany(MethodsOf)];
        fields = [.. all.SelectMany(Members).OfType<FieldInfo>().Where(field => isNamedOutside(field))];
        foreach (var method in all.SelectMany(static type => type.GetMethods(Own)).Where(method => isLeftOut(method) || isLeftOut(method.DeclaringType!)))
            foreach (var (member, code) in NamedIn(method)) Note(member, code); // what is noted for others
        foreach (var type in all.Where(type => isNamedOutside(type))) Use(type);
        while (unread.TryDequeue(out var method)) Read(method);
    }

    public bool Has(Type type) => types.Contains(type);

    public bool Has(MemberInfo member) => member switch
    {
        FieldInfo field => fields.Contains(field),
        _ => MethodsOf(member).Any(methods.Contains),
    };

    /// <summary>Flags by which the code that runs chooses its way, although no code ever sets them, except while their owner is made.</summary>
    public IEnumerable<FieldInfo> FlagsThatNobodySets()
    {
        HashSet<(Module, int)> asked = [], set = [];
        foreach (var method in assemblies.SelectMany(static assembly => assembly.GetTypes())
            .SelectMany(static type => type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own))))
        {
            bool isMaking = method is ConstructorInfo && method.GetParameters().Length == 0;
            FieldInfo? read = null;
            foreach (var (named, code) in StepsOf(method))
            {
                if (read is not null && code.FlowControl == FlowControl.Cond_Branch && methods.Contains(method)) asked.Add((read.Module, read.MetadataToken));
                var flag = named is FieldInfo { FieldType: var type } && type == typeof(bool) ? (FieldInfo)named : null;
                if (!code.Name!.Contains("loc")) read = code == OpCodes.Ldfld ? flag : null; // it may be kept for a moment
                if (flag is not null && (code == OpCodes.Stfld && !isMaking || code == OpCodes.Ldflda)) set.Add((flag.Module, flag.MetadataToken));
            }
        }
        return asked.Except(set).Select(static flag => flag.Item1.ResolveField(flag.Item2)!).Where(flag => IsOurs(flag.DeclaringType!) && !flag.IsInitOnly);
    }

    /// <summary>Methods, properties, operators and tables as they stand in the code, without what the compiler adds.</summary>
    public static IEnumerable<MemberInfo> Members(Type type) => type.IsDefined(typeof(System.Runtime.CompilerServices.CompilerGeneratedAttribute)) || typeof(Delegate).IsAssignableFrom(type) ? [] :
    [
        .. type.GetProperties(Own).Where(static property => property.Name != "EqualityContract"),
        .. type.GetFields(Own).Where(field => !field.IsLiteral && (field.IsStatic || type.IsClass) && !field.Name.Contains('<')), // other data goes out as a whole
        .. type.GetMethods(Own).Where(static method => (!method.IsSpecialName || method.Name.StartsWith("op_")) && !method.Name.Contains('<')
            && !method.IsDefined(typeof(System.Runtime.CompilerServices.CompilerGeneratedAttribute))),
    ];

    static MethodBase[] MethodsOf(MemberInfo member) => member switch
    {
        PropertyInfo property => property.GetAccessors(true),
        MethodInfo { Name: "op_Equality" or "op_Inequality" } => [.. member.DeclaringType!.GetMethods(Own).Where(static method => method.Name is "op_Equality" or "op_Inequality")],
        MethodInfo method => [method],
        _ => [],
    };

    IEnumerable<(MethodBase, MethodBase)> AnswersOf(Type type)
    {
        if (type.IsInterface) yield break;

        foreach (var method in type.GetMethods(Own).Where(static method => method.IsVirtual))
            if (method.GetBaseDefinition() is var first && first != method) yield return (Plain(first), method);
        foreach (var promise in type.GetInterfaces())
        {
            var map = type.GetInterfaceMap(promise);
            for (int i = 0; i < map.InterfaceMethods.Length; i++)
                if (map.TargetMethods[i] is { } answer && IsOurs(answer.DeclaringType!)) yield return (Plain(map.InterfaceMethods[i]), Plain(answer));
        }
    }

    bool IsOurs(Type type) => assemblies.Contains(type.Assembly);

    /// <summary>As it stands in the code: without type arguments.</summary>
    static MethodBase Plain(MethodBase method) =>
        method.Module.ResolveMethod(method.MetadataToken)!;

    void Name(Type? type)
    {
        if (type is null || type.IsGenericParameter) return;
        if (type.HasElementType) Name(type.GetElementType());
        else
        {
            if (type.IsConstructedGenericType)
                foreach (var argument in type.GetGenericArguments()) Name(argument);
            if (!typeof(Component).IsAssignableFrom(type)) Use(type);
        }
    }

    void Use(Type type)
    {
        if (type.IsConstructedGenericType)
        {
            foreach (var argument in type.GetGenericArguments()) Name(argument);
            type = type.GetGenericTypeDefinition();
        }
        if (!IsOurs(type) || type.IsGenericParameter || isLeftOut(type) || !types.Add(type)) return;

        if (type.BaseType is { } derivedFrom) Use(derivedFrom);
        if (type.DeclaringType is { } outer) Name(outer);
        foreach (var promise in type.GetInterfaces()) Name(promise);
        foreach (var mark in type.GetMembers(Own).Append(type).SelectMany(static member => member.GetCustomAttributesData())) Name(mark.AttributeType);
        foreach (var field in type.GetFields(Own)) Name(field.FieldType);
        foreach (var method in type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)))
            if (method is ConstructorInfo || typeof(Attribute).IsAssignableFrom(type) || named.Contains(method) || called.Contains(method) || method.IsDefined(typeof(RemoteAttribute))
                || answered[method].Any(asked => called.Contains(asked) || !IsOurs(asked.DeclaringType!))) Run(method);
    }

    void Call(MethodBase method)
    {
        if (!called.Add(method)) return;

        Name(method.DeclaringType);
        if (method.IsStatic || types.Contains(method.DeclaringType!)) Run(method);
        foreach (var answer in answering[method].Where(answer => types.Contains(answer.DeclaringType!))) Run(answer);
    }

    void Run(MethodBase method)
    {
        if (isLeftOut(method) || !methods.Add(method)) return;

        unread.Enqueue(method);
        foreach (var asked in answered[method].Where(asked => IsOurs(asked.DeclaringType!))) Call(asked);
        foreach (var partner in partners.GetValueOrDefault(method, [])) Run(partner);
    }

    void Read(MethodBase method)
    {
        if (method is MethodInfo { ReturnType: var returned }) Name(returned);
        foreach (var parameter in method.GetParameters()) Name(parameter.ParameterType);
        if (method.GetMethodBody() is not { } body) return;

        foreach (var local in body.LocalVariables) Name(local.LocalType);
        foreach (var (member, code) in NamedIn(method)) Follow(member, code);
    }

    static IEnumerable<(MemberInfo, OpCode)> NamedIn(MethodBase method) =>
        StepsOf(method).Where(static step => step.Named is not null).Select(static step => (step.Named!, step.Code));

    static IEnumerable<(MemberInfo? Named, OpCode Code)> StepsOf(MethodBase method)
    {
        byte[] read = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        for (int i = 0; i < read.Length;)
        {
            var code = codes[read[i] == 0xFE ? (short)(0xFE00 | read[++i]) : read[i]];
            i++;
            if (code.OperandType is OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType or OperandType.InlineTok)
                yield return (method.Module.ResolveMember(BitConverter.ToInt32(read, i), method.DeclaringType!.GetGenericArguments(),
                    method.IsGenericMethod ? method.GetGenericArguments() : null), code);
            else yield return (null, code);
            i += code.OperandType switch
            {
                OperandType.InlineNone => 0,
                OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                OperandType.InlineVar => 2,
                OperandType.InlineI8 or OperandType.InlineR => 8,
                OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(read, i),
                _ => 4,
            };
        }
    }

    void Note(MemberInfo named, OpCode code)
    {
        if (named is FieldInfo field && code != OpCodes.Stsfld && code != OpCodes.Stfld) fields.Add(field.Module.ResolveField(field.MetadataToken)!);
    }

    void Follow(MemberInfo named, OpCode code)
    {
        Name(named as Type ?? named.DeclaringType);
        Note(named, code);
        if (named is FieldInfo field) Name(field.FieldType);
        if ((code == OpCodes.Newobj || code == OpCodes.Ldtoken) && (named as Type ?? named.DeclaringType) is { IsGenericParameter: false, HasElementType: false } made) Use(made);
        if (named is not MethodBase method) return;

        if (method is MethodInfo { ReturnType: var returned }) Name(returned);
        if (method.IsGenericMethod)
            foreach (var (argument, parameter) in method.GetGenericArguments().Zip(((MethodInfo)method).GetGenericMethodDefinition().GetGenericArguments()))
                if (parameter.GenericParameterAttributes.HasFlag(GenericParameterAttributes.DefaultConstructorConstraint) && !argument.IsGenericParameter) Use(argument);
                else Name(argument);
        if (!method.DeclaringType!.HasElementType && IsOurs(method.DeclaringType)) Call(Plain(method));
    }
}
