/*
 * Fades stills in and out with three StillState objects: a ground, a full-screen picture and a
 * small one, both pictures hanging below the ground's object in the STILL layer. Play sets the
 * colours and the time and starts a fade, Update, which ImageEffectManager calls in its
 * LateUpdate, moves it on, and StillEnd sets the final colour and calls CbComp. EndTween and
 * MiniEndTween jump to that end early, each for its own pictures.
 */
using static VeskDefine;

/// <summary>Pictures that fade in over a story: one that fills the screen before a black ground, and a small one.</summary>
public sealed class ImageEffectStill
{
    public const float LETTER_SIZE_MAG = 2;

    private readonly StillState letter;
    private readonly StillState normalStill;
    private readonly StillState miniStill;

    public ImageEffectStill()
    {
        var unseen = Color.White with { A = 0 };
        letter = new(ImageEffectManager.MakeCover("Still_LetterBox", LayerCanvasResolution * LETTER_SIZE_MAG, Color.Clear));
        letter.obj.AddComponent<RectClip>();
        normalStill = new(ImageEffectManager.MakeCover("Still_Image", LayerCanvasResolution, unseen, letter.obj));
        miniStill = new(ImageEffectManager.MakeCover("MiniStill_Image", new Vector2(512), unseen, letter.obj));
        LayerManager.Instance.SetGameObject(Layer.STILL, letter.obj, copy: false);
    }

    public enum StillType { Normal, Mini }

    /// <summary>For callers: nothing here sets or reads it.</summary>
    public bool isMiniStill { get; set; }

    public bool IsStill => normalStill.isStill || miniStill.isStill || letter.isStill;

    /// <param name="image">Null keeps the picture that it has.</param>
    /// <param name="vis">Whether it comes or goes.</param>
    public void Play(StillType type, Sprite? image, float time, bool vis)
    {
        if (GetStillState(type) is not { } still) return;
        still.Play(time, vis);
        if (image != null) still.image.Sprite = image;
        // The ground runs in step with the full-screen picture; a small one starts without it.
        if (type == StillType.Normal) letter.Play(time, vis);
    }

    public StillState? GetStillState(StillType type) =>
        type switch { StillType.Normal => normalStill, StillType.Mini => miniStill, _ => null };

    public void SetMiniSize(Vector2 size) => miniStill.obj.Size = size;

    public void SetMiniPos(Vector3 pos) => miniStill.obj.LocalPosition = pos;

    public void Update()
    {
        normalStill.Update();
        miniStill.Update();
        letter.Update();
    }

    public void EndTween()
    {
        if (normalStill.isStill) normalStill.StillEnd();
        if (letter.isStill) letter.StillEnd();
    }

    public void MiniEndTween()
    {
        if (miniStill.isStill) miniStill.StillEnd();
    }

    /// <summary>One picture and its way from one colour to another.</summary>
    public sealed class StillState(Image image)
    {
        public readonly Image image = image;
        public Color fromColor;
        public Color toColor;
        public float time;
        public bool isStill;
        /// <summary>
        /// Called at each end, also when a fade is cut short or takes no time, and kept for later
        /// fades.
        /// </summary>
        public Action? CbComp;
        public float playSec;

        public GameObject obj => image.GameObject;

        public GameObject GetRectTransform() => obj;

        public void StillStart() => (isStill, image.Color, playSec) = (true, fromColor, 0);

        /// <summary>
        /// Puts time back to 0, so whoever calls StillStart directly must set it anew.
        /// </summary>
        public void StillEnd()
        {
            (time, isStill, image.Color) = (0, false, toColor);
            CbComp?.Invoke();
        }

        public void Update()
        {
            if (!isStill) return;
            // Drawn before the clock moves: with a time of 1 and frames of 0.25 seconds the shares
            // are 0, 0.25, 0.5, 0.75 and 1, and the fifth update ends the fade. The check avoids a
            // division by 0.
            if (time != 0) image.Color = Color.Lerp(fromColor, toColor, playSec / time);
            playSec += Time.Delta;
            if (playSec > time) StillEnd();
        }

        public void SetImageAlpha(float alpha) => image.Alpha = alpha;

        internal void Play(float seconds, bool comes)
        {
            // A running fade is finished first, so that its callback still comes. The new one then
            // starts at alpha 0 or 1, whatever is showing; the rest of the colour stays.
            if (isStill) StillEnd();
            (fromColor, toColor, time) = (image.Color with { A = comes ? 0 : 1 }, image.Color with { A = comes ? 1 : 0 }, seconds);
            if (time > 0) StillStart();
            else StillEnd();
        }
    }
}
