#include "Host/Scene/Element.h"

namespace host::scene {

void ReadWidget(Record&, const Element&) {}
void FinishWidget(Record&, const Element&) {}
bool ReadAddition(Record&, const Element& element) { return element.Kind() == "Motion"; }
bool ReadThemeEntry(const Element&) { return true; }

}  // namespace host::scene

#include "Host/Scene/AssetStore.h"
namespace host::assets {
Clip OpenClip(const std::string&, const std::string&) { return {}; }
}  // namespace host::assets
