/// <summary>The base of records that are saved.</summary>
public class SaveDataBase;
