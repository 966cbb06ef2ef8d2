namespace Engine;

/// <summary>A component whose operations can be named in stored data. It answers with a fixed switch over the names.</summary>
public interface IOperations
{
    /// <returns>False if it has no operation of that name.</returns>
    bool Perform(string operation);
}

/// <summary>A stored call: an object, and an operation that one of its components knows.</summary>
public sealed class BoundAction
{
    [Stored] public GameObject? Target { get; set; }

    [Stored] public string Operation { get; set; } = "";

    public static void InvokeAll(List<BoundAction> actions)
    {
        for (var i = 0; i < actions.Count; i++) actions[i].Invoke();
    }

    public void Invoke()
    {
        if (Target == null) return;
        foreach (var component in Target.ComponentArray)
        {
            if (component is IOperations operations && operations.Perform(Operation)) return;
        }

        Log.Warning($"{Target.Path} has no operation {Operation}");
    }
}
