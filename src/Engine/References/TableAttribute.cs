namespace Tarnmere.Engine.References;

/// <summary>Names the table that a row class reads. Its columns are the fields of the same names, the first one is the key.</summary>
/// <param name="address">The address of the table; a class whose table lies in several places is marked for each.</param>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true)]
public sealed class TableAttribute(string address) : Attribute
{
    public string Address => address;

    /// <summary>Whether its keys are those of the texts: <see cref="TextKeyAttribute"/> refers to them.</summary>
    public bool HoldsTexts { get; init; }
}
