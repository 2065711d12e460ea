#include <algorithm>

#include "Excels/HeroTables.h"
#include "RoleHeadPortraitDataProto.pb.h"
#include "RoleHeadPortraitUpdateProto.pb.h"
#include "RoleNicknameDiamondProto.pb.h"
#include "RoleNicknameUpdateProto.pb.h"
#include "server/Registry.h"
#include "server/Rules/Deeds.h"
#include "server/Rules/Robots.h"
#include "server/Rules/Words.h"
#include "server/Tables.h"

namespace practice {
namespace {

constexpr const char* Renames = "renames";  // how often the player took another name

int64_t PriceOfName(Call& call) {
  const int renames = call.Me.Notes().value(Renames, 0);
  const auto& bands = Constants().AlterName;
  const auto band = std::ranges::find_if(bands, [&](const CountCost& price) { return renames <= price.UpperLimit; });
  return band == bands.end() ? bands.back().Cost : band->Cost;
}

void AskPriceOfName(Call& call, const tutorial::RoleNicknameDiamondRequest&,
                    tutorial::RoleNicknameDiamondResponse& answer) {
  answer.set_diamond(static_cast<int>(PriceOfName(call)));
}

// The client takes the price off by itself, so it is not pushed.
void TakeName(Call& call, const tutorial::RoleNicknameUpdateRequest& request, tutorial::RoleNicknameUpdateResponse&) {
  const int64_t price = PriceOfName(call);
  CheckName(request.nickname());
  if (call.Role().diamond() < price) Refuse(NotEnough);
  if (IsRobotName(request.nickname()) || !call.Players().Rename(call.Me.Id(), request.nickname())) Refuse(NameTaken);
  call.Role().set_nickname(request.nickname());
  call.Role().set_diamond(call.Role().diamond() - price);
  Did(call, Deed::DiamondsSpent, price);
  call.Me.Notes()[Renames] = call.Me.Notes().value(Renames, 0) + 1;
}

// Who has not chosen a head wears the first one.
void PutOnFirstHead(Call& call) {
  if (!call.Role().headportrait()) call.Role().set_headportrait(RowOf<LHeadSetConfig>(Constants().HeadPicture).HeadId);
}

// Each hero that the player owns lends its head.
void ListHeads(Call& call, const tutorial::RoleHeadPortraitDataRequest&,
               tutorial::RoleHeadPortraitDataResponse& answer) {
  for (const LHeadSetConfig& row : LoadTable<LHeadSetConfig>())
    if (call.FindHero(row.HeadId)) answer.add_headportraitlist(row.HeadId);
}

void TakeHead(Call& call, const tutorial::RoleHeadPortraitUpdateRequest& request,
              tutorial::RoleHeadPortraitUpdateResponse&) {
  if (!call.FindHero(request.headportrait())) Refuse(NotAllowed);
  call.Role().set_headportrait(request.headportrait());
}

}  // namespace

FAMILY(Profile) {
  serve.CatchUp(PutOnFirstHead);
  serve(TakeName);
  serve(TakeHead);
  serve(ListHeads);
  serve(AskPriceOfName);
}

}  // namespace practice
