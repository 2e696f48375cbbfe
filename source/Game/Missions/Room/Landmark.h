#pragma once
#include "Game/Missions/Interactive/TriggerableObject.h"

namespace Tessarin {

// A position at a landmark for one character. It is available only while it is enabled.
class LandmarkArea : public Component {
 public:
  bool IsOccupied() const { return _isOccupied; }
  bool IsAvailable() const { return enabled() && !_isOccupied; }
  void Occupy() { _isOccupied = true; }
  void Leave() { _isOccupied = false; }

 private:
  bool _isOccupied = false;
};

// Selects the areas of a landmark for a search. By default these are the free ones.
struct LandmarkAreaFilter {
  bool IgnoreOccupiedAreas = false;            // Also includes occupied areas.
  const LandmarkArea* PreviousArea = nullptr;  // This area is left out.
};

struct LandmarkFields {
  List<Ref<LandmarkArea>> _areas;  // If empty, all areas below the landmark's object.
};

// A place in a room to which AI characters go. Its collider is a trigger. Trigger() destroys it.
class Landmark : public TriggerableObject, LandmarkFields {
 public:
  Event<Landmark&> OnDestruction;

  void Trigger() override { OnDestruction(*this); }

  const List<Ref<LandmarkArea>>& GetAreas() const { return _areas; }
  bool AreAllAreasOccupied() const { return !GetFirstAvailableCoverArea(); }
  // These functions return null if no area matches, and the first one of several equally good areas.
  LandmarkArea* GetFirstAvailableCoverArea() const;
  LandmarkArea* GetClosestAreaFromPoint(Vec3 point, LandmarkAreaFilter filter = {}) const;
  LandmarkArea* GetFarthestAreaFromPoint(Vec3 point, LandmarkAreaFilter filter = {}) const;

 protected:
  void validate() override;
  void onCreated() override;
};

struct HideoutFields {
  bool IsLarge = false;  // Whether there is room for large characters.
};
// A place where characters wait out of sight.
class Hideout : public Landmark, public HideoutFields {};

// A place where characters go to heal.
class HealingAnchor : public Landmark {};

}  // namespace Tessarin
