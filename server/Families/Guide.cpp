/*
 * Remembers how far the player has come in the guides, and stores it as the very message that
 * answers AskGuide. SaveGuideStep checks a reported step by its kind before writing it there.
 */
#include <algorithm>

#include "Excels/GuideTables.h"
#include "Excels/Table.h"
#include "WizardInfoListGetProto.pb.h"
#include "WizardStepSaveProto.pb.h"
#include "server/Registry.h"

namespace practice {
namespace {

using Progress = tutorial::WizardInfoListGetResponse;

enum SaveKind { Forced = 0, Weak = 1, Statistics = 2, FirstPayOffer = 3 };  // the first two are the types of guides too
constexpr int FirstModule = 1, AllDone = -1;

bool IsGuide(int id, int type) {
  const LGuideListConfig* guide = LoadTable<LGuideListConfig>().Find(id);
  return guide && guide->Type == type;
}

void AskGuide(Call& call, const tutorial::WizardInfoListGetRequest&, Progress& answer) {
  answer = call.Me.Get<Progress>();
  // Filled in on the copy, so the client gets explicit zeros while the stored progress stays
  // unset.
  if (!answer.has_wizardstrongid()) answer.set_wizardstrongid(0);
  if (!answer.has_rechargeuiflag()) answer.set_rechargeuiflag(0);
}

void SaveGuideStep(Call& call, const tutorial::WizardStepSaveRequest& request, tutorial::WizardStepSaveResponse&) {
  Progress& progress = call.Me.Get<Progress>();
  const int step = request.wizardstepid();
  switch (request.wizardtype()) {
    case Forced:
      // AllDone is let through without a table row; the first module is refused even if it has
      // one.
      if (step != AllDone && (step == FirstModule || !IsGuide(step, Forced))) Refuse(Unknown);
      progress.set_wizardstrongid(step);
      break;
    case Weak:
      if (!IsGuide(step, Weak)) Refuse(Unknown);
      // A weak guide reported twice is kept once.
      if (std::ranges::find(progress.wizardweaklist(), step) == progress.wizardweaklist().end())
        progress.add_wizardweaklist(step);
      break;
    // Accepted so that the client gets no error, but nothing is stored.
    case Statistics:
      break;
    case FirstPayOffer:
      progress.set_rechargeuiflag(step);
      break;
    default:
      Refuse(Unknown);
  }
}

}  // namespace

FAMILY(Guide) {
  serve(AskGuide);
  serve(SaveGuideStep);
}

}  // namespace practice
