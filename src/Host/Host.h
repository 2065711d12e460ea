#pragma once
#include <string>

#include "Host/Assets.h"
#include "Host/Clock.h"
#include "Host/Errors.h"
#include "Host/Node.h"

namespace host {

struct Options {
  bool window = true;  // without one everything runs the same, moved by Advance
  std::string data{};  // folder of design tables, templates and pictures; empty: the project's own
  std::string home{};  // folder for settings, storage and log; empty: the user's
};

// One host serves one process. Start makes the scene with "UILayer", "GameManager", "BattleCanvas" and "Camera/Mask".
void Start(const Options& options);
void Run();  // frames until the window closes or Quit is called
void Quit();
void Stop();  // ends everything; Start may follow

// Runs as many frames of 1/60 s as fit into that time, as fast as they go. Sockets and HTTP are served in each.
void Advance(double seconds);
void NextFrame();
void MoveDate(double seconds);  // lets the date jump

void Shot(const std::string& file);  // saves what a player would see as PNG
void PressAt(double x, double y);    // pointer, in layout units from the lower left corner
void DragTo(double x, double y);
void ReleaseAt(double x, double y);
void TypeText(const std::string& text);  // into the input field that was pressed last

void OnReturnFromBackground(std::function<void()> action);

}  // namespace host
