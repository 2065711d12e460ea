#pragma once
#include "Manager/UISession.h"

// The chat's button and its panel. ScreenFlags shows and hides the two by their names.
class ChatPanel : public UIView {
 public:
  void Start() override {
    Label("Content/BGBut/Tips", "TID_UI_Common_0003");
    ChatBut = Find("ChatBut");
    Badge = Find("ChatBut/Badge");
    BadgeText = Find("ChatBut/Badge/Text");
    Content = Find("Content");
    BGBut = Find("Content/BGBut");
    WorldBut = Label("Content/Frame/WorldBut/Text", "TID_Chat_World").Parent();
    PrivateBut = Label("Content/Frame/PrivateBut/Text", "TID_Chat_Private").Parent();
    GuildBut = Label("Content/Frame/GuildBut/Text", "TID_Chat_Guild").Parent();
    SendBut = Label("Content/Frame/SendBut/Text", "TID_Chat_Send").Parent();
    InputField = Find("Content/Frame/InputField");
    ScrollView = Find("Content/Frame/Scroll View");
  }
  Node ChatBut, Badge, BadgeText, Content, BGBut, WorldBut, PrivateBut, GuildBut, SendBut, InputField, ScrollView;
};
