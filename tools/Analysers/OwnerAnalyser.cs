using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

/// <summary>
/// Reports comparisons of properties with [AskOwner] outside the type that has them and those that derive from it. Their value may be kept and handed on. Other projects,
/// such as tests, may compare them too.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class OwnerAnalyser : DiagnosticAnalyzer
{
    static readonly DiagnosticDescriptor rule = new("DINO002", "Ask the owner",
        "{0} knows the answer: ask {1}, or give it a name for this question", "Game", DiagnosticSeverity.Warning, true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterOperationAction(Check, OperationKind.PropertyReference);
    }

    static void Check(OperationAnalysisContext context)
    {
        var property = ((IPropertyReferenceOperation)context.Operation).Property;
        if (property.GetAttributes().FirstOrDefault(a => a.AttributeClass?.Name == "AskOwnerAttribute") is not { } mark
            || !SymbolEqualityComparer.Default.Equals(property.ContainingAssembly, context.Compilation.Assembly)
            || IsOwner(context.ContainingSymbol.ContainingType, property.ContainingType)
            || !IsCompared(context.Operation)) return;

        context.ReportDiagnostic(Diagnostic.Create(rule, context.Operation.Syntax.GetLocation(), property.ContainingType.Name, mark.ConstructorArguments[0].Value));
    }

    static bool IsOwner(INamedTypeSymbol? asking, INamedTypeSymbol owner) =>
        asking is not null && (SymbolEqualityComparer.Default.Equals(asking, owner) || IsOwner(asking.BaseType, owner));

    static bool IsCompared(IOperation value)
    {
        while (value.Parent is IConversionOperation or IConditionalAccessOperation) value = value.Parent;
        return value.Parent switch
        {
            IBinaryOperation or ISwitchOperation or ISwitchExpressionOperation => true,
            IPropertySubpatternOperation { Pattern: var pattern } => NamesValue(pattern),
            IIsPatternOperation { Pattern: var pattern } => NamesValue(pattern),
            _ => false,
        };
    }

    /// <summary>False for a pattern that only takes the value, or asks whether there is one.</summary>
    static bool NamesValue(IPatternOperation pattern) =>
        pattern.DescendantsAndSelf().OfType<IConstantPatternOperation>().Any(part => part.Value.ConstantValue is not { HasValue: true, Value: null });
}
