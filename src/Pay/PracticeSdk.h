#pragma once
#include "Host/Device.h"

// The till of the channel "Practice", where no money is involved: it reports each order to the server as paid.
class PracticeSdk : public host::ChannelSdk {
 public:
  bool Pay(const Record& order, std::function<void(const Record& outcome)> done) override;
};
