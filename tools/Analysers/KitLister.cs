/*
 * Turns the Kit symbols of a compilation into AssemblyMetadata attributes, which Kit.ListOf reads
 * back when another project uses the assembly. NamesIn gathers the names file by file, and
 * Initialize merges them into one source file. Without Kit code it adds nothing, and readers get
 * an empty list.
 */
using System.Linq;
using System.Text;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp.Syntax;

/// <summary>Writes into an assembly what lies in its folders Kit, because other projects and the tests do not see its files.</summary>
[Generator]
public sealed class KitLister : IIncrementalGenerator
{
    public void Initialize(IncrementalGeneratorInitializationContext context) =>
        context.RegisterSourceOutput(context.CompilationProvider, static (output, compilation) =>
        {
            // A type with parts in two Kit files yields its names twice, hence Distinct. Sorting
            // keeps the text independent of the order of files.
            string[] names = [.. compilation.SyntaxTrees.Where(Kit.Holds).SelectMany(file => NamesIn(compilation.GetSemanticModel(file))).Distinct().OrderBy(static name => name)];
            if (names.Length == 0) return;

            var text = new StringBuilder();
            foreach (string name in names) text.AppendLine($"[assembly: System.Reflection.AssemblyMetadata(\"{Kit.Key}\", \"{name}\")]");
            output.AddSource("Kit.g.cs", text.ToString());
        });

    /// <summary>
    /// Does not descend into types: nested ones come with their outer type. Accessors are left out
    /// because their property or event is already named.
    /// </summary>
    static string[] NamesIn(SemanticModel model) =>
    [
        .. from type in model.SyntaxTree.GetRoot().DescendantNodes(static node => node is not MemberDeclarationSyntax or BaseNamespaceDeclarationSyntax)
               .Where(static node => node is BaseTypeDeclarationSyntax or DelegateDeclarationSyntax)
           let symbol = (INamedTypeSymbol)model.GetDeclaredSymbol(type)!
           from name in Kit.Holds(symbol) ? [Kit.NameOf(symbol)] : symbol.GetMembers().Where(static member => !member.IsImplicitlyDeclared && member is not IMethodSymbol { AssociatedSymbol: not null } && Kit.Holds(member)).Select(Kit.NameOf)
           select name,
    ];
}
