/// <summary>A character's fade in or out, while it runs.</summary>
internal sealed class CharacterFadeState
{
    /// <summary>
    /// Show empties and refills this list from the character's tree on each call, so renderers
    /// added during a fade are caught too.
    /// </summary>
    private readonly List<ModelRenderer> renderers = [];
    private VeskCharacterController? target;
    private float time;
    private float playSec;
    private float toValue;
    private bool weaponVisible;

    public bool isFade { get; private set; }

    public static void Apply(List<ModelRenderer> renderers, float value, int characterID, bool withWeapons)
    {
        foreach (var renderer in renderers)
        {
            if (withWeapons || !CharacterTables.IsWeapon(characterID, renderer.GameObject.Name)) Apply(renderer, value);
        }
    }

    public static void Apply(ModelRenderer renderer, float value)
    {
        foreach (var material in renderer.Materials) material.SetFloat("_Fade", value);
    }

    /// <summary>
    /// Only stores the plan; the first Step draws. A fade still running is replaced without
    /// reaching its end value.
    /// </summary>
    public void Begin(VeskCharacterController character, bool isShow, float seconds, bool withWeapons) =>
        (target, toValue, time, playSec, weaponVisible, isFade) = (character, isShow ? 1 : 0, seconds, 0, withWeapons, true);

    public void Step()
    {
        if (!isFade) return;
        // Fading out over 2 seconds, 0.5 seconds in, gives Lerp(1, 0, 0.25) = 0.75. A time of 0
        // skips this division and goes straight to End.
        if (time > 0) Show(float.Lerp(1 - toValue, toValue, Math.Min(playSec / time, 1)));
        playSec += Time.Delta;
        if (time <= 0 || playSec > time) End();
    }

    /// <summary>
    /// Jumps to the final value, so an early call cuts the fade short.
    /// </summary>
    public void End()
    {
        if (!isFade) return;
        isFade = false;
        Show(toValue);
    }

    private void Show(float value)
    {
        renderers.Clear();
        Apply(target!.GameObject.GetComponentsBelow(found: renderers), value, target.characterID, weaponVisible);
    }
}
