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
        public int LineNumber => int.Parse(line.Place[(line.Place.LastIndexOf(':') + 1)..]);

        /// <summary>Null for a component that is no node.</summary>
        public NodeRole? Role =>
            (Activator.CreateInstance(Registry.Find(line.Name) ?? throw line.Mistake($"no node is called {line.Name}")) as NodeBase)?.Role;

        /// <summary>What follows the first word of a short line.</summary>
        public List<string> Words => line.Arguments.ConvertAll(argument => (argument as TreeValue.Scalar)?.Text ?? "");

        public InvalidDataException Unknown() =>
            line.Mistake($"\"{line.Word}\" is no line of a story, or is not written as content/world/README.md shows it");

        /// <summary>A beat without words. Without a time of its own it lasts as long as the nodes behind it.</summary>
        public TreeLine Key(float seconds = NodeKey.MinWait) => line.Step(line.Node<NodeKey>(("waittime", seconds)));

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
