/*
 * Sends an icon along a path of points as a tween and reports the end of the flight. The
 * configuration decides whether the points are in the world or local, how long the flight takes
 * and whether its end raises the event. SetDooberConfig() has to come first, since the other
 * methods read the configuration without a check. A flight ends by completion or through
 * KillDoober(), and both lead to ReportEnd().
 */
#include "TechnicalArt/Tweeners/DooberPositionTweener.h"

#include "engine/canvas/Rectangle.h"
#include "engine/rendering/ParticleEffect.h"
#include "engine/tweens/Tweens.h"

template struct reflect::Class<Tessarin::DooberPositionTweener, engine::Component,
                               Tessarin::DooberPositionTweenerFields>;

namespace Tessarin {

void DooberPositionTweener::SetDooberConfig(Ref<const PositionTweenerConfiguration> config) {
  _config = std::move(config);
  if (_particleSystemRenderer) _particleSystemRenderer->material = _config->ParticleSystemMaterial;
}

bool DooberPositionTweener::MovesInWorld() const {
  return _config->DooberType == PositionTweenerConfiguration::DooberTypes::TransformGlobal;
}

bool DooberPositionTweener::CanShowDoober(int amount) const {
  const auto value = static_cast<float>(amount);
  // Both limits are included: with a minimum of 5 and a maximum of 10, the amounts 5 and 10 are
  // shown.
  return _config->MinimumValue <= value && (!_config->HasMaximumValue || value <= _config->MaximumValue);
}

bool DooberPositionTweener::CanPlayDoober(const Transform* endTarget) const {
  return (endTarget || !_config->Positions.empty()) && !_currentDooberSequence.active();
}

std::vector<Vec3> DooberPositionTweener::GetPositions(const Transform* endTarget) {
  std::vector<Vec3> positions(_config->Positions.begin(), _config->Positions.end());
  if (!endTarget) return positions;
  const Vec3 place = transform().localPosition();
  // The object is put on the target for a moment, so that its Rectangle gives the target's place
  // as an anchored position. The old local position is restored afterwards, or the flight would
  // start at its end.
  transform().setPosition(endTarget->position());
  const Vec2 end = _rectTransform->anchoredPosition();
  transform().setLocalPosition(place);
  positions.push_back({end.x, end.y, 0});
  return positions;
}

// A speed refers to the straight lines between the points, although the curve is longer.
float DooberPositionTweener::GetDuration(std::span<const Vec3> positions) const {
  const float speedOrDuration = _config->SpeedOrDuration;
  if (_config->DooberControlType != PositionTweenerConfiguration::ControlTypes::DriveBySpeed)
    return speedOrDuration;
  float length = 0;
  for (std::size_t i = 1; i < positions.size(); ++i)
    length += distanceBetween(positions[i - 1], positions[i]);
  // The points (0, 0), (3, 4) and (3, 10) are 5 + 6 = 11 apart, which takes 5.5 seconds at speed
  // 2. Without a length or a speed above 0 the configured number is returned as it is, which
  // avoids a division by zero.
  return length > 0 && speedOrDuration > 0 ? length / speedOrDuration : speedOrDuration;
}

void DooberPositionTweener::PlayDoober(std::vector<Vec3> positions) {
  // Has to be computed before the points are moved into the path below.
  const float duration = GetDuration(positions);
  // Ends and reports the old flight before its sequence is replaced, or its event would be lost.
  KillDoober();
  Tween flight = (MovesInWorld() ? tweenPath : tweenLocalPath)(transform(), std::move(positions), duration);
  _currentDooberSequence =
      Tween::sequence(*this).append(flight.ease(_config->SpeedCurve)).onCompleted([this] {
        ProcessDooberComplete();
      });
}

void DooberPositionTweener::KillDoober() {
  // Without this check, a call while nothing flies would report an end that belongs to no flight.
  if (!_currentDooberSequence.active()) return;
  _currentDooberSequence.kill();
  ReportEnd();
}

void DooberPositionTweener::ProcessDooberComplete() {
  if (_config->ShouldDisableOnCompletion) object().setActive(false);
  ReportEnd();
}

void DooberPositionTweener::ReportEnd() {
  if (_config->ShouldUpdateCurrencyOnCompletion) OnDooberFinished(_config->Id);
}

void DooberPositionTweener::ResetDoober(const Transform* startTarget) {
  // Comes first, because a running flight would move the object away from its start again.
  KillDoober();
  if (startTarget)
    transform().setPosition(startTarget->position());
  else if (MovesInWorld())
    transform().setPosition(_config->StartPosition);
  else
    transform().setLocalPosition(_config->StartPosition);
}

}  // namespace Tessarin
