#pragma once

namespace Tessarin {

class AICharacter;
class ReadyAttacks;
struct ProjectileTemplate;

struct GroundTremorBehaviourFields {
  Ref<AICharacter> _aiCharacter;                         // When left out, that of the same object.
  List<Ref<ProjectileTemplate>> _groundTremorTemplates;  // Each tremor is one of these, at random.
  float _tremorLifetimeInSeconds = 3;
  float _tremorSlowTimeInSeconds = 1.5f;
  float _tremorSlowValue = -2;  // Added to the speed of whoever touches it.
};

// Lets a character leave tremors on the ground, which slow and cripple those who step on them.
class GroundTremorBehaviour : public Component, GroundTremorBehaviourFields {
 public:
  void Initialize();        // The character calls it once it has its data.
  void SpawnBarrierUnit();  // Drops one where the character stands, unless they are still being loaded.

 protected:
  void validate() override;
  void onDestroyed() override;

 private:
  std::shared_ptr<ReadyAttacks> _tremors;
};

}  // namespace Tessarin
