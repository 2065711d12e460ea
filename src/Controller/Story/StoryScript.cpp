/*
 * Looks up story texts and turns a script's dialogue rows into list rows for the screens that show
 * them.
 */
#include "Controller/Story/StoryScript.h"

#include "Manager/Texts.h"
#include "Manager/UISession.h"

std::string StoryText(std::string_view textId) { return textId.empty() ? std::string() : Tid(textId); }

void ListDialogue(host::Node list, const StoryScript& script, int first, int last) {
  for (const LStoryConfig& row : script) {
    // Both bounds are inclusive and compare row ids, not positions in the table.
    if (KindOf(row.Command) != StoryKind::Dialogue || row.Id < first || row.Id > last) continue;
    const host::Node line = AddRow(list.Child(0), list, std::to_string(row.Id));
    line.Find("Name").SetText(StoryText(row.Command.Name));
    line.Find("Dialogue").SetText(StoryText(row.Command.Dialogue));
  }
}
