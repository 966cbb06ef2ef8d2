using System.Collections;

namespace Engine;

/// <summary>
/// Turns the plain lines of a <c>.tree</c> text into a template or a record. Shapes are the content builder's shorthand for these.
/// </summary>
/// <remarks>
/// <code>
/// object Name hidden stretch at=x,y[,z] size=WxH anchors=x,y,x,y pivot=x,y angles=x,y,z scale=x,y,z layer=5 id=other
///   + Component field=value
///     - list field=value        one record of that list; it may have lists of its own
///   object Child
///   template Row                stands beside the tree: its copies all refer to the same one
/// scene Name                    its objects become the roots of the world
/// record Class field=value      an asset that is only data
/// </code>
/// <c>at</c> is the anchored position and <c>size</c> the size delta. <c>$name</c> is an asset. <c>@name</c> is an object of
/// the same text, or one of its components: by <c>id</c>, else the first of that name, else by path from the root.
/// </remarks>
public sealed class TreeLoader
{
    private readonly Shelf shelf;
    private readonly Dictionary<string, GameObject> byId = [];
    private readonly Dictionary<string, GameObject> byName = [];
    private readonly List<(Component Component, TreeLine Line)> components = [];
    private GameObject? root;

    private TreeLoader(Shelf shelf) => this.shelf = shelf;

    /// <exception cref="InvalidDataException">With file and line of the mistake.</exception>
    public static object Load(IReadOnlyList<TreeLine> lines, Shelf shelf) => lines switch
    {
        [{ Word: "record" } line] => new TreeLoader(shelf).ReadRecord(ClassOf<Asset>(line), line.Settings, line, line.Children),
        [{ Word: "object" or "scene" } line] => new TreeLoader(shelf).LoadTemplate(line),
        [var line, ..] => throw line.Mistake("a tree has one outermost line: object, scene or record"),
        _ => throw new InvalidDataException("the tree is empty"),
    };

    private static Type ClassOf<T>(TreeLine line) =>
        Registry.Find(line.Name) is { } type && type.IsAssignableTo(typeof(T))
            ? type
            : throw line.Mistake($"no {typeof(T).Name} is called {line.Name}");

    private static object New(Type type, TreeLine line) =>
        type.IsAbstract || (type.IsClass && type.GetConstructor(Type.EmptyTypes) is null)
            ? throw line.Mistake($"a {type.Name} cannot be written out")
            : Activator.CreateInstance(type)!;

    private GameObject LoadTemplate(TreeLine line)
    {
        root = Build(line, parent: null);
        // All objects exist by now, so a field may refer to one that comes later.
        foreach (var (component, source) in components)
        {
            Fill(component, source.Settings, source, source.Children);
            var stored = StoredType.Of(component.GetType());
            _ = (stored.New, stored.CopyFields);    // compiled here, on the worker, and not in the frame of the first copy
        }

        return root;
    }

    private GameObject Build(TreeLine line, GameObject? parent)
    {
        var node = parent is null ? GameObject.NewTemplate(line.Name) : new GameObject(line.Name, parent);
        byName.TryAdd(node.Name, node);
        foreach (var flag in line.Arguments.Skip(1))
        {
            if (flag is TreeValue.Word("hidden")) node.SetActive(false);
            else if (flag is TreeValue.Word("stretch")) node.Stretch();
            else throw line.Mistake($"an object has no flag {TreeText.Write(flag)}");
        }

        foreach (var (key, value) in line.Settings) Place(node, key, value, line);
        foreach (var child in line.Children)
        {
            if (child.Word == "+") components.Add((node.AddComponent((Component)New(ClassOf<Component>(child), child)), child));
            else if (child.Word is "object" or "template") Build(child, child.Word == "object" ? node : null);
            else throw child.Mistake($"\"{child.Word}\" cannot stand below an object");
        }

        return node;
    }

    private void Place(GameObject node, string key, TreeValue value, TreeLine line)
    {
        switch (key, (value as TreeValue.Word)?.Numbers())
        {
            case ("at", [var x, var y]): node.AnchoredPosition = new Vector2(x, y); break;
            case ("at", [var x, var y, var z]):
                (node.LocalPosition, node.AnchoredPosition) = (new Vector3(0, 0, z), new Vector2(x, y));
                break;
            case ("size", [var width, var height]): node.SizeDelta = new Vector2(width, height); break;
            case ("anchors", [var x, var y]): node.AnchorMin = node.AnchorMax = new Vector2(x, y); break;
            case ("anchors", [var x0, var y0, var x1, var y1]):
                (node.AnchorMin, node.AnchorMax) = (new Vector2(x0, y0), new Vector2(x1, y1));
                break;
            case ("pivot", [var x, var y]): node.Pivot = new Vector2(x, y); break;
            case ("angles", [var x, var y, var z]): node.LocalAngles = new Vector3(x, y, z); break;
            case ("rotation", [var x, var y, var z, var w]): node.LocalRotation = new Quaternion(x, y, z, w); break;
            case ("scale", [var all]): node.LocalScale = new Vector3(all); break;
            case ("scale", [var x, var y, var z]): node.LocalScale = new Vector3(x, y, z); break;
            case ("layer", [var layer]): node.Layer = (int)layer; break;
            case ("id", _) when value is TreeValue.Word id && byId.TryAdd(id.Text, node): break;
            default: throw line.Mistake($"an object cannot have {key}={TreeText.Write(value)}");
        }
    }

