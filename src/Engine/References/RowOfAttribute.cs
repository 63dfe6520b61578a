namespace Tarnmere.Engine.References;

/// <summary>Marks a number or a text that is the key of a row in one of these tables. 0 and empty mean none.</summary>
/// <param name="rows">Row classes, each marked with its <see cref="TableAttribute"/>.</param>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public class RowOfAttribute(params Type[] rows) : ReferenceAttribute
{
    public IReadOnlyList<Type> Rows => rows;
}
