// The server areas and the notice board of the login screen.
#include "Controller/Login/LogonCtrl.h"
#include "Data/FromServer.h"
#include "Data/LDataManager.h"
#include "Debug/Log.h"
#include "Host/Device.h"
#include "Host/Storage.h"
#include "Manager/NetworkManager.h"

namespace {

using host::Json;

constexpr size_t RowsInSight = 8;

int Number(const Json& record, const char* name) { return std::atoi(host::TextOf(record, name).c_str()); }

void TellSdk(const std::string& text) {
  if (host::TheSdk()) host::TheSdk()->Log(text);
}

}  // namespace

LogonCtrl::AreaState LogonCtrl::StateOf(const std::string& serverStatus) {
  if (serverStatus == "NORMAL") return {Tid("TID_Area_Quiet"), host::Color::Bytes(16, 212, 0)};
  if (serverStatus == "BUSY") return {Tid("TID_Area_Busy"), host::Color::Bytes(255, 142, 0)};
  if (serverStatus == "CROWD") return {Tid("TID_Area_Crowded"), host::Color::Bytes(255, 0, 79)};
  if (serverStatus == "MAINTAIN") return {Tid("TID_Area_Repairs"), host::Color::Bytes(0, 181, 255)};
  if (serverStatus == "CONNECT_FAIL") return {Tid("TID_Area_Closed"), host::Color::Bytes(79, 79, 79)};
  return {};
}

void LogonCtrl::RequestAreas() {
  RequestAreaList(*this, [this](const Json* areas) {
    if (areas) return ShowAreas(*areas);
    After(3, [this] { RequestAreas(); }, host::Clock::Real);
  });
}

void LogonCtrl::ShowAreas(const Json& areas) {
  const bool known = std::ranges::any_of(areas, [this](const Json& area) { return Number(area, "areaId") == Region; });
  if (!known && !areas.empty()) {
    Region = Number(areas.back(), "areaId");
    host::storage::SetNumber("Region", Region);
  }
  m_View.AllServer_RegionButPraent.DestroyChildren();
  for (const Json& area : areas) {
    const Json state = area.is_object() && area.contains("areaStatusInfo") ? area["areaStatusInfo"] : Json();
    SetPartition({Number(area, "areaId"), host::TextOf(area, "name"), host::TextOf(area, "ip"), Number(area, "port"),
                  StateOf(host::TextOf(state, "serverStatus"))});
  }
  m_View.ScrollViewInfo.SetScrollOn(false, areas.size() > RowsInSight);
  RequestNotices();
}

void LogonCtrl::FillRow(Node row, const std::string& name, const AreaState& state) {
  row.Find("RegionTxt").SetText(InOwnLanguage(name));
  row.Find("RegionStateTxt").SetText(state.Text);
  row.Find("RegionState").SetTint(state.Color);
}

void LogonCtrl::SetPartition(const Area& area) {
  const bool rumel = host::TheSettings().Channel == "DAVIVIZADUDO" || host::TheSettings().Channel == "orel";
  if (rumel)
    TellSdk(area.Address + " " + std::to_string(area.Port) + " ID " + std::to_string(area.Id) + " " + area.Name);
  if (!m_View.RegionBut) return;
  const Node row = AddRow(m_View.RegionBut, m_View.AllServer_RegionButPraent, std::to_string(area.Id));
  FillRow(row, area.Name, area.State);
  row.OnPress([this, area, rumel] {
    PlaySound(sound::Press);
    if (rumel) TellSdk(area.Address);
    SelectArea(area);
    for (const Node other : m_View.AllServer_RegionButPraent.Children())
      SetButImg(other, other.Name() == std::to_string(area.Id));
    OpenPanle(Panle::Main);
  });
  if (area.Id != Region) return;
  if (rumel) TellSdk("setIP:" + area.Address + " " + std::to_string(area.Port));
  SelectArea(area);
  SetButImg(row, true);
}

void LogonCtrl::SelectArea(const Area& area) {
  NetworkManager::Instance().RemoveSocket();  // it leads to the area that was chosen before
  host::socket::SetAddress(area.Address, area.Port);
  Region = area.Id;
  RegionName = area.Name;
  for (const Node row : {m_View.RegionChangeBut, m_View.CurServer_But}) FillRow(row, area.Name, area.State);
  Game().SetLargeAreaInformation(area.Id, area.Name);
}

void LogonCtrl::SetButImg(Node row, bool chosen) {
  row.SetPicture(TheUI().m_AssetDic.Picture(chosen ? "frame_xuanqu_02" : "frame_xuanqu_01"));
}

void LogonCtrl::RequestNotices() {
  RequestNoticeList(*this, [this](const Json* notices) {
    if (notices) {
      m_View.Notices.Show(*notices);
      m_View.NoticePanle.SetActive(true);
    }
    OpenPanle(Panle::Main);
  });
}
