/// <summary>One face of one character, such as glad or angry.</summary>
public sealed class VeskCharacterFaceData : Component
{
    public string Memo = "";

    /// <summary>From 0 to 100, by the index of the blend shape.</summary>
    public float[] Weight = [];

    public bool NoLipSync;
    public bool NoEyeBlink;

    /// <summary>Talking moves this face's own mouth shapes instead of rounding the lips.</summary>
    public bool OpenLips;

    public bool isRedFace;
    public bool isBlueFace;
    public bool isBrownFace;
    public bool isSmallEye;
    public bool isDarkEye;

    /// <summary>The gaze, as an offset of the eyes' pictures.</summary>
    public float eyeX;

    public float eyeY;
}
