/*
 * Gives the settings and the logged-out popup one parameterless way to the sign-in options.
 */
using Vorlique.Game.Core;

namespace Vorlique.Game.Online;

public static class OpenSignInOptionsPopup
{
    public static void Open() => BaseScene.OpenOnce<SignInOptionsPopup>(PopupNames.SIGN_IN_OPTIONS_POPUP_NAME);
}
