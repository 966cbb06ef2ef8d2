namespace Engine.Tests;

public sealed class ControlTests : UiTest
{
    [Test]
    public void Buttons_and_toggles_act_on_a_click_unless_they_are_locked()
    {
        var group = Screen.AddComponent<CanvasGroup>();
        var (button, toggle, clicks) = (Box("Button").AddComponent<Button>(), Box("Toggle", x: 200).AddComponent<Toggle>(), 0);
        button.Clicked += () => clicks++;
        Click(0);
        Click(200);

        button.Interactable = false;
        Click(0);
        group.Interactable = false;
        Click(200);
        Assert.That((clicks, toggle.IsOn), Is.EqualTo((1, true)));
    }

    [TestCase(true, -55, -55)]
    [TestCase(false, 55, 55)]
    public void A_grid_fills_the_room_that_it_has_from_its_middle(bool columnsFirst, float x, float y)
    {
        var grid = Box("Grid", width: 250, height: 250);
        grid.AddComponent(new GridLayout { Spacing = new Vector2(10), FillsColumnsFirst = columnsFirst });
        var cells = Enumerable.Range(0, 4).Select(_ => Box("Cell", width: 1, parent: grid)).ToList();
        cells[0].SetActive(false);
        Step();
        Assert.That((cells[2].AnchoredPosition, cells[2].Size), Is.EqualTo((new Vector2(x, y), new Vector2(100))));
    }

    [TestCase(30, 30, 0.5f)]
    [TestCase(70, 50, 1)]
    [TestCase(float.NaN, 10, 0)]
    public void A_slider_keeps_a_value_that_was_set_before_its_range(float value, float expected, float filled)
    {
        var slider = Box("Slider").AddComponent<Slider>();
        slider.Fill = Box("Fill", parent: slider.GameObject);
        (slider.Value, slider.Min, slider.Max) = (value, 10, 50);
        Assert.That((slider.Value, slider.Fill.AnchorMax.X), Is.EqualTo((expected, filled)));
    }

    [Test]
    public void A_slider_follows_the_pointer_and_calls_its_actions_for_each_change()
    {
        var counter = Screen.AddComponent<Counter>();
        var action = new BoundAction { Target = Screen, Operation = "Count" };
        var slider = Box("Slider").AddComponent(new Slider { Max = 10, WholeNumbers = true, OnValueChanged = [action] });
        Press(-19);
        Assert.That(slider.Value, Is.EqualTo(3));
        Move(-18);
        Move(400);
        Assert.That((slider.Value, counter.Count), Is.EqualTo((10f, 2)));
    }

    [Test]
    public void A_list_follows_the_drag_glides_on_and_comes_to_rest()
    {
        var list = NewList(contentHeight: 2000);
        Press(0, -90);
        for (var y = -60; y <= 0; y += 30) Move(0, y);
        Assert.That(list.Content!.AnchoredPosition.Y, Is.EqualTo(90).Within(0.01));

        Release(0, 0);
        Step(90);
        Assert.That(list.Content.AnchoredPosition.Y, Is.InRange(300, 500));
        Assert.That(list.Velocity, Is.EqualTo(Vector2.Zero));
    }

    [TestCase(true, -50)]
    [TestCase(false, 0)]
    public void A_list_that_is_pulled_past_its_end_returns_there(bool elastic, float pulledTo)
    {
        var list = NewList(contentHeight: 2000);
        list.Elastic = elastic;
        Press(0, 50);
        Move(0, -50);
        Assert.That(list.Content!.AnchoredPosition.Y, Is.EqualTo(pulledTo).Within(0.01));

        Release(0, -50);
        Step(30);
        Assert.That(list.Content.AnchoredPosition, Is.EqualTo(Vector2.Zero));
    }

    [Test]
    public void Wheel_and_bar_move_a_list_as_far_as_its_ends()
    {
        var list = NewList(contentHeight: 400);
        var bar = list.VerticalBar = Box("Bar", x: 150, width: 20, height: 200).AddComponent<Scrollbar>();
        bar.Handle = Box("Handle", parent: bar.GameObject);
        bar.Handle.Stretch();
        Move(0);
        Host.Input.Turn(new Vector2(0, -9));
        Step(30);
        Assert.That((list.Content!.AnchoredPosition.Y, list.NormalizedPosition.Y, bar.Handle.AnchorMax.Y), Is.EqualTo((200f, 0f, 0.5f)));

        Press(150, -80);
        Move(150, -30);
        Assert.That(list.Content.AnchoredPosition.Y, Is.EqualTo(100).Within(0.01));
    }

