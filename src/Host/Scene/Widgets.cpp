#include "Host/Scene/AssetStore.h"
#include "Host/Scene/Element.h"

namespace host::scene {

void ReadWidget(Record&, const Element&) {}
void FinishWidget(Record&, const Element&) {}

}  // namespace host::scene

namespace host::assets {
Clip OpenClip(const std::string&, const std::string&) { return {}; }
}  // namespace host::assets
