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

// A disc near the hero that one companion can claim. It stands below the hero's object, and so moves along.
class CompanionFormationArea : public Component, CompanionFormationAreaFields {
 public:
  bool IsOccupied = false;

  CompanionFormationType GetFormationType() const { return _areaType; }
  float GetRadius() const { return _radius; }
  // A random point at height 0, or none when the agent could reach none of so many.
  std::optional<Vec3> TryGetReachablePositionInArea(const NavAgent& agent, int retries) const;
};

struct CompanionFormationBehaviourFields {
  List<Ref<CompanionFormationArea>> _areas;  // When left out, all that stand below the hero.
};

// The places around the hero that companions take when they follow.
class CompanionFormationBehaviour : public Component, CompanionFormationBehaviourFields {
 public:
  // Among the areas that the agent can reach. Without one of this type it is the last of the other type, or null.
  CompanionFormationArea* GetClosestUnoccupiedFormationArea(const NavAgent& agent,
                                                            CompanionFormationType formationType) const;

 protected:
  void validate() override;
};

}  // namespace Tessarin
