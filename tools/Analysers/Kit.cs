using System;
using System.Collections.Generic;
using System.Linq;
using Microsoft.CodeAnalysis;

/// <summary>
/// What lies in a folder Kit is there for makers of new scenes, and the running game does not use it. A type may have a part of itself there.
/// </summary>
static class Kit
{
    /// <summary>Under this name an assembly keeps the list of its Kit.</summary>
    public const string Key = "Kit";

    static readonly string[] folder = [Key];

    public static bool Holds(SyntaxTree file) => file.LiesIn(folder);

    /// <summary>True for a type if no part of it lies elsewhere.</summary>
    public static bool Holds(ISymbol symbol) => symbol is INamedTypeSymbol
        ? symbol.DeclaringSyntaxReferences.All(static part => Holds(part.SyntaxTree))
        : !symbol.IsImplicitlyDeclared && symbol.DeclaringSyntaxReferences.Any(static part => Holds(part.SyntaxTree));

    /// <summary>As in <c>Engine.Panel</c> and <c>Engine.Panel.Open(Door,Single)</c>.</summary>
    public static string NameOf(ISymbol symbol) => symbol switch
    {
        INamedTypeSymbol { ContainingType: { } outer } => $"{NameOf(outer)}+{symbol.MetadataName}",
        INamedTypeSymbol { ContainingNamespace: { IsGlobalNamespace: false } place } => $"{place}.{symbol.MetadataName}",
        INamedTypeSymbol => symbol.MetadataName,
        IMethodSymbol method => $"{NameOf(symbol.ContainingType)}.{symbol.MetadataName}({string.Join(",", method.Parameters.Select(static parameter => ShortNameOf(parameter.Type) + (parameter.RefKind == RefKind.None ? "" : "&")))})",
        _ => $"{NameOf(symbol.ContainingType)}.{symbol.MetadataName}",
    };

    static string ShortNameOf(ITypeSymbol type) =>
        type is IArrayTypeSymbol list ? $"{ShortNameOf(list.ElementType)}[{new string(',', list.Rank - 1)}]" : type.MetadataName;

    public static IEnumerable<string> ListOf(IAssemblySymbol assembly) =>
        from mark in assembly.GetAttributes()
        where mark.AttributeClass?.Name == "AssemblyMetadataAttribute" && mark.ConstructorArguments[0].Value is Key
        select (string)mark.ConstructorArguments[1].Value!;

    /// <summary>Only folders of the project count, not those in which somebody keeps it.</summary>
    public static bool LiesIn(this SyntaxTree file, string[] folders)
    {
        string[] path = file.FilePath.Split('/', '\\');
        return path.Skip(Array.LastIndexOf(path, "src") + 1).Any(folders.Contains);
    }
}
