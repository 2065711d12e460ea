/*
 * Chains a hook onto the host's log that hands each entry to the hook set before it and then posts
 * errors as a form.
 */
#include "Debug/ErrorReport.h"

#include <memory>
#include <string>

#include "Host/Device.h"
#include "Host/Errors.h"
#include "Host/Network.h"

void ReportErrors(std::function<int64_t()> playerId) {
  const auto running = std::make_shared<bool>(false);
  // The earlier hook is known once SetLogHook returns, when the new lambda already exists, so the
  // lambda reaches it through this shared slot.
  const auto before = std::make_shared<host::LogHook>();
  *before = host::SetLogHook([=](const std::string& text, const std::string& trace, host::LogType type) {
    if (*before) (*before)(text, trace, type);
    if (*running || type < host::LogType::Error || host::TheSettings().ErrorReportUrl.empty()) return;
    *running = true;
    int64_t id = 0;
    host::Guard([&] { id = playerId(); });
    const host::HttpForm form = {
        {"playerId", std::to_string(id)}, {"handset", host::Handset()}, {"log", text + '\n' + trace}};
    host::Guard([&] { host::HttpPost(host::TheSettings().ErrorReportUrl, form, {}); });
    *running = false;
  });
}
