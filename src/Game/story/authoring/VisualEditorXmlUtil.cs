using System.Text;
using System.Xml;
using System.Xml.Serialization;

namespace CutSceneMaker;

/// <summary>The base of what a tool for writing stories keeps in files.</summary>
[Serializable]
public class VisualEditorDataBase;

/// <summary>Such records as XML files. The caller gets every error.</summary>
public static class VisualEditorXmlUtil
{
    public static T Seialize<T>(string fileName, T record)
    {
        using var writer = new StreamWriter(fileName, append: false, Encoding.UTF8);
        new XmlSerializer(typeof(T)).Serialize(writer, record);
        return record;
    }

    public static T Deserialize<T>(string fileName)
    {
        using var reader = XmlReader.Create(File.OpenRead(fileName), new XmlReaderSettings { CloseInput = true });
        return (T)new XmlSerializer(typeof(T)).Deserialize(reader)!;
    }
}
