/*
 * Collects the post-processing volumes below an object and switches their objects together, and
 * sets the bloom of a single volume by the device's graphics tier. The container's list is filled
 * before the initial state is applied, because SetVolumesActive() reaches only what is in the
 * list.
 */
#include "TechnicalArt/PostProcessingContainer.h"

#include "engine/device/Device.h"
#include "engine/rendering/PostProcessVolume.h"

template struct reflect::Class<Tessarin::PostProcessingContainer, Tessarin::BridgedComponent,
                               Tessarin::PostProcessingContainerFields>;
template struct reflect::Class<Tessarin::BloomEnabler, engine::Component>;

namespace Tessarin {

void PostProcessingContainer::onCreated() {
  BridgedComponent::onCreated();
  // Includes volumes on objects that are switched off, which SetVolumesActive(true) could
  // otherwise not switch on.
  for (PostProcessVolume* volume : object().findAllBelow<PostProcessVolume>(Search::All))
    _volumes.emplace_back(volume);
  SetVolumesActive(_areVolumesInitiallyActive);
}

void PostProcessingContainer::SetVolumesActive(bool areActive) {
  // The list isn't renewed, so a volume that was destroyed since then is null here and is skipped.
  for (const Ref<PostProcessVolume>& volume : _volumes)
    if (volume) volume->object().setActive(areActive);
  _areVolumesActive = areActive;
}

Ref<PostProcessingContainer> PostProcessingContainerBridge::GetPostProcessingContainer() const {
  return TryGetFirst();
}

bool BloomEnabler::IsBloomSupported() {
  constexpr int kHighestGraphicsTier = 2;
  return Device::facts().graphicsTier == kHighestGraphicsTier;
}

void BloomEnabler::onStart() {
  auto* volume = object().find<PostProcessVolume>();
  if (!volume) return;
  // On the highest tier this also switches on a bloom that was off in the profile. A profile
  // without bloom stays as it is.
  if (std::optional<Bloom>& bloom = volume->runtimeProfile().bloom) bloom->active = IsBloomSupported();
}

}  // namespace Tessarin
