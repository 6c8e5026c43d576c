/*
 * Resolves names, indexers, target-typed new and user-defined operators to symbols and warns where
 * code outside Kit uses a Kit symbol. The registered actions all hand their symbol to Check, which
 * asks IsKit. Symbols with source are judged by their folder, those from referenced assemblies by
 * the list KitLister wrote into them. Both sides must therefore build names with Kit.NameOf.
 */
using System.Collections.Concurrent;
using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.CSharp.Syntax;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

/// <summary>Reports code outside the folders Kit that uses what lies in one: whoever reads how the game works may skip them.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class KitAnalyser : DiagnosticAnalyzer
{
    static readonly DiagnosticDescriptor rule = new("DINO004", "What lives knows no Kit",
        "{0} lies in a folder Kit, which the running game does not use: move it out, or do without it", "Game", DiagnosticSeverity.Warning, true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(static start =>
        {
            // Made anew for each compilation, since assembly symbols belong to one; concurrent,
            // because the actions may run in parallel.
            var elsewhere = new ConcurrentDictionary<IAssemblySymbol, ImmutableHashSet<string>>(SymbolEqualityComparer.Default);

            // An indexer and a bare new() have no name in the code, so their whole expressions are
            // looked up.
            start.RegisterSyntaxNodeAction(c => Check(c.SemanticModel.GetSymbolInfo(c.Node).Symbol, c.Node, c.ReportDiagnostic),
                SyntaxKind.IdentifierName, SyntaxKind.GenericName, SyntaxKind.ElementAccessExpression, SyntaxKind.ImplicitObjectCreationExpression);
            // OperatorMethod is null for built-in operators such as int + int, and Check passes
            // over null.
            start.RegisterOperationAction(c => Check(((IBinaryOperation)c.Operation).OperatorMethod, c.Operation.Syntax, c.ReportDiagnostic), OperationKind.Binary);
            start.RegisterOperationAction(c => Check(((IUnaryOperation)c.Operation).OperatorMethod, c.Operation.Syntax, c.ReportDiagnostic), OperationKind.Unary);
            start.RegisterOperationAction(c => Check(((IConversionOperation)c.Operation).OperatorMethod, c.Operation.Syntax, c.ReportDiagnostic), OperationKind.Conversion);

            void Check(ISymbol? used, SyntaxNode by, System.Action<Diagnostic> report)
            {
                if (used is not null && !Kit.Holds(by.SyntaxTree) && !by.IsPartOfStructuredTrivia() && IsKit(used)) report(Diagnostic.Create(rule, by.GetLocation(), used.Name));
            }

            bool IsKit(ISymbol symbol)
            {
                if (symbol is not (INamedTypeSymbol or IMethodSymbol { MethodKind: not MethodKind.LocalFunction } or IPropertySymbol or IFieldSymbol or IEventSymbol)) return false;

                // Called as door.Open(1), an extension method lacks its first parameter:
                // Open(Int32). The list has Open(Door,Int32), which ReducedFrom restores.
                symbol = (symbol as IMethodSymbol)?.ReducedFrom ?? symbol;
                symbol = symbol.OriginalDefinition;
                // The list names a type that lies wholly in Kit but not its members, so these are
                // found through their type.
                if (symbol.ContainingType is { } type && IsKit(type)) return true;
                return symbol.DeclaringSyntaxReferences.IsEmpty
                    ? symbol.ContainingAssembly is { } home && elsewhere.GetOrAdd(home, static home => [.. Kit.ListOf(home)]) is { IsEmpty: false } list && list.Contains(Kit.NameOf(symbol))
                    : Kit.Holds(symbol);
            }
        });
    }
}
