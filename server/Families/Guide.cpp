#include <algorithm>

#include "WizardInfoListGetProto.pb.h"
#include "WizardStepSaveProto.pb.h"
#include "server/Registry.h"

namespace practice {
namespace {

using Progress = tutorial::WizardInfoListGetResponse;

void AskGuide(Call& call, const tutorial::WizardInfoListGetRequest&, Progress& answer) {
  answer = call.Me.Get<Progress>();
  if (!answer.has_wizardstrongid()) answer.set_wizardstrongid(0);
  if (!answer.has_rechargeuiflag()) answer.set_rechargeuiflag(0);
}

void SaveGuideStep(Call& call, const tutorial::WizardStepSaveRequest& request, tutorial::WizardStepSaveResponse&) {
  Progress& progress = call.Me.Get<Progress>();
  const int step = request.wizardstepid();
  switch (request.wizardtype()) {
    case 0:
      progress.set_wizardstrongid(step);
      break;
    case 1:
      if (std::ranges::find(progress.wizardweaklist(), step) == progress.wizardweaklist().end())
        progress.add_wizardweaklist(step);
      break;
    case 2:
      break;  // statistics
    case 3:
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
