using System.Reflection;
using ContentBuilder.Templates;
using ZevLib.SpriteStudioEngine.Utility;

namespace Game.Tests;

/// <summary>What must hold for every view. A new one is tested as soon as it is there.</summary>
public class AllViewsTests
{
    private const string Prefix = "ViewS";

    [TestCaseSource(nameof(Views))]
    public void The_template_has_every_part_that_its_view_can_ask_for(Type view)
    {
        using var game = TestGame.Start();
        var name = TemplateOf(view) ?? view.Name[Prefix.Length..];
        Assert.That(game.Host.BuiltIn.Has(name), $"There is no template {name}. A constant Template in the view names another.");
        var template = game.Host.BuiltIn.Load<GameObject>(name)!;

        // The probe may look for a part in the wrong place.
        var known = template.GetComponentsBelow<Component>(includeInactive: true).Select(ShownParts.NameOf).OfType<string>();
        var missing = ViewProbe.Run(view, template).ExceptBy(known, part => part.Tag);
        game.TakeExceptions();      // made-up values are no fault of the view
        Assert.That(missing.Select(part => part.ToString()), Is.Empty);
    }

    private static IEnumerable<Type> Views() => typeof(TagManager).Assembly.GetTypes().Where(type =>
        type.IsSubclassOf(typeof(TagManager)) && !type.IsAbstract && (type.Name.StartsWith(Prefix) || TemplateOf(type) != null));

    private static string? TemplateOf(Type view) =>
        view.GetField("Template", BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)?.GetValue(null) as string;
}
