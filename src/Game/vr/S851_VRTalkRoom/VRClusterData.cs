/// <summary>The lines of a talk, in playing order.</summary>
public sealed class VRClusterDataTalk : Component
{
    public Contents[] contents = [];

    public Contents[] GetContentsData() => contents;

    /// <summary>One line. The flag, the tag and the popup number only matter while it is written.</summary>
    public sealed class Contents
    {
        /// <summary>Seconds of silence before it.</summary>
        public float m_fWait;

        public bool m_bChara = true;
        public int m_nSpeakCharacter;
        public int m_nMotionTag;
        public int m_nPopupMotion;

        /// <summary>A place in <see cref="CutSceneMaker.VisualEditorData.MotionID_Full"/>.</summary>
        public int m_nMotionID;

        public int m_nFaceID;
        public AudioClip? m_cAudioClip;
        public string text = "";
    }
}

/// <summary>The cast of a talk, and where each of them stands.</summary>
public sealed class VRClusterDataCharacter : Component
{
    public Data[] data = [];

    public Data[] GetData() => data;

    public sealed class Data
    {
        public int m_nCharacterID;
        public int m_nPositionID;
    }
}
