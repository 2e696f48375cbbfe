#pragma once

namespace Tessarin {

// Keeps the closest or the farthest of the things that it is offered, and the first of equal ones.
template <class T>
class DistanceChoice {
 public:
  explicit DistanceChoice(bool wantsClosest) : _wantsClosest(wantsClosest) {}

  void Offer(T& thing, float squaredDistance) {
    if (_chosen && (_wantsClosest ? squaredDistance >= _best : squaredDistance <= _best)) return;
    _chosen = &thing;
    _best = squaredDistance;
  }
  T* GetChosen() const { return _chosen; }  // Null when nothing was offered.

 private:
  bool _wantsClosest;
  T* _chosen = nullptr;
  float _best = 0;
};

}  // namespace Tessarin
