#pragma once
#include "Game/Missions/Room/Landmark.h"

namespace Tessarin {

enum class CoverHeightPreference { Any, Low, High };

struct CoverAreaFields {
  bool _isPriority = false;
  bool _isHeavyShield = false;  // Whether the area is behind a shield that a character carries.
};

class CoverArea : public LandmarkArea, CoverAreaFields {
 public:
  bool IsPriority() const { return _isPriority; }
  bool IsHeavyShield() const { return _isHeavyShield; }
};

struct CoverFields {
  bool _isHigh = false;
};

// A place where characters are protected from projectiles.
class Cover : public Landmark, CoverFields {
 public:
  bool IsHigh() const { return _isHigh; }
  static bool IsPreferredCoverHeight(CoverHeightPreference preference, const Cover& cover);

  // Returns the first priority area that is available, or null.
  CoverArea* GetPriorityCoverArea() const;
  CoverArea* GetHeavyShieldCoverArea() const;
  bool ContainsHeavyShieldArea() const;  // Also returns true if that area isn't available.

 private:
  CoverArea* FindArea(bool (*isWanted)(const CoverArea&)) const;
};

}  // namespace Tessarin
