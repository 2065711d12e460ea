#pragma once
#include "Data/Activities.h"
#include "Data/BattleSlots.h"
#include "Data/Campaign.h"
#include "Data/CardProperties.h"
#include "Data/Currencies.h"
#include "Data/DesignTables.h"
#include "Data/FeatureLocks.h"
#include "Data/GearBag.h"
#include "Data/GemTotals.h"
#include "Data/GuideProgress.h"
#include "Data/HandOver.h"
#include "Data/HeroRoster.h"
#include "Data/Housekeeper.h"
#include "Data/ItemBag.h"
#include "Data/LoginRecord.h"
#include "Data/Mailbox.h"
#include "Data/Missions.h"
#include "Data/OwnPlayer.h"
#include "Data/Presets.h"
#include "Data/ScreenFlags.h"
#include "Data/SecondLoop.h"
#include "Data/SendQueue.h"
#include "Data/Settlement.h"

// All that the game knows: the design tables and the player's state. One object, made of one class for each concern.
class LDataManager : public DesignTables,
                     public FeatureLocks,
                     public Housekeeper,
                     public HandOver,
                     public SecondLoop,
                     public SendQueue,
                     public OwnPlayer,
                     public Currencies,
                     public Campaign,
                     public HeroRoster,
                     public CardProperties,
                     public ItemBag,
                     public GearBag,
                     public GemTotals,
                     public Presets,
                     public Mailbox,
                     public Missions,
                     public Activities,
                     public GuideProgress,
                     public BattleSlots,
                     public Settlement,
                     public LoginRecord,
                     public ScreenFlags {
 public:
  static LDataManager& Instance();

  // The one logout. It forgets what must not reach the next login, then lets the layers above close the screens and the
  // connection and open the login.
  void LeaveGame(bool isChange = false);  // isChange: the channel's SDK reported another account
  std::function<void(bool isChange)> OnLeaveGame;

  void PrintAllData() const;  // writes to the log how much there is of everything

 private:
  LDataManager() = default;
};

inline LDataManager& Game() { return LDataManager::Instance(); }
