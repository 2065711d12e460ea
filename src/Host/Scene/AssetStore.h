#pragma once
#include <string>

#include "Host/Assets.h"

// How the host's own files load what lies below `data/`.
namespace host::assets {

void Start(const std::string& dataFolder);  // also reads the theme
void Stop();
void Deliver();  // once a frame: the answers of loads asked for in earlier frames
std::string DataFolder();
// The file's full path, letter case ignored; the first ending that exists counts. Empty when there is none.
std::string FindFile(const std::string& path, std::initializer_list<const char*> endings);
// Opens a sound file; an empty clip and an error line when it is broken. Stands with the sound.
Clip OpenClip(const std::string& name, const std::string& file);

}  // namespace host::assets
