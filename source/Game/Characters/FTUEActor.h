#pragma once
#include "Game/Characters/CharacterVisual.h"

namespace Tessarin {

struct FTUEActorFields {
  Ref<CharacterVisual> _characterVisual;
  bool _shouldOverrideDefaultShaderBehaviour = true;
  CharacterVisual::ShaderType _desiredShader = CharacterVisual::ShaderType::Base;
};

// A character in a scene of the tutorial, without any behaviour. It is drawn on top of the interface.
class FTUEActor : public Component, FTUEActorFields {
 public:
  bool ShouldOverrideDefaultShaderBehaviour() const { return _shouldOverrideDefaultShaderBehaviour; }

 protected:
  void onStart() override;
};

}  // namespace Tessarin
