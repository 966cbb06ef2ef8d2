using System.Collections.Immutable;
using CutSceneMaker;
using Engine;

namespace ContentBuilder.Stories;

/// <summary>Follows one story along its branches, knows who stands where, and writes the nodes that bring each change about.</summary>
internal sealed partial class Stage(Repertoire repertoire)
{
    /// <summary>On the name plate when all on stage speak together, and the town with them.</summary>
    public const string Everybody = "みんな";

    /// <summary>How things stand at each branch and each named choice, as the first way there has found them.</summary>
    private readonly Dictionary<string, State> arrivals = [];

    private State now = new([], Around: null, Still: null, Closer: null, IsBlurred: false, IsMemory: false);

    /// <summary>The last step was a choice, a jump or an end, so the next is not reached from it.</summary>
    private bool isCutOff;

    private int puppets;

    /// <summary>The name of the story.</summary>
    public string Story { get; set; } = "";

    /// <summary>The story has started: changes can no longer be made while the screen loads.</summary>
    public bool IsSeen { get; set; }

    /// <returns>0 for a voice from off stage.</returns>
    public int PuppetOf(string name) => Find(name)?.Puppet ?? 0;

    /// <summary>Notes how things stand for each place that a choice or a jump leads to.</summary>
    public void LeaveBy(TreeLine stop)
    {
        var targets = stop.Children.Prepend(stop).SelectMany(line => line.Settings.Values).OfType<TreeValue.Word>();
        foreach (var target in targets.Where(word => word.Text.StartsWith('@')))
        {
            Arrive(target.Text[1..], stop);
            if (stop.Is<NodeSelection>()) answers.Add(target.Text[1..]);
        }

        isCutOff = true;
    }

    /// <summary>At a step that choices and jumps can lead to.</summary>
    public void GoOnAt(TreeLine step)
    {
        if (!isCutOff || !arrivals.ContainsKey(step.Name)) Arrive(step.Name, step);
        (now, isCutOff) = (arrivals[step.Name], false);
        ForgetBearings(isAnswer: answers.Contains(step.Name));
    }

    private Person? Find(string name) => now.People.Find(person => person.Name == name);

    private Person OnStage(TreeLine line, string name) => Find(name) ?? throw line.Mistake($"{name} is not on stage");

    private void Arrive(string target, TreeLine line)
    {
        if (!arrivals.TryAdd(target, now) && $"{arrivals[target]}" != $"{now}")
            throw line.Mistake($"the ways to {target} join with different stages: [{now}] here, and [{arrivals[target]}] before");
    }

    private sealed record Person(string Name, string Spot, int Puppet, float Height, float Lift);

    /// <summary>All that stays until it is taken back, and so must be alike wherever branches join.</summary>
    /// <param name="Around">The loop that sounds.</param>
    /// <param name="Still">The kind of the one that is shown.</param>
    /// <param name="Closer">Who is seen from nearer; empty for everybody.</param>
    private sealed record State(
        ImmutableList<Person> People, string? Around, NodeStill.STILL_TYPE? Still, string? Closer, bool IsBlurred, bool IsMemory)
    {
        public override string ToString() => string.Join(", ", People
            .Select(person => $"{person.Name} {person.Spot} as puppet {person.Puppet}")
            .Concat(Around is null ? [] : [Around])
            .Concat(Still is null ? [] : ["a still"])
            .Concat(Closer is null ? [] : [$"closer {Closer}".TrimEnd()])
            .Concat(IsBlurred ? ["blur"] : [])
            .Concat(IsMemory ? ["memory"] : []));
    }
}
