#pragma once

namespace DataModels {
struct Sale;
}

namespace Tessarin {
using namespace DataModels;

// When a sale has popped up on this device, in Unix seconds. The device stores it as a text: the times, the
// oldest first, with "_" between them.
class SaleHistory {
 public:
  explicit SaleHistory(std::string_view text);
  std::string GetText() const;

  // The sale's cooldown is over, and none of its time limits is reached.
  bool AllowsShowing(const Sale&, double now) const;
  void Add(double now) { _times.push_back(now); }

  // Forgets the times that no limit can count any more, and returns whether there were any. The times of a
  // sale without limits stay, for its cooldown.
  bool Prune(const Sale&, double now);

 private:
  std::vector<double> _times;
};

}  // namespace Tessarin
