/*
 * Reports an error where ?., ??, ??= or a pattern that tests for null is applied to an engine
 * object. Initialize registers Check for the operation kinds concerned. Check pairs each operation
 * with the type it tests, after OnlyActs and TestsForNull have let the permitted forms through,
 * and IsEngineObject then decides by that type whether to report. No state is kept between calls,
 * so they may run concurrently.
 */
using System.Collections.Immutable;
using Microsoft.CodeAnalysis;
using Microsoft.CodeAnalysis.Diagnostics;
using Microsoft.CodeAnalysis.Operations;

namespace Kessar.Engine.Analyzer;

/// <summary>A destroyed engine object equals null only for == and !=: every other test for null is an error, since it would miss the destruction.</summary>
[DiagnosticAnalyzer(LanguageNames.CSharp)]
public sealed class GoneAnalyzer : DiagnosticAnalyzer
{
    static readonly DiagnosticDescriptor Rule = new(
        "KS0001",
        "Ask with == or != whether an engine object is there",
        "{0} takes a destroyed {1} for one that is there: compare it with == null or != null",
        "Reliability",
        DiagnosticSeverity.Error,
        isEnabledByDefault: true);

    public override ImmutableArray<DiagnosticDescriptor> SupportedDiagnostics => ImmutableArray.Create(Rule);

    public override void Initialize(AnalysisContext context)
    {
        context.EnableConcurrentExecution();
        context.ConfigureGeneratedCodeAnalysis(GeneratedCodeAnalysisFlags.None);
        // Check is called for these kinds only, so a new arm in its switch also needs its kind
        // here. "is not null" arrives as the constant pattern inside the negation.
        context.RegisterOperationAction(Check,
            OperationKind.ConditionalAccess, OperationKind.Coalesce, OperationKind.CoalesceAssignment,
            OperationKind.ConstantPattern, OperationKind.RecursivePattern, OperationKind.DeclarationPattern);
    }

    static void Check(OperationAnalysisContext context)
    {
        (string form, ITypeSymbol? tested) = context.Operation switch
        {
            IConditionalAccessOperation access when !OnlyActs(access) => ("?.", access.Operation.Type),
            ICoalesceOperation coalesce => ("??", coalesce.Value.Type),
            ICoalesceAssignmentOperation assignment => ("??=", assignment.Target.Type),
            IPatternOperation pattern when TestsForNull(pattern) => ("A pattern", pattern.InputType),
            _ => ("", null),
        };
        // The fallback arm yields a null type, which IsEngineObject answers with false, so tested
        // is not null where its name is read.
        if (IsEngineObject(tested))
            context.ReportDiagnostic(Diagnostic.Create(Rule, context.Operation.Syntax.GetLocation(), form, tested!.Name));
    }

    // "label?.hide();" tests nothing: calling a destroyed object has no visible effect.
    static bool OnlyActs(IOperation access) =>
        access.Parent is IExpressionStatementOperation || (access.Parent is IConditionalAccessOperation && OnlyActs(access.Parent));

    // A pattern with another type tests the object's type, not for null.
    static bool TestsForNull(IPatternOperation pattern) =>
        pattern is IConstantPatternOperation
        || (pattern is not IDeclarationPatternOperation { MatchesNull: true }
            && SymbolEqualityComparer.Default.Equals(pattern.InputType, pattern.NarrowedType));

    /// <summary>
    /// Climbs the base types until one has this name, whatever its namespace; the climb ends at
    /// object, whose base is null. A type parameter counts if one of its constraints does.
    /// </summary>
    static bool IsEngineObject(ITypeSymbol? type) => type switch
    {
        null => false,
        ITypeParameterSymbol parameter => parameter.ConstraintTypes.Any(IsEngineObject),
        _ => type.Name == "EngineObject" || IsEngineObject(type.BaseType),
    };
}
