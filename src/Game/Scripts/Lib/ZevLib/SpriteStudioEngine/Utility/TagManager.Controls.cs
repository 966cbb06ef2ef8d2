/*
 * Reads and writes the controls of a template, which callers name by tag type and tag name. Each
 * method looks the component up anew and passes the value on; when the lookup gives null, a setter
 * does nothing and a getter returns null or 0. Overloads with two tags find the outer part first
 * and build a short-lived TagManager over it to reach the inner one. FillList does likewise for
 * each row, from inside the callback that the list calls when it creates the row.
 */
using static ZevLib.SpriteStudioEngine.SpriteStudioEngineCustomScrollRect;

namespace ZevLib.SpriteStudioEngine.Utility;

// Texts, input fields, sliders, lists, pages and tabs.
public partial class TagManager
{
    /// <summary>For the game's own texts, which may hold markup.</summary>
    public void SetText(string tagType, string tagName, string? text)
    {
        GetComponent<Text>(tagType, tagName)?.Value = text;
        // The fit comes after the value, so that it works on the new text. Parts without a
        // SizeFitter keep their size.
        if (Has(tagType, tagName)) GetGameObject(tagType, tagName)?.GetComponent<SizeFitter>()?.Fit();
    }

    /// <summary>For what a player wrote: from now on the part shows every character as it is, and reads none as markup.</summary>
    public void SetPlainText(string tagType, string tagName, string? text)
    {
        // Goes before SetText, so that neither the new value nor the fit that follows it is
        // handled as markup.
        GetComponent<Text>(tagType, tagName)?.RichText = false;
        SetText(tagType, tagName, text);
    }

    /// <summary>
    /// The inner manager is forced, so it also binds parts whose isManage is off. It is built again
    /// on every call; to write many inner parts, keep one manager instead.
    /// </summary>
    public void SetText(string tagType, string tagName, string subTagType, string subTagName, string? text) =>
        new TagManager(GetGameObject(tagType, tagName), force: true).SetText(subTagType, subTagName, text);

    /// <summary>
    /// An empty name selects the default style.
    /// </summary>
    public void SetTextFont(string tagType, string tagName, string fontName) =>
        GetComponent<SpriteStudioEngineCustomText>(tagType, tagName)
            ?.SetFontStyle(fontName == "" ? SpriteStudioEngineCustomText.DEFAULT_FONT_STYLE : fontName);

    public void SetImageText(string tagType, string tagName, string? text) =>
        GetComponent<SpriteStudioEngineCustomImageText>(tagType, tagName)?.text = text ?? "";

    /// <summary>Writes the digits <c>ImageText/tagName</c> in plain decimal.</summary>
    public void SetNumber(string tagName, long number) => SetImageText("ImageText", tagName, $"{number}");

    /// <summary>
    /// The outer part is found through Player, not through GetGameObject as in the nested SetText,
    /// so it has to be a part with a player.
    /// </summary>
    public void SetImageText(string tagType, string tagName, string tagType2, string tagName2, string? text) =>
        new TagManager(Player(tagType, tagName)?.GameObject, force: true).SetImageText(tagType2, tagName2, text);

    /// <summary>Also reaches a part that is not indexed.</summary>
    public void SetAllImageText(string tagType, string tagName, string? text) =>
        SearchAllGameObject<SpriteStudioEngineCustomImageText>(tagType, tagName)?.text = text ?? "";

    public void SetImageTextFont(string tagType, string tagName, string fontName) =>
        GetComponent<SpriteStudioEngineCustomImageText>(tagType, tagName)?.SetFontType(fontName);

    public void SetInputFieldDefaultText(string tagType, string tagName, string? text) =>
        Field(tagType, tagName)?.SetDefaultText(text ?? "");

    /// <summary>
    /// Null also stands for a field that was not found, so callers must tell it from an empty
    /// entry.
    /// </summary>
    public string? GetInputFieldText(string tagType, string tagName) => Field(tagType, tagName)?.GetText();

    public void SetInputFieldTextMax(string tagType, string tagName, int textMax) => Field(tagType, tagName)?.Limit = textMax;

    public void SetSliderValue(string tagType, string tagName, float value) => GetComponent<Slider>(tagType, tagName)?.Value = value;

    /// <summary>
    /// Min and Max are assigned before Value, so that the value meets the new range: 50 in a range
    /// of 0 to 100 is not set while the slider still runs from 0 to 1.
    /// </summary>
    public void SetSliderValue(string tagType, string tagName, float value, float min, float max)
    {
        if (GetComponent<Slider>(tagType, tagName) is { } slider) (slider.Min, slider.Max, slider.Value) = (min, max, value);
    }

