/*
 * Gives each shared icon a property that loads its picture by path. Currencies and their like pass
 * a full path under art/currency to Picture.Load, while the line icons pass a bare name to Line,
 * which puts art/icons/ before it. Nothing is stored here, so each read of a property calls
 * Picture.Load again. The names are plain strings that the compiler cannot check against the art,
 * so a renamed picture needs its string changed here as well.
 */
namespace Vorlique.Game.Ui;

/// <summary>The shared icons. The line icons are white, to be tinted; the currencies and the like bring their colours.</summary>
public static class Icons
{
    public static Picture Coin => Picture.Load("art/currency/coin");
    public static Picture Buck => Picture.Load("art/currency/buck");
    public static Picture Cherry => Picture.Load("art/currency/cherry");
    public static Picture Token => Picture.Load("art/currency/token");
    /// <summary>
    /// Not the same picture as Star below: this one is art/currency/star, that one art/icons/star,
    /// and only the line icon is meant for tinting.
    /// </summary>
    public static Picture GoldStar => Picture.Load("art/currency/star");
    public static Picture Like => Picture.Load("art/currency/like");

    public static Picture AddFriend => Line("add-friend");
    public static Picture Alert => Line("alert");
    public static Picture Arrow => Line("arrow");
    public static Picture Back => Line("back");
    public static Picture Bag => Line("bag");
    public static Picture Bell => Line("bell");
    public static Picture Block => Line("block");
    public static Picture Bolt => Line("bolt");
    public static Picture Calendar => Line("calendar");
    public static Picture Cart => Line("cart");
    public static Picture Chat => Line("chat");
    public static Picture Check => Line("check");
    public static Picture Clock => Line("clock");
    public static Picture Close => Line("close");
    public static Picture Cloud => Line("cloud");
    public static Picture Club => Line("club");
    public static Picture Copy => Line("copy");
    public static Picture Crown => Line("crown");
    public static Picture Duel => Line("duel");
    public static Picture Edit => Line("edit");
    public static Picture Exit => Line("exit");
    public static Picture Filter => Line("filter");
    public static Picture Flag => Line("flag");
    public static Picture Friends => Line("friends");
    public static Picture Gift => Line("gift");
    public static Picture Globe => Line("globe");
    public static Picture Hanger => Line("hanger");
    public static Picture Heart => Line("heart");
    /// <summary>
    /// A picture of its own beside Heart, not a tinted variant, so a control that toggles between
    /// the two has to swap pictures.
    /// </summary>
    public static Picture HeartFilled => Line("heart-filled");
    public static Picture Info => Line("info");
    public static Picture List => Line("list");
    public static Picture Lock => Line("lock");
    public static Picture Map => Line("map");
    public static Picture Menu => Line("menu");
    public static Picture Minus => Line("minus");
    public static Picture Music => Line("music");
    public static Picture Next => Line("next");
    public static Picture Offline => Line("offline");
    public static Picture Palette => Line("palette");
    public static Picture Person => Line("person");
    /// <summary>
    /// Shares its name with its type. Picture.Load in this class still reaches the static method,
    /// because C# lets a simple name mean both the member and its type when the two match; giving
    /// this property another type would break those calls.
    /// </summary>
    public static Picture Picture => Line("picture");
    public static Picture Pin => Line("pin");
    public static Picture Plane => Line("plane");
    public static Picture Plus => Line("plus");
    public static Picture Podium => Line("podium");
    public static Picture Question => Line("question");
    public static Picture Refresh => Line("refresh");
    public static Picture RemoveFriend => Line("remove-friend");
    public static Picture Search => Line("search");
    public static Picture Send => Line("send");
    public static Picture Settings => Line("settings");
    public static Picture Shield => Line("shield");
    public static Picture Skip => Line("skip");
    public static Picture Sound => Line("sound");
    public static Picture Sparkles => Line("sparkles");
    public static Picture Star => Line("star");
    public static Picture StarFilled => Line("star-filled");
    public static Picture Trash => Line("trash");
    public static Picture Trend => Line("trend");
    public static Picture Trophy => Line("trophy");
    public static Picture Undo => Line("undo");
    public static Picture Video => Line("video");
    public static Picture Wheel => Line("wheel");

    /// <summary>
    /// Line("add-friend") loads "art/icons/add-friend". The folder is written only here, so moving
    /// the line icons means changing this one string, while the currency paths above are spelled
    /// out one by one.
    /// </summary>
    private static Picture Line(string name) => Picture.Load("art/icons/" + name);
}
