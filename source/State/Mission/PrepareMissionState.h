#pragma once
#include "State/Mission/MissionRun.h"
#include "State/TessarinStateBase.h"

namespace Tessarin {

class WeatherScenarioContainer;
struct WeatherScenario;

// Builds a mission's room behind the loading screen: the layout, the weather, the characters and all objects.
// The duration of each step is measured.
class PrepareMissionState final : public TessarinStateBase {
 public:
  using Parameters = MissionRun;

  bool HasFailed() const;  // When it has failed, the MissionState leads the player out.

 protected:
  void OnEnter() override;
  Transition GetTransition() override;

 private:
  MissionHelper& GetMission() const { return *GetParameters<MissionRun>().MissionHelper; }

  Task<> PrepareMissionAsync();
  // The steps in their order.
  Task<> PrepareLayout();
  Task<> LoadMapLayoutAsync();
  Task<> LoadShaderVariantsAsync();
  Task<> LoadInteractiveObjectsAsync();
  Task<> LoadCharactersAsync();
  Task<> LoadAnimationsAsync();
  Task<> PrepareSequencesAndGameUI();
  Task<> UpdateLODsAsync();

  void ActivateWeather(WeatherScenarioContainer* weatherScenarioContainer);
  void ApplyWind() const;
  void InitializeScriptedSequences() const;
  void PrepareInteractiveObjects() const;

  std::optional<Task<>> _prepareMissionTask;
  Ref<const WeatherScenario> _weatherScenarioAsset;
};

}  // namespace Tessarin
