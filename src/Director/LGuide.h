#pragma once

// The tutorial's place among the directors. It has no state: LGuideCtrl runs the lessons.
class LGuide {
 public:
  static LGuide& Instance() {
    static LGuide guide;
    return guide;
  }

 private:
  LGuide() = default;
};
