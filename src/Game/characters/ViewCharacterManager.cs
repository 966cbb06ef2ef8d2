/// <summary>The figure that stands behind a screen's menus.</summary>
public sealed class ViewCharacterManager : Immortal<ViewCharacterManager>
{
    /// <summary>The main character's build has ended, well or badly.</summary>
    public bool IsSettled => true;

    public void Setup(TSetupInfo info) { }

    public void Release() { }

    /// <summary>Puts the main character at a place and shows it.</summary>
    public void ShowMain(Vector3 position) { }

    public void InitCameraState() { }

    public void LoadMistItem(bool character, bool mist) { }

    /// <summary>Who is shown, and in which clothes.</summary>
    public sealed class TSetupInfo
    {
        public int _m_charaID;
    }
}
