/*
 * Shows the home hub and what surrounds it: the factory and base pages, the player's information,
 * notices, loading and login. The hub appears at noon and at night, with the clock moved before it
 * opens.
 */
#include "Common/Records/LoadOpenData.h"
#include "Controller/Load/LoadingCtrl.h"
#include "Host/Host.h"
#include "Screens/Gallery.h"
#include "UIScripts/CurrencyBar.h"

namespace gallery {
namespace {

// The home hub looks different by day and by night.
void MoveToHour(int hour) { host::MoveDate((hour - host::ToLocalDay(host::Date()).Hour) * 3600.0); }

// MoveToHour shifts the date by the difference in whole hours and keeps the minutes: at 15:20,
// noon is 3 * 3600 seconds back, giving 12:20. The loading screen gets its progress, 45 of 100,
// from its controller once it is open.
const std::vector<Exhibit> Exhibits = {
    {UISessionID::BgSprite},
    {.Opens = UISessionID::Home, .Before = [] { MoveToHour(12); }},
    {UISessionID::Home, "more", Taps({"MoreBut"})},
    {.Opens = UISessionID::Home, .Name = "night", .Before = [] { MoveToHour(22); }},
    {UISessionID::FactoryHome},
    {UISessionID::ZCHome},
    {UISessionID::MainPage, "", [] { SetCurrency(Wealth::Vit, Wealth::Gold, Wealth::Gem); }},
    {UISessionID::Notice},
    {UISessionID::PlayInfo},
    {UISessionID::PlayInfo, "name", Taps({"Frame/InfoPanel/NameBut"})},
    {UISessionID::PlayInfo, "head", Taps({"Frame/InfoPanel/HeadBut"})},
    {UISessionID::PlayInfo, "settings", Taps({"Frame/InfoPanel/SystemBut"})},
    {LoadOpenData{true}},
    {UISessionID::Loading, "", [] { TheUI().Return<LoadingCtrl>(UISessionID::Loading)->Load(45, 100); }},
    {UISessionID::LocalLoad},
    {UISessionID::Logon},
};
const Wing Home("Home", Exhibits);

}  // namespace
}  // namespace gallery
