#pragma once
#include <initializer_list>
#include <string>

#include "Host/Assets.h"

// How the host's own files load what lies below `data/`.
namespace host::assets {

void Start();    // reads the theme
void Stop();     // loads not yet answered are dropped
void Deliver();  // once a frame: the answers of loads asked for in earlier frames
// The file's full path, letter case ignored; the first ending that exists counts. Empty when there is none.
std::string FindFile(std::string_view path, std::initializer_list<std::string_view> endings);
// Opens a sound file; an empty clip and an error line when it is broken. Stands with the sound.
Clip OpenClip(const std::string& name, const std::string& file);

}  // namespace host::assets
