using System.Collections.Concurrent;

namespace Engine;

/// <summary>The fixed table of the classes that stored data may name: components, and assets that are written as records.</summary>
public static class Registry
{
    private static readonly ConcurrentDictionary<string, Type?> Classes = new();

    static Registry() => Add(
    [
        typeof(Animator),
        typeof(AnimatorController),
        typeof(AudioListener),
        typeof(AudioSource),
        typeof(Blur),
        typeof(BoxCollider),
        typeof(Button),
        typeof(Camera),
        typeof(Canvas),
        typeof(CanvasGroup),
        typeof(Dropdown),
        typeof(FadeImage),
        typeof(GazeReticle),
        typeof(GridLayout),
        typeof(GuiArea),
        typeof(Image),
        typeof(InputField),
        typeof(Light),
        typeof(Mask),
        typeof(Material),
        typeof(MeshRenderer),
        typeof(ModelGroup),
        typeof(ParticleSystem),
        typeof(RawImage),
        typeof(RectClip),
        typeof(Scrollbar),
        typeof(ScrollView),
        typeof(Shadow),
        typeof(SizeFitter),
        typeof(SkinnedMeshRenderer),
        typeof(Slider),
        typeof(SphereCollider),
        typeof(Text),
        typeof(Toggle),
    ]);

    /// <summary>Enters each class under its full name, and under its name without namespace unless two of them share that.</summary>
    /// <remarks>The engine's classes always keep their short names, like those without a namespace.</remarks>
    public static void Add(ReadOnlySpan<Type> classes)
    {
        foreach (var type in classes)
        {
            Classes[type.FullName!] = type;
            if (Classes.GetOrAdd(type.Name, type) is { Namespace: not (null or nameof(Engine)) } other && other != type)
                Classes[type.Name] = null;
        }
    }

    public static Type? Find(string name) => Classes.GetValueOrDefault(name);
}
