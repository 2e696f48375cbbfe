#pragma once
#include "Game/Presentation/Weather/RoomContextOperator.h"
#include "engine/rendering/Renderer.h"

namespace Tessarin {

struct DynamicShadowCasterFields {
  Ref<SceneObject> _baseTemplate;  // The template of the shadow casters. It must have a Renderer.
  Ref<Mesh> CombinedCaster;
  List<Ref<Renderer>> _opaqueCasters;
  List<Ref<Renderer>> _transparentCasters;  // The shadow casters of these also get their material.
};

// Creates children that cast the shadows of scenery, if the conditions are met and the device is fast enough.
class DynamicShadowCaster : public RoomContextOperator, DynamicShadowCasterFields {
 public:
  using DynamicShadowCasterFields::CombinedCaster;
  const Ref<SceneObject>& GetBaseTemplate() const { return _baseTemplate; }
  void SetBaseTemplate(Ref<SceneObject> baseTemplate) { _baseTemplate = std::move(baseTemplate); }
  const List<Ref<Renderer>>& GetOpaqueCasters() const { return _opaqueCasters; }
  const List<Ref<Renderer>>& GetTransparentCaster() const { return _transparentCasters; }

  void ValidateRoomObject(const WeatherScenario* scenario,
                          WeatherScenarioContainer* weatherContainer) override;

 protected:
  void onDestroyed() override;

 private:
  void InstantiateDynamicShadowCasters();
  Renderer& InstantiateShadowCasterAsChildren(Ref<Mesh> mesh);
  Renderer& InstantiateShadowCasterOf(const Renderer& source);
  void ClearCasterInstances();

  std::vector<Ref<SceneObject>> _casterInstances;
};

}  // namespace Tessarin
