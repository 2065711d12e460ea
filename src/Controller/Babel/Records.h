#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "Common/Records/ItemInfo.h"
#include "Common/UISessionID.h"
#include "DarkSpaceLoadDataProto.pb.h"
#include "DarkSpaceMemoryProto.pb.h"

// BabelExplore: the tower's dialog. It only shows and calls back; the tower closes it.
struct BabelExploreData {
  static constexpr auto Id = UISessionID::BabelExplore;
  enum Mode { Sweeping = 1, OfferSweep, OfferReset, Swept };
  std::shared_ptr<const tutorial::DarkSpaceLoadDataResponse> State;  // the tower counts its sweep down in it
  Mode Type = OfferReset;
  std::function<void()> btnNothing, btnDothing;  // the left button; the right or only one
};

// BabelExploreFinish: what a sweep brought.
struct BabelExploreFinishData {
  static constexpr auto Id = UISessionID::BabelExploreFinish;
  int theCen = 0;  // the floor that it reached
  std::vector<ItemInfo> ItemInfoList;
  std::function<void()> theCallBack;  // on a press of the background; it closes the pop-up
};

// BabelRevive
struct BabelReviveData {
  static constexpr auto Id = UISessionID::BabelRevive;
  std::vector<tutorial::DarkSpaceHeroStatus> DelHeroList;
  int ReviveCount = 0;  // left today
};

// BabelTop: the fastest clear of a floor.
struct BabelTopData {
  static constexpr auto Id = UISessionID::BabelTop;
  tutorial::DarkSpaceMemoryResponse Memory;
};
