/*
 * Shows pictures in three dialogs: a saved photo, one item or a pair, and a list of photos to
 * choose from. SetParam stores the pictures and callbacks and returns the dialog, and Build fills
 * the tagged elements from them. In the list, index is the state that the methods share: Choose
 * sets it and redraws the ticks and the post button, and HandChosenTo reads it to pass the photo
 * to a receiver.
 */
using ZevLib;
using ZevLib.SpriteStudioEngine.Utility;
using static DialogManager;

/// <summary>A photo, and where its file is. OK calls back first, and then closes.</summary>
public sealed class DialogParts_04_part_001() : DialogPartsContent(4, "ImageFrame")
{
    public Texture? image;
    public CbFuncBtEvent? func;

    private string? folder;

    /// <param name="folder">Null if the file could not be written.</param>
    public DialogParts_04_part_001 SetParam(Texture? image, CbFuncBtEvent? func, string? folder = null)
    {
        (this.image, this.func, this.folder) = (image, func, folder);
        return this;
    }

    public override void Build()
    {
        // A missing photo is only logged; the rest of the dialog is still built, so the player can
        // close it.
        if (image == null) Log.Warning("///！×！///　投稿するスクリーンショットが存在しません！");
        else _m_tagMgr.SetImage("Icon", "Picture", image.Sprite);
        _m_tagMgr.SetActive("Icon", "Icon_Check", false);
        _m_tagMgr.SetPlainText("Text", "Txt_Saved", folder == null ? "保存できませんでした" : $"保存先：{folder}");
        base.Build();
    }

    public override bool CbBtEvent(EventInfo info)
    {
        if (ClickedButton(info) != "BtQs_C") return false;
        func?.Invoke();

        // The callback may have opened the next dialog, which stays.
        if (_m_obj != null) DialogManager.Instance.Close();
        return true;
    }
}

/// <summary>The picture of an item, or of two with an arrow between them. Each shows once it has come.</summary>
public sealed class DialogParts_04_part_005() : DialogPartsContent(4, "ItemView")
{
    private const string Slot = "Dialog005";

    public string? content;
    public string? image0;
    public string? image1;

    public DialogParts_04_part_005 SetParam(string? content, string? image0, string? image1)
    {
        (this.content, this.image0, this.image1) = (content, image0, image1);
        return this;
    }

    public override void Build()
    {
        base.Build();
        // The second image alone decides the layout. A single picture goes to Item01; a pair goes
        // to Item02 and Item03, with the arrow between them.
        var isPair = image1 != null;
        _m_tagMgr.SetActive(Slot, "Yajirusi", isPair);
        ShowOnceLoaded("Item01", isPair ? null : image0);
        ShowOnceLoaded("Item02", isPair ? image0 : null);
        ShowOnceLoaded("Item03", image1);
        _m_tagMgr.SetText("Text", "Txt_Center", content);
    }

    /// <summary>Its origin lies low in its row.</summary>
    public override float LayoutWindow(Rect window, float height)
    {
        // The origin goes 0.8 of the row's height below the top edge, while the full height is
        // claimed. From a height of 100, a row 200 high has its origin at -60, and the next row
        // starts at -100.
        MoveTo(new Vector2(GetRectWindowPos(LayoutType, window).X, height - 0.8f * _m_rectSize.Height));
        return height - _m_rectSize.Height;
    }

    private void ShowOnceLoaded(string slotName, string? archive)
    {
        var slot = _m_tagMgr.CreateParamTag(Slot, slotName);
        // Hiding has to come before the load: if the callback ran at once, hiding afterwards would
        // undo it.
        slot.SetActive(false);
        slot.LoadImage("Icon", "DummyImg", archive, _ => slot.SetActive(true));
    }
}

/// <summary>The photos, of which the player chooses one to post.</summary>
public sealed class DialogParts_20_2() : DialogPartsContent(20, "SelectScreenShot")
{
    public IReadOnlyList<Texture> viewTexture = [];
    public CbFuncBtEvent? retFunc;
    public CbSetTexture? postFunc;
    public CbSetTexture? twitterFunc;
    public CbSetTexture? faceBookFunc;

    /// <summary>
    /// The rows in the order of viewTexture, so that a row's place here is also the index of its
    /// photo.
    /// </summary>
    private readonly List<TagManager> pictMgr = [];
    /// <summary>
    /// The chosen photo's place in viewTexture, or -1 for none.
    /// </summary>
    private int index = -1;

    public delegate void CbSetTexture(Texture texture);

    public DialogParts_20_2 SetParam(
        IReadOnlyList<Texture> setTexture, CbFuncBtEvent? retFunc,
        CbSetTexture? postFunc, CbSetTexture? twitterFunc, CbSetTexture? faceBookFunc)
    {
        (viewTexture, this.retFunc) = (setTexture, retFunc);
        (this.postFunc, this.twitterFunc, this.faceBookFunc) = (postFunc, twitterFunc, faceBookFunc);
        return this;
    }

    public override void Build()
    {
        ShowRows("TextList", viewTexture, (row, photo) =>
        {
            row.SetImage("Icon", "Picture", photo.Sprite);
            pictMgr.Add(row);
        });
        // Comes after the rows, because it walks them to clear their ticks. It also disables
        // posting until a photo is chosen.
        Choose(-1);

        var canShare = Host.Current.Options.Device.CanShare;
        _m_tagMgr.SetButtonActive("BT_Twitter", canShare);
        _m_tagMgr.SetButtonActive("BT_FaceBook", canShare);
        base.Build();
    }

    public override bool CbBtEvent(EventInfo info)
    {
        switch (ClickedButton(info))
        {
            // The pressed button's ID is taken as the index of the photo.
            case "BT_Picture": Choose(info.buttonID); return true;
            case "BT_Twitter": return HandChosenTo(twitterFunc);
            case "BT_FaceBook": return HandChosenTo(faceBookFunc);
            // Posting goes through CloseOn, whereas the two share buttons hand over the photo and
            // leave the dialog open.
            case "BT_Post": return CloseOn(info, "BT_Post", () => HandChosenTo(postFunc));
            default: return CloseOn(info, "BT_D_Return", retFunc ?? (() => true));
        }
    }

    private void Choose(int photo)
    {
        index = photo;
        foreach (var (number, row) in pictMgr.Index()) row.SetActive("Icon", "Check", number == index);
        _m_tagMgr.SetButtonActive("BT_Post", index >= 0);
        // The prompt shows only while there are photos and none is chosen; an empty list gets no
        // prompt.
        _m_tagMgr.SetActive("Text", "Txt_Choose", index < 0 && pictMgr.Count > 0);
    }

    private bool HandChosenTo(CbSetTexture? receiver)
    {
        // An index of -1 or past the end gives null, so no receiver is called and the result is
        // false. With a photo the result is true even if there is no receiver.
        if (viewTexture.ElementAtOrDefault(index) is not { } photo) return false;
        receiver?.Invoke(photo);
        return true;
    }
}
