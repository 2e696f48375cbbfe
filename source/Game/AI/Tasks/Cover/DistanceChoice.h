#pragma once

namespace Tessarin {

// Stores the closest or the farthest of several candidates, and the first one among equals.
template <class T>
class DistanceChoice {
 public:
  explicit DistanceChoice(bool wantsClosest) : _wantsClosest(wantsClosest) {}

  void Offer(T& thing, float squaredDistance) {
    if (_chosen && (_wantsClosest ? squaredDistance >= _best : squaredDistance <= _best)) return;
    _chosen = &thing;
    _best = squaredDistance;
  }
  T* GetChosen() const { return _chosen; }  // Returns null without candidates.

 private:
  bool _wantsClosest;
  T* _chosen = nullptr;
  float _best = 0;
};

}  // namespace Tessarin
