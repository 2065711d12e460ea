#include <memory>
#include <optional>

#include "Controller/Emblem/EmblemScreen.h"
#include "Controller/Emblem/Records.h"
#include "Data/LDataManager.h"
#include "Excels/Formulas/Gear.h"
#include "Manager/QualityColor.h"
#include "TattooPutOffProto.pb.h"
#include "TattooPutOnProto.pb.h"
#include "UIScripts/EmblemBoard.h"
#include "UIScripts/GearSwap.h"

namespace {

// The emblem that one hero wears, beside those of the bag. One of these is selected, compared, and put on.
class EmblemCtrl : public EmblemScreen {
 public:
  using EmblemScreen::EmblemScreen;
  EmblemPlane& View() override { return m_View; }

  void OnPostLoad() override {
    m_View.EquipBtn.OnPress([this] { PutOn(); });
    m_View.DownBtn.OnPress([this] { TakeOff(); });
    Begin(Data<EmblemData>().heroId);
  }

 private:
  int& SortType() override { return Game().EmblemSortType; }
  int64_t LockTarget() const override { return Selected(); }
  int64_t Selected() const { return m_List.Picked().empty() ? 0 : m_List.Picked().front(); }

  void Redraw() override {
    ListEmblems([](const TattooRecord&) { return true; });
    const bool wearsOne = WornEmblem(*Hero());
    m_View.DownBtn.SetActive(wearsOne);
    m_View.EquipBtn.SetActive(!m_List.IsEmpty());
    m_View.EquipBtn.Find("Text").SetText(Tid(wearsOne ? "TID_Gear_Replace" : "TID_Gear_PutOn"));
    ShowPanel();
  }

  void Tap(const TattooRecord& emblem) override {
    PlaySound(sound::Tab);
    m_List.FlipAlone(emblem.id);
    ShowPanel();
  }

  // The worn emblem has the frame and the first values, the selected one the second values and the effects. One alone
  // has them all.
  void ShowPanel() {
    const HeroDataPtr hero = Hero();
    const TattooRecord *worn = WornEmblem(*hero), *selected = FindEmblem(Selected());
    ShowEmblem(m_View.Frame, hero->Card_Pic, worn ? worn : selected, "Lv ");
    ShowEmblemBonuses(m_View.AddPro, worn ? worn : selected);
    ShowEmblemEffects(m_View.Effects, selected ? selected : worn);
    ShowLock(selected && selected->tattooIsLock);
    int place = 0;
    for (const int attribute : formula::EmblemAttributes) {
      const Node line = m_View.AddPro.Child(place++);
      const std::optional<double> value = worn && selected ? AttributeOf(*selected, attribute) : std::nullopt;
      ShowNewValue(line, value ? EmblemAmount(attribute, *value) : "");
      if (!value) continue;
      const double gain = *value - AttributeOf(*worn, attribute).value_or(0);
      line.Find("NewValue").SetTint(gain < 0 ? RedColor : gain > 0 ? ThinBlueColor : host::Color{});
    }
  }

  void PutOn() {
    if (!FindEmblem(Selected())) return Refuse(Tid("TID_Gear_ChooseEmblem"));
    tutorial::TattooPutOnRequest request;
    request.set_heroid(Hero()->id);
    request.set_ontattooid(Selected());
    Swap(request, Selected());
  }

  void TakeOff() {
    tutorial::TattooPutOffRequest request;
    request.set_heroid(Hero()->id);
    Swap(request, 0);
  }

  template <typename Message>
  void Swap(const Message& request, int64_t putOn) {
    PlaySound(sound::Tab);
    Request(request, [this, putOn, swap = std::make_shared<GearSwap>(m_HeroId)] {
      swap->EmblemChanged(putOn);
      Changed();
    });
  }

  EmblemPlane m_View;
};

}  // namespace

REGISTER_SCREEN(EmblemCtrl, Emblem);
