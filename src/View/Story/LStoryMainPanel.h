/*
 * Binds the story menu with its two tabs, one for chapters and stories and one for persons.
 */
#pragma once
#include "Manager/UISession.h"

class LStoryMainPanel : public UIView {
 public:
  void Start() override {
    MainTab = Button("MainTab", "TID_Button_Story_0001");
    PeopleTab = Button("PeopleTab", "TID_Button_Story_0002");
    LeaveBut = Button("LeaveBut", "TID_Button_Common_0004");
    Main = Find("Main");
    Chapters = Find("Main/Chapters/Content");
    Stories = Find("Main/Stories/Content");
    /* Looked up by its name among the stories, so the entry 000 has to be in the layout already
       when Start runs. */
    Prologue = Stories.Find("000");
    People = Find("People");
    Persons = Find("People/List/Content");
    ChapterForm = Find("Forms/Chapter");
    StoryForm = Find("Forms/Story");
    PersonForm = Find("Forms/Person");
    /* Label also returns the node, so the text is set and the widget kept in one step. */
    Nobody = Label("People/Nobody", "TID_Story_NoPeople");
    Label("Heading/Text", "TID_UI_Story_0001");
    Label("Forms/Chapter/Cover/Text", "TID_Story_Closed");
    Label("Forms/Person/Unread/Tag/Text", "TID_UI_Story_0002");
  }
  Node MainTab, PeopleTab, LeaveBut;
  Node Main, Chapters, Stories, Prologue;
  Node People, Persons, Nobody;
  Node ChapterForm, StoryForm, PersonForm;
};
