using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.CSharp;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Kazro.Analysers;

/// <summary>
/// Holds the arguments of each request that is sent against the form builder of its class. They travel as plain objects, so
/// that the compiler alone takes any; at run time the form couldn't be made.
/// </summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class RequestArguments : DiagnosticAnalyzer
{
    const string Request = "Proto_Base", Builder = "createForm", Arguments = "formArgs";

    static readonly DiagnosticDescriptor Fault = new("KZ0001", "Arguments of a request",
        "{0} makes its form of ({1}), not of ({2})", "Requests", DiagnosticSeverity.Error, isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => [Fault];

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        context.RegisterOperationAction(Check, OperationKind.Invocation);
    }

    static void Check(OperationAnalysisContext context)
    {
        var call = (IInvocationOperation)context.Operation;
        if (call.TargetMethod.TypeArguments.FirstOrDefault(IsRequest) is not INamedTypeSymbol request) return;
        IArgumentOperation? given = call.Arguments.FirstOrDefault(static one => one.Parameter?.Name == Arguments);
        // A wrapper hands on the array that it was given: that was held against the form where it was written.
        if (given is not { ArgumentKind: ArgumentKind.ParamArray, Value: IArrayCreationOperation { Initializer: { } list } })
            return;

        ITypeSymbol?[] types = [.. list.ElementValues.Select(TypeOf)];
        ImmutableArray<IParameterSymbol> wanted = BuilderOf(request)?.Parameters ?? [];
        if (types.Length == wanted.Length
            && types.Zip(wanted, (type, one) => Fits(context.Compilation, type, one.Type)).All(static fits => fits))
        {
            return;
        }
        string form = string.Join(", ", wanted.Select(static one => $"{Name(one.Type)} {one.Name}"));
        string written = string.Join(", ", types.Select(Name));
        context.ReportDiagnostic(Diagnostic.Create(Fault, call.Syntax.GetLocation(), request.Name, form, written));
    }

    static string Name(ITypeSymbol? type) => type?.ToDisplayString(SymbolDisplayFormat.MinimallyQualifiedFormat) ?? "null";

    static bool IsRequest(ITypeSymbol type)
    {
        for (ITypeSymbol? one = type.BaseType; one != null; one = one.BaseType)
            if (one.Name == Request) return true;
        return false;
    }

    static IMethodSymbol? BuilderOf(INamedTypeSymbol request)
    {
        for (INamedTypeSymbol? one = request; one != null; one = one.BaseType)
            if (one.GetMembers(Builder).OfType<IMethodSymbol>().FirstOrDefault() is { } builder) return builder;
        return null;
    }

    static ITypeSymbol? TypeOf(IOperation value) =>
        value is IConversionOperation { Type.SpecialType: SpecialType.System_Object } boxed ? boxed.Operand.Type : value.Type;

    /// <summary>What a call by reflection takes: the type itself, a derived one, or a narrower number.</summary>
    static bool Fits(Compilation compilation, ITypeSymbol? type, ITypeSymbol wanted)
    {
        if (type == null) return wanted.IsReferenceType || wanted.OriginalDefinition.SpecialType == SpecialType.System_Nullable_T;
        Conversion conversion = compilation.ClassifyConversion(type, wanted);
        return conversion.IsImplicit && !conversion.IsUserDefined;
    }
}
