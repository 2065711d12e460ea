#include "Controller/Load/LoadingCtrl.h"

#include <algorithm>
#include <utility>

#include "Host/DrawAhead.h"

void LoadingCtrl::OnPostLoad() {
  m_Target = 0;
  m_Full = {};
  m_View.ProgressText.SetText("0%");
  m_View.m_Image.SetFill(0);
  host::DrawAhead(m_View.Sky);  // for results, events and other screens to come
  m_View.Root.OnFrame([this](double) { Step(); });
}

void LoadingCtrl::Load(int index, int count, std::function<void()> full) {
  m_Target = static_cast<double>(index) / count;
  m_Full = std::move(full);
}

void LoadingCtrl::Step() {
  double fill = m_View.m_Image.Fill();
  if (fill < m_Target) {
    fill = std::min(fill + 0.01, 1.0);
    m_View.m_Image.SetFill(fill);
  }
  m_View.ProgressText.SetText(std::to_string(static_cast<int>(fill * 100 + 1e-9)) + "%");
  if (fill == 1 && m_Full) std::exchange(m_Full, {})();
}

REGISTER_SCREEN(LoadingCtrl, Loading);
