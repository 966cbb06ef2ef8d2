/// <summary>An outfit with its sample stamps. The gallery shows the same template, whose buttons have the gallery's names.</summary>
public sealed class S803_2_3_EvaluationView() : StampsScene("803_2_3_EvaluationView");
