#include "Controller/LiangJin/Records.h"
#include "Screens/Gallery.h"

namespace gallery {
namespace {

// Draws, and watches for so long.
std::function<void()> Draws(const char* button, double seconds) {
  return [=] {
    Tap(button);
    Wait(seconds);
  };
}

const std::vector<Exhibit> Exhibits = {
    {UISessionID::AlchemyHome},
    {LiangJinData{1}},
    {LiangJinData{2}, "sage"},
    {LiangJinData{3}, "platinum"},
    {LiangJinYiLanData{2}},
    {LiangJinData{3}, "preview", Taps({"Content/btnYiLan"})},
    {LiangJinData{3}, "one", Draws("Content/btnYiCi", 3.5)},
    {LiangJinData{2}, "ten", Draws("Content/btnShiCi", 4.5)},
};
const Wing Alchemy("Alchemy", Exhibits);

}  // namespace
}  // namespace gallery
