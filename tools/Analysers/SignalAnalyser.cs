/*
 * Checks each method call for Raise or Clear on a signal that is read from a property of the same
 * assembly. Check drops calls that do not fit, then lets IsOwner decide whether the calling type
 * may do this. It keeps no state between calls, as concurrent execution demands.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

/// <summary>Reports signals that are raised by another type than the one that has them. Other projects, such as tests, may raise them too.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class SignalAnalyser : DiagnosticAnalyzer
{
    static readonly DiagnosticDescriptor rule = new("DINO005", "Only its owner raises a signal",
        "{0}.{1} is for those who listen: tell {0} what happened, and let it raise its signal", "Game", DiagnosticSeverity.Warning, true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterOperationAction(Check, OperationKind.Invocation);
    }

    static void Check(OperationAnalysisContext context)
    {
        var call = (IInvocationOperation)context.Operation;
        // Types are matched by simple name, without type arguments, and SignalTo must be the
        // direct base of the property's type.
        if (call.TargetMethod.Name is not ("Raise" or "Clear") || call.Instance is not IPropertyReferenceOperation { Property: var signal }
            || signal.Type.BaseType?.Name != "SignalTo" || !SymbolEqualityComparer.Default.Equals(signal.ContainingAssembly, context.Compilation.Assembly)
            || IsOwner(context.ContainingSymbol.ContainingType, signal.ContainingType)) return;

        context.ReportDiagnostic(Diagnostic.Create(rule, call.Syntax.GetLocation(), signal.ContainingType.Name, signal.Name));
    }

    /// <summary>
    /// Climbs base types and surrounding types until one matches or none is left. For a class Lock
    /// nested in Door that raises a signal of Door, the bases of Lock fail, then its ContainingType
    /// matches. OriginalDefinition lets Box&lt;int&gt; count as Box&lt;T&gt;.
    /// </summary>
    static bool IsOwner(INamedTypeSymbol? asking, INamedTypeSymbol owner) => asking is not null
        && (SymbolEqualityComparer.Default.Equals(asking.OriginalDefinition, owner.OriginalDefinition) || IsOwner(asking.BaseType, owner) || IsOwner(asking.ContainingType, owner));
}
