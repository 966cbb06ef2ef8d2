namespace MaboLib;

/// <summary>Has every component of its object that knows a stored operation perform it.</summary>
public sealed class MsgInjector : Component
{
    public string msg = "";

    public void DoInjection()
    {
        var receivers = GameObject.GetComponents<IOperations>().Count(component => component.Perform(msg));
        if (receivers == 0) Log.Error($"{GameObject.Path} has no operation {msg}");
    }
}
