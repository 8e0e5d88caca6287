namespace Vorlique.Game.Core;

/// <summary>Has an id that is unique across all content, because its save record is stored under that id.</summary>
public interface IIdentifiable
{
    int Id { get; }
}
