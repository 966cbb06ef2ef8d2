namespace MaboLib.Util;

/// <summary>The base of rows that are read from fixed data.</summary>
public class FDClassBase;
