#include "Kit/Graduates.h"

#include "Excels/GuideTables.h"
#include "Excels/Table.h"
#include "WizardInfoListGetProto.pb.h"
#include "server/Registry.h"

namespace kit {
namespace {
int g_Newcomers = 0;
}

Newcomers::Newcomers() { ++g_Newcomers; }
Newcomers::~Newcomers() { --g_Newcomers; }

static void Graduate(practice::Call& call) {
  if (g_Newcomers > 0) return;
  for (const int hero : {1016, 1021, 1004}) call.AddHero(hero);
  auto& progress = call.Me.Get<tutorial::WizardInfoListGetResponse>();
  progress.set_wizardstrongid(-1);
  for (const LGuideListConfig& guide : LoadTable<LGuideListConfig>())
    if (guide.Type == 1) progress.add_wizardweaklist(guide.Id);
}

FAMILY(Graduates) { serve.OnNewPlayer(Graduate); }

}  // namespace kit
