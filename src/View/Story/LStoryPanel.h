/*
 * Binds the screen on which a story is played. Start collects the stage, the text panel, the black
 * curtain and the buttons, and uses FindChapter for the two title cards. The story's words, names
 * and pictures are set from outside.
 */
#pragma once
#include <array>
#include <string>

#include "Manager/UISession.h"

class LStoryPanel : public UIView {
 public:
  // The panel that opens a chapter, or the one that closes it.
  struct Chapter {
    Node Root, TitleNum, TitleName, StoryType;
  };

  void Start() override {
    m_BgImgPoint = Find("BgImg");
    m_CenterPoint = Find("CenterPoint");
    // HeroPos1 goes to index 0 and HeroPos5 to index 4; the index gives the place on the stage.
    for (size_t i = 0; i < m_HeroPos.size(); ++i) m_HeroPos[i] = Find("HeroPos" + std::to_string(i + 1));
    m_TextPanel = Find("TextPanel");
    LeftImage = Find("TextPanel/LeftImage");
    RightImage = Find("TextPanel/RightImage");
    m_HeroName1 = LeftImage.Find("HeroName1");
    m_HeroName2 = RightImage.Find("HeroName2");
    m_HeroWord = Find("HeroWord");
    m_Img_Triangle = Find("Img_Triangle");
    // The curtain itself; m_BlackCurtain is only the text on it.
    m_BlackCurtain_Go = Find("BlackCurtain");
    m_BlackCurtain = Find("BlackCurtain/Text");
    ChapterPanel = Find("ChapterPanel");
    ChapterPanel_Start = FindChapter("ChapterPanel/Start");
    ChapterPanel_End = FindChapter("ChapterPanel/End");
    m_BtnNextStep = Find("BtnNextStep");
    m_BtnLog = Button("BtnLog", "TID_Story_Log");
    m_BtnSkip = Button("BtnSkip", "TID_Story_Skip");
    Label("ChapterPanel/Hint", "TID_Story_GoOn");
    // Just the closing card has this line, so it isn't part of Chapter.
    Label("ChapterPanel/End/TheEnd", "TID_Story_ChapterEnd");
  }

  Node m_BgImgPoint, m_CenterPoint;
  std::array<Node, 5> m_HeroPos;  // middle, left, right, beyond the left edge, beyond the right one
  Node m_TextPanel, LeftImage, RightImage, m_HeroName1, m_HeroName2, m_HeroWord, m_Img_Triangle;
  Node m_BlackCurtain_Go, m_BlackCurtain, ChapterPanel;
  Chapter ChapterPanel_Start, ChapterPanel_End;
  Node m_BtnNextStep, m_BtnLog, m_BtnSkip;

 private:
  // Works for both cards because their inner paths are equal; the children are searched below the
  // given root, so the start and end titles can't be mixed up.
  Chapter FindChapter(std::string_view path) const {
    const Node root = Find(path);
    return {root, root.Find("Title/Num"), root.Find("Title/Name/Text"), root.Find("LogoText/StoryType")};
  }
};
