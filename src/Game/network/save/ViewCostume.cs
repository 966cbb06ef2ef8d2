/*
 * Holds one character's viewer state as an entry that LocalDataSet finds by charaID and saves as
 * JSON. The pose lies in single floats, which the vector and quaternion properties join and split.
 * CopyCostume and CopyViewCamera share out the state between them, so a new field is carried over
 * only once one of them copies it.
 */
using System.Text.Json.Serialization;

namespace Localdata;

/// <summary>How one character was last shown in the viewer.</summary>
public sealed class ViewCostume
{
    public int charaID;
    public int costumeID;

    /// <summary>Accessory ids by category.</summary>
    public Dictionary<string, int> accessoryDict = [];

    public int VoiceID;
    public int MotionID;
    public int FacialID;
    public int CameraID;
    public int BackGroundID;
    /// <summary>
    /// The attribute brings these private floats into the JSON under their own names, so after a
    /// rename an existing save no longer fills them.
    /// </summary>
    [JsonInclude] private float CameraPosX, CameraPosY, CameraPosZ;
    [JsonInclude] private float CameraRotateX, CameraRotateY, CameraRotateZ, CameraRotateW;
    [JsonInclude] private float ModelRotateX, ModelRotateY, ModelRotateZ, ModelRotateW;
    public float CameraParse;

    /// <summary>
    /// Runs before the JSON reader fills the members, so a pose value absent from the save keeps
    /// its default.
    /// </summary>
    public ViewCostume() => CameraInit();

    public Vector3 CameraPos
    {
        get => new(CameraPosX, CameraPosY, CameraPosZ);
        set => (CameraPosX, CameraPosY, CameraPosZ) = (value.X, value.Y, value.Z);
    }

    public Quaternion CameraRotate
    {
        get => new(CameraRotateX, CameraRotateY, CameraRotateZ, CameraRotateW);
        set => (CameraRotateX, CameraRotateY, CameraRotateZ, CameraRotateW) = (value.X, value.Y, value.Z, value.W);
    }

    public Quaternion ModelRotate
    {
        get => new(ModelRotateX, ModelRotateY, ModelRotateZ, ModelRotateW);
        set => (ModelRotateX, ModelRotateY, ModelRotateZ, ModelRotateW) = (value.X, value.Y, value.Z, value.W);
    }

    /// <summary>Everything but the camera's pose.</summary>
    public void CopyCostume(ViewCostume source)
    {
        (charaID, costumeID, accessoryDict) = (source.charaID, source.costumeID, new(source.accessoryDict));
        (VoiceID, MotionID, FacialID) = (source.VoiceID, source.MotionID, source.FacialID);
        (CameraID, BackGroundID) = (source.CameraID, source.BackGroundID);
    }

    /// <summary>
    /// Leaves charaID alone, so a pose can be taken over from another character's entry.
    /// </summary>
    public void CopyViewCamera(ViewCostume source)
    {
        (CameraPos, CameraRotate) = (source.CameraPos, source.CameraRotate);
        (ModelRotate, CameraParse) = (source.ModelRotate, source.CameraParse);
    }

    public void CameraInit()
    {
        CameraPos = new Vector3(0, 0.35f, -2);
        CameraRotate = Quaternion.Identity;
        // A turn by 180° about Y has sin 90° = 1 in Y and cos 90° = 0 in W.
        ModelRotate = new Quaternion(0, 1, 0, 0);   // half a turn, to face the camera
        CameraParse = 0.5f;
    }

    /// <summary>
    /// A category holds one accessory: a second call with the same category replaces the first id.
    /// </summary>
    public void SetAccessory(string category, int accessoryId) => accessoryDict[category] = accessoryId;
}
