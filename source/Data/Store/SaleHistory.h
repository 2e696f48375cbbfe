#pragma once

namespace DataModels {
struct Sale;
}

namespace Tessarin {
using namespace DataModels;

// The times at which a sale was shown on this device, in Unix seconds. The device stores them as a text, the
// oldest first, separated by "_".
class SaleHistory {
 public:
  explicit SaleHistory(std::string_view text);
  std::string GetText() const;

  // Whether the sale's cooldown has ended and none of its time limits is reached.
  bool AllowsShowing(const Sale&, double now) const;
  void Add(double now) { _times.push_back(now); }

  // Removes the times that no longer count for any limit. Returns whether there were any. When a sale has no
  // limits, its times are kept for the cooldown.
  bool Prune(const Sale&, double now);

 private:
  std::vector<double> _times;
};

}  // namespace Tessarin