    [Test]
    public void Arrow_keys_move_what_is_in_the_middle_or_else_the_largest_list()
    {
        ScrollView small = NewList(contentHeight: 2000), large = NewList(contentHeight: 2000), middle = NewList(contentHeight: 2000);
        (small.GameObject.Size, small.GameObject.AnchoredPosition) = (new Vector2(60), new Vector2(-300, 0));
        large.GameObject.AnchoredPosition = new Vector2(300, 0);
        Assert.That(Moved(), Is.EqualTo((false, false, true)));
        middle.GameObject.SetActive(false);
        Assert.That(Moved(), Is.EqualTo((false, true, false)));
        Box("Cover", x: 300, width: 300, height: 5000);
        Assert.That(Moved(), Is.EqualTo((true, false, false)));

        (bool Small, bool Large, bool Middle) Moved()
        {
            Host.Input.Hit(Key.Down);
            Step(30);
            var moved = (Has(small), Has(large), Has(middle));
            foreach (var list in (ScrollView[])[small, large, middle]) list.NormalizedPosition = Vector2.UnitY;
            return moved;

            static bool Has(ScrollView list) => list.Content!.AnchoredPosition.Y > 0;
        }
    }

    [TestCase("あいう Backspace", "あい")]
    [TestCase("あ👍🏽 Backspace", "あ")]
    [TestCase("あいう Left Left Delete え", "あえう")]
    [TestCase("あいうえおかきく", "あいうえおか")]
    [TestCase("あいうえお𠮷", "あいうえお")]      // half a character is never let in
    [TestCase("あ\nい SelectAll Cut Paste Paste Home ん", "んあいあい")]
    [TestCase("あ Enter い", "あ")]
    public void A_field_is_edited_by_whole_characters(string strokes, string expected)
    {
        var field = NewField();
        Click(0);
        foreach (var stroke in strokes.Split(' '))
        {
            if (Enum.TryParse<Key>(stroke, out var key)) Host.Input.Hit(key);
            else Host.Input.Type(stroke);
        }

        Step();
        Assert.That((field.Value, field.Label!.Value), Is.EqualTo((expected, expected)));
    }

    [Test]
    public void A_field_shows_what_is_composed_and_keeps_it_when_the_player_presses_elsewhere()
    {
        var field = NewField();
        field.Value = "あいう";
        Press(-75);
        Move(-50);
        Release(-50);
        Host.Input.Compose("かな");
        Step();
        Assert.That((field.Value, field.Label!.Value), Is.EqualTo(("あいう", "あかなう")));
        Assert.That(Host.Input.TextArea?.Width, Is.EqualTo(200).Within(0.01));
        Assert.That(field.GameObject.FindChild("Name Input Caret"), Is.Not.Null);

        Click(400);
        Assert.That(field.Value, Is.EqualTo("あかなう"));
        Assert.That(Host.Input.TextArea, Is.Null);
    }

    [TestCase(-75, "2", 1)]
    [TestCase(300, "1", 0)]     // beside the list
    public void A_dropdown_opens_over_its_neighbours_and_closes_with_the_next_click(float y, string caption, int value)
    {
        var dropdown = Box("Month", height: 50).AddComponent<Dropdown>();
        (dropdown.Caption, dropdown.List) = (NewText(dropdown.GameObject), NewList(contentHeight: 0));
        dropdown.List.GameObject.SetParent(dropdown.GameObject);
        dropdown.List.GameObject.SetActive(false);
        NewText(Box("Row", height: 40, parent: dropdown.List.Content));
        Box("Neighbour").AnchoredPosition = new Vector2(0, -80);
        dropdown.SetOptions(["1", "2", "3"]);

        Click(0);
        Assert.That(dropdown.IsOpen);
        Click(0, y);
        Assert.That((dropdown.IsOpen, dropdown.Caption.Value, dropdown.Value), Is.EqualTo((false, caption, value)));
    }

    private static Text NewText(GameObject parent) =>
        new GameObject("Text", parent) { Size = parent.Size }.AddComponent(new Text { TakesHits = false });

    private ScrollView NewList(float contentHeight)
    {
        var view = Box("List", width: 200, height: 200);
        var content = Box("Content", width: 200, height: contentHeight, parent: view);
        content.AnchorMin = content.AnchorMax = content.Pivot = Vector2.UnitY;
        return view.AddComponent(new ScrollView { Content = content, Horizontal = false });
    }

    private InputField NewField()
    {
        var box = Box("Name", width: 200, height: 40);
        return box.AddComponent(new InputField { Label = NewText(box), Limit = 6 });
    }

    private sealed class Counter : Component, IOperations
    {
        public int Count { get; private set; }

        public bool Perform(string operation) => ++Count > 0;
    }
}
