#pragma once
#include "UIScripts/Screen.h"

// Gives the button of a reward's row, a picture with a child "Text", its look: taken, to be taken, or not reached yet.
inline void ShowClaim(Node button, bool isTaken, bool isReached) {
  struct Look {
    const char *Picture, *Text;
    host::Color Colour;
  };
  constexpr host::Color Dark{0.2, 0.2, 0.2, 1};
  const Look look = isTaken     ? Look{"Button_xuanze03", "TID_Button_Common_0016", Dark}
                    : isReached ? Look{"Button_xuanze02", "TID_Button_Common_0017", Dark}
                                : Look{"Button_xuanze01", "TID_Button_Common_0018", {}};
  button.SetPicture(TheUI().m_AssetDic.Picture(look.Picture));
  button.Find("Text").SetText(Tid(look.Text));
  button.Find("Text").SetTint(look.Colour);
}
