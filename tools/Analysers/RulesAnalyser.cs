using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

/// <summary>
/// Reports game rules that know pages, popups or widgets. The interface lies in folders of certain names, and any file elsewhere holds rules.
/// A rule may know what a folder Display shows, because that is told what happens; the rest stands behind PlayerScreen and Tell.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class RulesAnalyser : DiagnosticAnalyzer
{
    static readonly DiagnosticDescriptor rule = new("DINO003", "Rules know no pages",
        "{0} belongs to the interface: ask PlayerScreen, use Tell, or let a class in the folder Display show it", "Game", DiagnosticSeverity.Warning, true);

    /// <summary>Pages and widgets. No rule may know what lies here.</summary>
    static readonly string[] pages = ["Ui", "Screens"];

    /// <summary>What may know them too: what an area shows, lessons, the console, what puts the game together, the door to the interface, and what no rule uses.</summary>
    static readonly string[] mayKnowPages = [.. pages, "Display", "Tutorials", "Console", "Startup", "Screen", Kit.Key];

    /// <summary>Widgets that do not derive from Widget.</summary>
    static readonly ImmutableHashSet<string> widgets =
        ["Widget", "Panel", "Interface", "Button", "Toggle", "Slider", "TextInput", "Grid", "Table", "ScrollView", "Typewriter", "WidgetCollider"];

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterCompilationStartAction(static start =>
        {
            if (start.Compilation.AssemblyName != "Game") return;

            start.RegisterSyntaxNodeAction(CheckName, SyntaxKind.IdentifierName, SyntaxKind.GenericName);
            start.RegisterOperationAction(CheckUse, OperationKind.PropertyReference, OperationKind.FieldReference, OperationKind.Invocation, OperationKind.EventReference);
        });
    }

    static void CheckName(SyntaxNodeAnalysisContext context)
    {
        if (HoldsRules(context.Node.SyntaxTree) && context.SemanticModel.GetSymbolInfo(context.Node).Symbol is INamedTypeSymbol type && IsPage(type))
            context.ReportDiagnostic(Diagnostic.Create(rule, context.Node.GetLocation(), type.Name));
    }

    /// <summary>Also finds those whose type is not written down.</summary>
    static void CheckUse(OperationAnalysisContext context)
    {
        if (!HoldsRules(context.Operation.Syntax.SyntaxTree)) return;

        var used = context.Operation switch
        {
            IMemberReferenceOperation member => member.Instance,
            IInvocationOperation call => call.Instance,
            _ => null,
        };
        if (used is not null and not IInstanceReferenceOperation && used.Type is INamedTypeSymbol type && IsPage(type))
            context.ReportDiagnostic(Diagnostic.Create(rule, used.Syntax.GetLocation(), type.Name));
    }

    static bool HoldsRules(SyntaxTree file) => !file.LiesIn(mayKnowPages);

    static bool IsPage(INamedTypeSymbol type)
    {
        while (type.ContainingType is { } outer) type = outer;
        return type.ContainingAssembly?.Name == "Engine" ? widgets.Contains(type.Name) || type.BaseType?.Name == "Widget"
            : type.DeclaringSyntaxReferences.Any(static part => part.SyntaxTree.LiesIn(pages));
    }
}
