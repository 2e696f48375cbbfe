#pragma once
#include "Game/Characters/CharacterVisual.h"

namespace Tessarin {

struct FTUEActorFields {
  Ref<CharacterVisual> _characterVisual;
  bool _shouldOverrideDefaultShaderBehaviour = true;
  CharacterVisual::ShaderType _desiredShader = CharacterVisual::ShaderType::Base;
};

// A figure that only stands in a tutorial scene. It is drawn over the interface.
class FTUEActor : public Component, FTUEActorFields {
 public:
  bool ShouldOverrideDefaultShaderBehaviour() const { return _shouldOverrideDefaultShaderBehaviour; }

 protected:
  void onStart() override;
};

}  // namespace Tessarin
