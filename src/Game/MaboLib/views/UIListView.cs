namespace MaboLib;

/// <summary>A view that collects elements below one object.</summary>
public class UIListView : UIViewBase
{
    public GameObject listContainer = null!;

    public virtual void Setup() { }

    public virtual void AddElement(UIListElement element) => element.AttachTo(listContainer);
}

/// <summary>A list that is set up from a record.</summary>
public class UIListView<T> : UIListView
{
    public virtual void Setup(T data) { }
}

/// <summary>A row that is made when it is attached to a list.</summary>
public sealed class UIListElement(Action<GameObject> onAttach)
{
    /// <summary>The row is a copy of the template; its view, if it has one, is set up with the model.</summary>
    public static UIListElement CreateElement<TView, TModel>(GameObject template, TModel model) where TView : UIView<TModel> =>
        new(container =>
        {
            var row = container.InstantiatePrefabParentOf(template);
            row.SetActive(true);
            row.GetComponent<TView>()?.Setup(model);
        });

    public void AttachTo(GameObject container) => onAttach(container);
}
