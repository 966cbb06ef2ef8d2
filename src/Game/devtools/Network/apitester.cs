#pragma warning disable CS8981 // a screen's class has the name of its id
/// <summary>The screen of the API tester.</summary>
public sealed class apitester : WideToolScreen;
