/*
 * A filter returns the first reason that applies, or None when the text passes.
 */
namespace Vorlique.Protocol;

public enum InputRejectionReason
{
    None = 0,
    Profanity = 1,
    TooShort = 2,
    TooLong = 3,
    InvalidCharacters = 4,
    WebLink = 5,
}