    /// <summary>Fills the gauge <c>Slider/tagName</c>; with a maximum of 0 it is empty.</summary>
    public void SetGauge(string tagName, int value, int max) => SetSliderValue("Slider", tagName, max > 0 ? (float)value / max : 0);

    /// <summary>
    /// A missing slider also gives 0, which looks the same as a slider that stands at 0.
    /// </summary>
    public float GetSliderValue(string tagType, string tagName) => GetComponent<Slider>(tagType, tagName)?.Value ?? 0;

    public void SetSliderImageFill(string tagType, string tagName, string value) =>
        GetComponent<SpriteStudioEngineCustomSlider>(tagType, tagName)?.SetFillImage(value);

    public void SetSliderImageHandle(string tagType, string tagName, string value) =>
        GetComponent<SpriteStudioEngineCustomSlider>(tagType, tagName)?.SetHandleImage(value);

    /// <inheritdoc cref="SpriteStudioEngineCustomScrollRect.CreateList"/>
    public void SetList(string tagType, string tagName, int max, FuncItemEvent? func, CreatePotision createPos = CreatePotision.Top) =>
        GetList(tagType, tagName)?.CreateList(max, func, createPos);

    /// <summary>One row for each item. Every button in a row has the item's index as its id, unless the fill gives it another.</summary>
    public void FillList<T>(
        string tagType, string tagName, IReadOnlyList<T> items, Action<TagManager, T> fill, CreatePotision createPos = CreatePotision.Top)
    {
        // OnRow captures items and does not copy them, so the list must keep its length and order
        // for as long as rows can still be created from it.
        SetList(tagType, tagName, items.Count, OnRow, createPos);

        void OnRow(ItemEvent happened, int index, GameObject row)
        {
            // Rows are filled on creation; other events leave them as they are.
            if (happened != ItemEvent.Create) return;
            // Buttons that are off get their id too, as the fill may switch them on. This runs
            // before the fill, which can therefore replace the id. Three items give the ids 0, 1
            // and 2.
            foreach (var button in row.GetComponentsBelow<EventTrigger>(includeInactive: true)) button.ButtonID = index;
            // This manager is not forced, so the fill does not reach parts whose isManage is off
            // except by a search.
            fill(new TagManager(row), items[index]);
        }
    }

    public void SetListWait(string tagType, string tagName, int max, FuncItemEvent? func, CreatePotision createPos = CreatePotision.Top) =>
        GetList(tagType, tagName)?.CreateListWait(max, func, createPos);

    /// <summary>
    /// The callback made by FillList is local to it and cannot be passed here; to refresh such a
    /// list, call FillList again with the changed items.
    /// </summary>
    public void UpdateList(string tagType, string tagName, int max, FuncItemEvent? func) =>
        GetList(tagType, tagName)?.UpdateList(max, func);

    public SpriteStudioEngineCustomScrollRect? GetList(string tagType, string tagName) =>
        GetComponent<SpriteStudioEngineCustomScrollRect>(tagType, tagName);

    /// <summary>
    /// The icon strip is passed as a component, not by its tag, so the caller looks it up first.
    /// </summary>
    public void SetPageList(
        string tagType,
        string tagName,
        int max,
        SpriteStudioEngineCustomScrollPageRect.FuncItemEvent func,
        SpriteStudioEngineCustomScrollPageRect.FuncItemEventPageChange? funcChange,
        SpriteStudioEngineCustomPageIcon? icon = null) =>
        GetComponent<SpriteStudioEngineCustomScrollPageRect>(tagType, tagName)?.CreateItem(max, func, funcChange, icon);

    public void SetPageIcon(
        string tagType,
        string tagName,
        int max,
        SpriteStudioEngineCustomPageIcon.ItemEvent eventType,
        SpriteStudioEngineCustomPageIcon.FuncItemEvent? func) =>
        GetComponent<SpriteStudioEngineCustomPageIcon>(tagType, tagName)?.CreateItem(max, eventType, func);

    /// <summary>
    /// The tag type is fixed as SwitchTab. The strip is returned after Init so that the caller can
    /// keep it, and is null when the template has none by that name.
    /// </summary>
    public SpriteStudioEngineCustomSwitchTab? InitSwitchTab(
        string tagName, int index, SpriteStudioEngineCustomSwitchTab.CbEventTabChange? func = null)
    {
        var strip = GetComponent<SpriteStudioEngineCustomSwitchTab>("SwitchTab", tagName);
        strip?.Init(index, func);
        return strip;
    }

    /// <summary>
    /// The input field methods share this lookup, and its null is what makes them do nothing on a
    /// missing field.
    /// </summary>
    private SpriteStudioEngineCustomInputField? Field(string tagType, string tagName) =>
        GetComponent<SpriteStudioEngineCustomInputField>(tagType, tagName);
}
