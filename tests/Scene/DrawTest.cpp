#include "Kit/Kit.h"

using host::Node;

namespace {

class DrawTest : public kit::GameTest {};

TEST_F(DrawTest, Gallery) {
  host::LoadAssetNow("Gallery/Gallery").Form.Create(host::FindAny("UILayer"));
  Shot("Gallery");
}

}  // namespace
