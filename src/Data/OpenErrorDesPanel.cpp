#include "Data/OpenErrorDesPanel.h"

#include "Common/Records/PromptTipsData.h"
#include "Common/UISessionID.h"
#include "Data/LDataManager.h"
#include "EventSystem/EventDefine.h"
#include "Excels/TextTables.h"
#include "Host/Text.h"

void OpenErrorDesPanel(int code) {
  const LDataManager& data = Game();
  const LErrorDesConfig* row = data.GetLErrorDesConfigByID(code);
  const std::string text = row ? data.GetLanguageConfigByID(row->Description)
                               : host::Format(data.GetLanguageConfigByID("TID_Tips_Common_0100"), code);
  OpenWindow(PromptTipsData{text, {}});
}
