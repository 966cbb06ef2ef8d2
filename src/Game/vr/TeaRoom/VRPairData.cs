/// <summary>Who plays the events of a room, where, and how they begin and end.</summary>
public sealed class VRPairCommonData : Component
{
    public float fStartFadeTime;
    public float fEndFadeTime;
    public int nCharaID;
    public string strBGMName = "";
    public GameObject? transformCamera;
    public GameObject transformChara = null!;
}

/// <summary>The entries of an event for two, in playing order.</summary>
public sealed class VRPairEventData : Component
{
    public Contents[] contents = [];

    public enum E_COMMAND { None, FadeIn, FadeOut, ChoiceStart, ChoiceBranch, ChoiceEnd, GazeStart }

    public Contents[] GetContentsData() => contents;

    /// <summary>A command or, without one, a line.</summary>
    public sealed class Contents
    {
        /// <summary>It begins only when no voice is heard.</summary>
        public bool bWaitVoice;

        public E_COMMAND eCommand;

        /// <summary>Seconds before a line, or before the first entry.</summary>
        public float fWaitTime;

        public AudioClip? clipVoice;
        public string strMotionName = "";
        public int nFacialID;
        public AudioClip? clipSE;

        /// <summary>The set of a choice, or the button that leads into a branch.</summary>
        public int nChoice;

        public float fFadeTime;
        public string text = "";
    }
}

/// <summary>The gaze buttons of a room's choices, and the pictures that each choice puts on them.</summary>
public sealed class VRPairChoiceData : Component
{
    public GameObject[] objChoiceButton = [];
    public ChoiceData[] data = [];

    public int GetChoiceNum() => data.Length;

    public int GetButtonNum() => objChoiceButton.Length;

    public int GetButtonTexNum(int choice) => data.ElementAtOrDefault(choice)?.texButton.Length ?? 0;

    public Texture? GetButtonTex(int choice, int index) => data.ElementAtOrDefault(choice)?.texButton.ElementAtOrDefault(index);

    public GameObject? GetButtonObject(int index) => objChoiceButton.ElementAtOrDefault(index);

    public void SetActiveAll(bool active)
    {
        foreach (var button in objChoiceButton) button.SetActive(active);
    }

    public sealed class ChoiceData
    {
        public Texture[] texButton = [];
    }
}
