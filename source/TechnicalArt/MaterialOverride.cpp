/*
 * Replaces the materials of a renderer, either in all its slots for good or in a way that can be
 * reverted. For the second, Apply() has to come before Revert(), unless InitialMaterial is already
 * set.
 */
#include "TechnicalArt/MaterialOverride.h"

template struct reflect::Class<Tessarin::MaterialOverride, engine::Component,
                               Tessarin::MaterialOverrideFields>;

namespace Tessarin {

void MaterialOverride::ForceUpdate() {
  if (auto* renderer = object().find<Renderer>()) std::ranges::fill(renderer->materials, NewMat);
}

void RevertableMaterialOverride::Apply() {
  if (!TargetRenderer || !NewMaterial) return;
  // Set only once, because a second Apply() would otherwise take the replaced look for the initial
  // one.
  if (!InitialMaterial) InitialMaterial = &TargetRenderer->ownMaterial();
  TargetRenderer->setSharedMaterial(NewMaterial);
}

void RevertableMaterialOverride::Revert() const {
  if (TargetRenderer && InitialMaterial) TargetRenderer->setSharedMaterial(InitialMaterial);
}

}  // namespace Tessarin