    private object ReadRecord(Type type, OrderedDictionary<string, TreeValue> settings, TreeLine line, List<TreeLine>? lists = null)
    {
        var record = New(type, line);
        Fill(record, settings, line, lists);
        return record;
    }

    private void Fill(object target, OrderedDictionary<string, TreeValue> settings, TreeLine line, List<TreeLine>? lists)
    {
        var stored = StoredType.Of(target.GetType());
        foreach (var (key, value) in settings)
        {
            var member = stored.Find(key) ?? throw line.Mistake($"{target.GetType().Name} stores no {key}");
            member.Set(target, Read(member.Type, value, line));
        }

        if (lists is null or []) return;
        foreach (var rows in lists.GroupBy(row => row.Word == "-" ? row.Name : throw row.Mistake("only \"-\" lines can stand here")))
        {
            var member = stored.Find(rows.Key);
            var element = member == null ? null : StoredType.ElementOf(member.Type);

            // One such line may also stand for a record, which can then have lists of its own.
            var isRecord = member?.Type is { IsClass: true } type && type != typeof(string) && !type.IsAssignableTo(typeof(Entity));
            if (member == null || (element == null && !(isRecord && rows.Count() == 1)))
                throw rows.First().Mistake($"{target.GetType().Name} stores no list {rows.Key}");
            var records = rows.Select(row => ReadRecord(element ?? member.Type, row.Settings, row, row.Children));
            member.Set(target, element == null ? records.Single() : MakeList(member.Type, element, [.. records]));
        }
    }

    private object? Read(Type type, TreeValue value, TreeLine line) => value switch
    {
        TreeValue.Scalar scalar when type == typeof(string) => scalar.Text,
        TreeValue.Quoted([var letter]) when type == typeof(char) => letter,
        TreeValue.Word("none") when !type.IsValueType => null,
        TreeValue.Word(['$', .. var name]) => Shelf.As(type, shelf.Read(name)) ?? throw line.Mistake($"there is no {type.Name} ${name}"),
        TreeValue.Word(['@', .. var name]) => Shelf.As(type, FindObject(name)) ?? throw line.Mistake($"there is no {type.Name} @{name}"),
        TreeValue.Word word when ReadWord(Nullable.GetUnderlyingType(type) ?? type, word) is { } plain => plain,
        TreeValue.List list when StoredType.ElementOf(type) is { } element =>
            MakeList(type, element, [.. list.Items.Select(item => Read(element, item, line))]),
        TreeValue.Record record when !type.IsAssignableTo(typeof(Entity)) => ReadRecord(type, record.Settings, line),
        _ => throw line.Mistake($"{TreeText.Write(value)} is no {type.Name}"),
    };

    private GameObject? FindObject(string name) => byId.GetValueOrDefault(name) ?? byName.GetValueOrDefault(name) ?? root?.FindChild(name);

    private static object? ReadWord(Type type, TreeValue.Word word)
    {
        var text = word.Text;
        if (type.IsEnum) return Enum.TryParse(type, text, ignoreCase: true, out var choice) ? choice : null;
        if (type == typeof(bool)) return bool.TryParse(text, out var truth) ? truth : null;
        if (type == typeof(int)) return int.TryParse(text, out var whole) ? whole : null;
        if (type == typeof(uint)) return uint.TryParse(text, out var bits) ? bits : null;
        if (type == typeof(float)) return float.TryParse(text, out var real) ? real : null;
        if (type == typeof(Color) && Color.TryParse(text, out var color)) return color;
        return word.Numbers() switch
        {
            [var x, var y] when type == typeof(Vector2) => new Vector2(x, y),
            [var x, var y, var z] when type == typeof(Vector3) => new Vector3(x, y, z),
            [var x, var y, var z, var w] when type == typeof(Vector4) => new Vector4(x, y, z, w),
            [var x, var y, var z, var w] when type == typeof(Quaternion) => new Quaternion(x, y, z, w),
            [var r, var g, var b, var a] when type == typeof(Color) => new Color(r, g, b, a),
            [var x, var y, var width, var height] when type == typeof(Rect) => new Rect(x, y, width, height),
            [var left, var top, var right, var bottom] when type == typeof(Borders) => new Borders(left, top, right, bottom),
            [var width, var height] when type == typeof(RenderTexture) => new RenderTexture((int)width, (int)height),
            _ => null,
        };
    }

    private static IList MakeList(Type type, Type element, object?[] items)
    {
        var array = Array.CreateInstance(element, items.Length);
        Array.Copy(items, array, items.Length);
        return type.IsArray ? array : (IList)Activator.CreateInstance(type, args: [array])!;
    }
}
