#include "Screens/Gallery.h"

namespace gallery {
namespace {

const Wing Arena("Arena", {{UISessionID::ArenaRecord}});

}  // namespace
}  // namespace gallery
