/*
 * Finds the chat's button with its badge, and the panel with its channels, input field and message
 * list. Captions are written once in Start; the badge's number is left alone.
 */
#pragma once
#include "Manager/UISession.h"

// The chat's button and its panel. ScreenFlags shows and hides the two by their names.
class ChatPanel : public UIView {
 public:
  void Start() override {
    Label("Content/BGBut/Tips", "TID_UI_Common_0003");
    // ChatBut and Content lie side by side at the root, so either can be shown without the other.
    ChatBut = Find("ChatBut");
    Badge = Find("ChatBut/Badge");
    BadgeText = Find("ChatBut/Badge/Text");
    Content = Find("Content");
    BGBut = Find("Content/BGBut");
    WorldBut = Button("Content/Frame/WorldBut", "TID_Chat_World");
    PrivateBut = Button("Content/Frame/PrivateBut", "TID_Chat_Private");
    GuildBut = Button("Content/Frame/GuildBut", "TID_Chat_Guild");
    SendBut = Button("Content/Frame/SendBut", "TID_Chat_Send");
    InputField = Find("Content/Frame/InputField");
    ScrollView = Find("Content/Frame/Scroll View");
  }
  Node ChatBut, Badge, BadgeText, Content, BGBut, WorldBut, PrivateBut, GuildBut, SendBut, InputField, ScrollView;
};
