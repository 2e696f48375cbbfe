#pragma once

namespace Tessarin {

class AICharacter;
class ReadyAttacks;
struct ProjectileTemplate;

struct GroundTremorBehaviourFields {
  Ref<AICharacter> _aiCharacter;                         // If null, the one on the same object.
  List<Ref<ProjectileTemplate>> _groundTremorTemplates;  // Each tremor uses a random one.
  float _tremorLifetimeInSeconds = 3;
  float _tremorSlowTimeInSeconds = 1.5f;
  float _tremorSlowValue = -2;  // Added to the speed of characters that touch a tremor.
};

// Lets a character leave tremors on the ground, which slow down and weaken those who step on them.
class GroundTremorBehaviour : public Component, GroundTremorBehaviourFields {
 public:
  void Initialize();  // The character calls it when its data is loaded.
  // Places a tremor at the character's position, or does nothing while the tremors are still loading.
  void SpawnBarrierUnit();

 protected:
  void validate() override;
  void onDestroyed() override;

 private:
  std::shared_ptr<ReadyAttacks> _tremors;
};

}  // namespace Tessarin
