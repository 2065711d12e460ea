#pragma once
#include "UIScripts/EventPage.h"

// A frame and one offer: <Use name="Offer" template="…/Event/Offer"/>.
class OfferPanel : public EventPagePanel {
 public:
  void Start() override {
    EventPagePanel::Start();
    Title = Find("Offer/Title");
    ScrollView = Find("Offer/ScrollView");
    BtnGo = Button("Offer/BtnGo", "TID_Button_Common_0301");
    BtnGetAward = Button("Offer/BtnGetAward", "TID_Button_Common_0022");
    NotGet = Label("Offer/NotGet/Text", "TID_Button_Common_0016").Parent();
  }
  Node Title, ScrollView, BtnGo, BtnGetAward, NotGet;
};

// A page with one reward for a recharge: go and recharge, claim it, or see it taken. Of several missions all rewards
// are shown, and the last one has the buttons.
template <typename Panel = OfferPanel>
class OfferPage : public EventPage<Panel> {
 public:
  using EventPage<Panel>::EventPage;

 protected:
  void Draw() override {
    OfferPanel& view = this->m_View;
    view.BtnGo.OnPress([this] { this->GoRecharge(); });
    for (const ActivityMission& mission : this->Missions()) {
      const std::vector<ItemInfo> rewards = RewardsOf(mission);
      for (const ItemInfo& item : rewards) this->AddItem(view.ScrollView, item).Obj.SetScale(0.85);
      view.BtnGo.SetActive(mission.status == mission_status::Open);
      view.BtnGetAward.SetActive(mission.status == mission_status::Claimable);
      view.NotGet.SetActive(mission.status == mission_status::Claimed);
      view.BtnGetAward.OnPress([this, id = mission.missionId, rewards] { this->Claim(id, rewards); });
    }
  }
};
