/*
 * Writes notices into a scrolling card, two rows for each. Bind() must run first, as Show() copies
 * the line found there.
 */
#include "View/Login/NoticeCard.h"

#include "Host/Device.h"
#include "Manager/Texts.h"

void NoticeCard::Bind(Node card) {
  card.Find("Title").SetText(Tid("TID_UI_Notice_0001"));
  Close = card.Find("NoticePanle_BGBut");
  Close.Find("Text").SetText(Tid("TID_UI_Notice_0002"));
  m_Content = card.Find("Scroll View").Content();
  m_Line = m_Content.Find("Line");
}

void NoticeCard::Show(const host::Json& notices) {
  // Removes the rows of an earlier call, so a repeated Show() does not pile them up.
  ClearRows(m_Line, m_Content);
  const auto add = [this](const std::string& text, double size) {
    const Node line = AddRow(m_Line, m_Content);
    line.SetFontSize(size);
    line.SetText(text);
  };
  for (const host::Json& notice : notices) {
    const std::string language = host::TextOf(notice, "language");  // without one it is for everybody
    // The language is compared as text: "2" passes only while host::Language() is 2.
    if (!language.empty() && language != std::to_string(host::Language())) continue;
    add(host::TextOf(notice, "title"), 26);
    // The added line break leaves a gap before the next title.
    add(host::TextOf(notice, "content") + "\n", 22);
  }
}
