#pragma once
#include "Game/Missions/Interactive/TriggerableObject.h"

namespace Tessarin {

// A spot of a landmark on which one character can stand. It counts only while it is enabled.
class LandmarkArea : public Component {
 public:
  bool IsOccupied() const { return _isOccupied; }
  bool IsAvailable() const { return enabled() && !_isOccupied; }
  void Occupy() { _isOccupied = true; }
  void Leave() { _isOccupied = false; }

 private:
  bool _isOccupied = false;
};

// Which areas of a landmark a search considers. Without anything set, those that are free.
struct LandmarkAreaFilter {
  bool IgnoreOccupiedAreas = false;            // Ignores that they are occupied, and so includes them.
  const LandmarkArea* PreviousArea = nullptr;  // This one is left out.
};

struct LandmarkFields {
  List<Ref<LandmarkArea>> _areas;  // When left out, all that stand below the landmark.
};

// A place in a room that AI characters go to. Its collider is a trigger. To trigger a landmark is to destroy it.
class Landmark : public TriggerableObject, LandmarkFields {
 public:
  Event<Landmark&> OnDestruction;

  void Trigger() override { OnDestruction(*this); }

  const List<Ref<LandmarkArea>>& GetAreas() const { return _areas; }
  bool AreAllAreasOccupied() const { return !GetFirstAvailableCoverArea(); }
  // These return null when no area fits, and the first of several that fit equally well.
  LandmarkArea* GetFirstAvailableCoverArea() const;
  LandmarkArea* GetClosestAreaFromPoint(Vec3 point, LandmarkAreaFilter filter = {}) const;
  LandmarkArea* GetFarthestAreaFromPoint(Vec3 point, LandmarkAreaFilter filter = {}) const;

 protected:
  void validate() override;
  void onCreated() override;
};

struct HideoutFields {
  bool IsLarge = false;  // Large characters fit in, too.
};
// Where characters wait unseen.
class Hideout : public Landmark, public HideoutFields {};

// Where characters go to heal.
class HealingAnchor : public Landmark {};

}  // namespace Tessarin
