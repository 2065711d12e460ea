#include "Manager/Texts.h"

#include "Data/LDataManager.h"

std::string Tid(std::string_view id) { return LDataManager::Instance().GetLanguageConfigByID(id); }
