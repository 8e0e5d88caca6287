namespace Vorlique.Game.Competition;

/// <summary>The first names of generated opponents, also offered to a player who picks her own.</summary>
public enum FakeModelNames
{
    Stacy, Alice, Olivia, Emma, Mavette, Abigaile, Laura, Maeve, Lily, Agnes,
    Sophia, Charlotte, Mia, Scarlett, Grace, Chloe, Natalie, Hazel, Claire, Anna,
    Caroline, Samantha, Ariana, Madeline, Linda, Susan, Helen, Ruth, Sharon, Jessica,
    Amy, Julie, Ashley, Karen, Diana, Tiffany, Sue,
}
