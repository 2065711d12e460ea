#pragma once
#include <cstdlib>

#include "Kit/Kit.h"

// Tests of templates write their own files into a data folder of their own.
struct OwnData {
  kit::TempFolder data;
  OwnData() { data.Write("theme/looks.xml", Theme()); }
  static const char* Theme() {
    return R"(<Theme>
  <Color name="gold" value="#F2C14E"/>
  <Style name="text" size="20" text-color="gold"/>
  <Style name="big" base="text" size="40"/>
  <Style name="button" w="200" h="80" color="#204060" label="text"/>
  <Material name="UIGray" saturation="0"/>
</Theme>)";
  }
};

class TemplateTest : protected OwnData, public kit::GameTest {
 protected:
  TemplateTest() : GameTest(data.Path()) {}
  // An instance of this text as a template, on the screen.
  host::Node Show(const std::string& text) {
    const std::string name = "Form" + std::to_string(++m_Count);
    data.Write(name + ".xml", text);
    const host::Node shown = host::LoadAssetNow(name).Form.Create(host::FindAny("UILayer"));
    return shown;
  }
  // Starts anew, with a window that nobody sees.
  void OpenWindow() {
    host::Stop();
    setenv("SDL_VIDEODRIVER", "dummy", 1);
    setenv("SDL_AUDIODRIVER", "dummy", 1);
    data.Write("Assets/UI/Window.svg", R"(<svg xmlns="http://www.w3.org/2000/svg" width="64" height="64"/>)");
    host::Start({.window = true, .data = data.Path(), .home = data.Path()});
  }

 private:
  int m_Count = 0;
};
