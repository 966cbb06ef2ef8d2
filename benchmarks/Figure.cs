namespace Benchmarks;

/// <summary>One measured value, printed as <c>name value unit</c>.</summary>
internal readonly record struct Figure(string Name, double Value, string Unit)
{
    public override string ToString() => $"{Name} {Value:0.###} {Unit}";
}

/// <summary>Marks a static method without parameters that measures the named figures and returns them.</summary>
[AttributeUsage(AttributeTargets.Method)]
internal sealed class MeasuresAttribute(params string[] names) : Attribute
{
    public IReadOnlyList<string> Names => names;
}
