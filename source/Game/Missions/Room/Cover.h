#pragma once
#include "Game/Missions/Room/Landmark.h"

namespace Tessarin {

enum class CoverHeightPreference { Any, Low, High };

struct CoverAreaFields {
  bool _isPriority = false;
  bool _isHeavyShield = false;  // The spot lies behind a shield that a character carries.
};

class CoverArea : public LandmarkArea, CoverAreaFields {
 public:
  bool IsPriority() const { return _isPriority; }
  bool IsHeavyShield() const { return _isHeavyShield; }
};

struct CoverFields {
  bool _isHigh = false;
};

// Something to stand behind while being shot at.
class Cover : public Landmark, CoverFields {
 public:
  bool IsHigh() const { return _isHigh; }
  static bool IsPreferredCoverHeight(CoverHeightPreference preference, const Cover& cover);

  // The first such area that is available, or null.
  CoverArea* GetPriorityCoverArea() const;
  CoverArea* GetHeavyShieldCoverArea() const;
  bool ContainsHeavyShieldArea() const;  // Available or not.

 private:
  CoverArea* FindArea(bool (*isWanted)(const CoverArea&)) const;
};

}  // namespace Tessarin
