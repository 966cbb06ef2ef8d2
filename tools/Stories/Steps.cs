using ContentBuilder.Templates;
using CutSceneMaker;
using Engine;

namespace ContentBuilder.Stories;

/// <summary>Makes and reads the plain lines of a story: an object is a step, and its components are nodes.</summary>
internal static class Steps
{
    public const string Unnamed = "step";

    extension(TreeLine line)
    {
        /// <summary>A node that has this line's place in the source.</summary>
        public TreeLine Node<T>(params ReadOnlySpan<(string Key, TreeValue? Value)> fields) where T : NodeBase =>
            line.Derive("+", typeof(T).Name, fields);

        /// <summary>A step that has this line's place in the source.</summary>
        public TreeLine Step(params IEnumerable<TreeLine> nodes)
        {
            var step = line.Derive("object", Unnamed);
            step.Children.AddRange(nodes);
            return step;
        }

        public List<TreeLine> Nodes() => line.Children.FindAll(child => child.Word == "+");

        public List<TreeLine> StepsInside() => line.Children.FindAll(child => child.Word == "object");

        /// <summary>This step and all below it, in tree order.</summary>
        public IEnumerable<TreeLine> StepsBelow() => line.StepsInside().SelectMany(step => step.StepsBelow()).Prepend(line);

        public IEnumerable<TreeLine> NodesBelow() => line.StepsBelow().SelectMany(step => step.Nodes());

        public bool Is<T>() where T : NodeBase => line.Name == typeof(T).Name;

        public bool Carries<T>() where T : NodeBase => line.Nodes().Exists(node => node.Is<T>());

        /// <summary>A field as it is written; empty if it is left out.</summary>
        public string Field(string key) => (line[key] as TreeValue.Scalar)?.Text ?? "";
    }
}
