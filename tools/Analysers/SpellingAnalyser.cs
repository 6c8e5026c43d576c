/*
 * Looks at each field symbol by itself and warns about private constants whose names mix a leading
 * capital with small letters. Constants local to a method are not fields and so are not checked.
 */
using System.Collections.Immutable;
using System.Linq;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;

/// <summary>Private constants begin with a small letter. Those in CAPITALS keep the name of something that is saved or sent.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class SpellingAnalyser : DiagnosticAnalyzer
{
    static readonly DiagnosticDescriptor rule = new("DINO006", "A private constant begins with a small letter",
        "Write {0} with a small letter, as all private constants", "Style", DiagnosticSeverity.Warning, true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [rule];

    public override void Initialize(AnalysisContext context)
    {
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.EnableConcurrentExecution();
        context.RegisterSymbolAction(Check, SymbolKind.Field);
    }

    static void Check(SymbolAnalysisContext context)
    {
        // Key is reported; key fails the first test, while KEY, MAX_SIZE and a lone K have no
        // small letter and pass as capitals. A constant without an access modifier in a class
        // counts too, being private by default.
        if (context.Symbol is IFieldSymbol { IsConst: true, DeclaredAccessibility: Accessibility.Private, ContainingType.TypeKind: not TypeKind.Enum } constant
            && char.IsUpper(constant.Name[0]) && constant.Name.Any(char.IsLower))
            context.ReportDiagnostic(Diagnostic.Create(rule, constant.Locations[0], constant.Name));
    }
}
