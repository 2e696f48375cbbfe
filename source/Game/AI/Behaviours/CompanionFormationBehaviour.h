#pragma once

namespace engine {
class NavAgent;
}

namespace Tessarin {

enum class CompanionFormationType { Offense, Defense };

struct CompanionFormationAreaFields {
  CompanionFormationType _areaType = CompanionFormationType::Offense;
  float _radius = 1;
};

// A circular area near the hero that one companion can occupy. Its object is a child of the hero, so it moves
// along.
class CompanionFormationArea : public Component, CompanionFormationAreaFields {
 public:
  bool IsOccupied = false;

  CompanionFormationType GetFormationType() const { return _areaType; }
  float GetRadius() const { return _radius; }
  // Returns a random point at height 0, or nullopt if the agent can't reach any of the tried points.
  std::optional<Vec3> TryGetReachablePositionInArea(const NavAgent& agent, int retries) const;
};

struct CompanionFormationBehaviourFields {
  List<Ref<CompanionFormationArea>> _areas;  // If empty, all areas below the hero's object.
};

// Manages the areas around the hero in which companions follow.
class CompanionFormationBehaviour : public Component, CompanionFormationBehaviourFields {
 public:
  // Considers the areas that the agent can reach. If none has this type, returns the last one of the other
  // type, or null.
  CompanionFormationArea* GetClosestUnoccupiedFormationArea(const NavAgent& agent,
                                                            CompanionFormationType formationType) const;

 protected:
  void validate() override;
};

}  // namespace Tessarin
