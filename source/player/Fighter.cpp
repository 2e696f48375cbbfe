#include "player/Fighter.h"

#include "View/Mission/DashButton.h"
#include "View/Mission/ShootButton.h"
#include "View/Mission/SummonButton.h"
#include "engine/maths/Random.h"
#include "engine/scene/Scenes.h"
#include "player/Screen.h"
#include "player/Thumbs.h"

namespace player {

using namespace engine;
using namespace Tessarin;

constexpr float rangeOfAWeapon = 13;  // Metres, as all distances here.

// Draws no random number for odds of 0, so that a perfect player doesn't change the sequence.
static bool happens(float odds) { return odds > 0 && Random::global().fraction() < odds; }

void Fighter::act() {
  constexpr double secondsToReact = 0.1;
  const double now = Loop::exactRealTime();
  if (std::abs(now - lastLook_) < secondsToReact) return;
  lastLook_ = now;
  look(now);
}

void Fighter::look(double now) {
  const std::vector<Vec2> triggers = Screen::findWidgets<ShootButton>();
  const std::optional<float> health = Battlefield::heroHealth();
  if (triggers.empty() || !health) return thumbs_.lift();
  isHurt_ = *health < 0.75f;
  mustShoot_ = false;
  enemies_ = Battlefield::enemies();
  if (!heeds(fight_, !enemies_.empty(), now, 0)) enemies_.clear();
  if (now >= nextDecision_) decide(now);
  thumbs_.lean(chooseWay(now));
  if (const auto point = chooseTap(now)) return thumbs_.tap(*point);
  if (!isPausing_ && !enemies_.empty() && enemies_.front().place.length() < rangeOfAWeapon) mustShoot_ = true;
  mustShoot_ ? thumbs_.hold(triggers.front()) : thumbs_.letGo();
}

// Returns whether he has noticed it and had the time to react.
bool Fighter::heeds(Notice& notice, bool isThere, double now, float lapses) const {
  constexpr double secondsOfALapse = 5;
  if (!isThere) notice.reset();
  if (isThere && !notice) notice = now + skill_.secondsToReact + (happens(lapses) ? secondsOfALapse : 0);
  return notice && now >= *notice;
}

void Fighter::decide(double now) {
  nextDecision_ = now + skill_.secondsToDecide;
  way_.reset();
  isPausing_ = happens(skill_.pauses);
  if (skill_.degreesOff > 0)
    slip_ = Random::global().floatIn(-1, 1) * skill_.degreesOff * std::numbers::pi_v<float> / 180;
}

// ---- The left thumb

Vec2 Fighter::chooseWay(double now) {
  if (const auto way = dodge(now)) return *way;
  if (isHurt_ || enemies_.empty())
    if (const auto way = gather(now)) return *way;
  if (!enemies_.empty()) return move();
  if (const auto way = approachObject(now)) return *way;
  if (const auto exit = Battlefield::exit())
    if (const auto way = Battlefield::wayTo(*exit)) return *way;
  const std::vector<Vec2> arrows = Battlefield::arrows();
  if (arrows.empty()) return roam().value_or(Vec2{});
  return Battlefield::wayTo(arrows.front() * 4).value_or(arrows.front());
}

std::optional<Vec2> Fighter::dodge(double now) {
  constexpr float distance = 0.5f, farToRun = 1;
  std::optional<Vec2> way;
  for (const Battlefield::Warning& warning : Battlefield::warnings())
    if (!way) way = warning.wayOut(distance);
  const bool isFar = heeds(dash_, way && way->length() > farToRun, now, skill_.lapses);
  if (!heeds(danger_, way.has_value(), now, skill_.lapses)) return std::nullopt;
  mustDash_ = isFar;
  return Battlefield::isFree(*way) ? way->normalized() : -way->normalized();
}

// He keeps his direction for a moment, and his thumb isn't exact.
Vec2 Fighter::move() {
  if (isPausing_) return {};
  if (way_) return *way_;
  const Vec2 way = circle(), aside{-way.y, way.x};
  way_ = way * std::cos(slip_) + aside * std::sin(slip_);
  return *way_;
}

// He keeps away from all enemies, at the distance from which he shoots best, and never stands still.
Vec2 Fighter::circle() {
  constexpr float goodDistance = 5.5f, step = 1.5f, crowded = 2.5f;
  constexpr int directions = 16;
  const Vec2 nearest = enemies_.front().place;
  if (nearest.length() > goodDistance + 3 || !Battlefield::isFree(nearest))
    if (const auto way = Battlefield::wayTo(nearest)) return *way;

  Vec2 best;
  float bestScore = -std::numeric_limits<float>::infinity();
  for (int i = 0; i < directions; ++i) {
    const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / directions;
    const Vec2 way{std::cos(angle), std::sin(angle)};
    if (!Battlefield::isFree(way * step)) continue;
    float score = dot(way, lastWay_) * 0.4f - std::abs((nearest - way * step).length() - goodDistance) * 0.3f;
    for (const Battlefield::Enemy& each : enemies_)
      score -= std::max(0.f, 4 - (each.place - way * step).length());
    if (score > bestScore) std::tie(best, bestScore) = std::pair(way, score);
  }
  mustDash_ =
      std::ranges::count_if(enemies_, [&](const auto& each) { return each.place.length() < crowded; }) > 2;
  return lastWay_ = best;
}

// When he is hurt, he also breaks crates, which may contain a health pack.
std::optional<Vec2> Fighter::gather(double now) {
  constexpr float closeToShoot = 3;
  // The way there may lead away from it at first. Once he has set out, he doesn't turn back for that.
  const float farToGo = std::exchange(isGathering_, false) ? 18 : 9;
  const auto pickUps = Battlefield::pickUps();
  const bool isNear = !pickUps.empty() && pickUps.front().length() < farToGo;
  if (heeds(pickUps_, isNear, now, skill_.lapses)) {
    isGathering_ = true;
    return Battlefield::wayTo(pickUps.front());
  }
  if (!isHurt_ || !enemies_.empty()) return std::nullopt;
  const auto crates = Battlefield::crates();
  if (crates.empty() || crates.front().length() > farToGo) return std::nullopt;
  if (crates.front().length() > closeToShoot) {
    isGathering_ = true;
    return Battlefield::wayTo(crates.front());
  }
  if (!crate_.isWorthIt(now)) return std::nullopt;
  mustShoot_ = true;
  return crates.front().normalized();
}

std::optional<Vec2> Fighter::approachObject(double now) {
  constexpr float reach = 1.5f;
  const std::vector<Vec2> objects = Battlefield::objects();
  if (objects.empty()) return std::nullopt;
  if (objects.front().length() > reach)
    return object_.isGivenUp(now) ? std::nullopt : Battlefield::wayTo(objects.front());
  return object_.isWorthIt(now) ? std::optional(Vec2{}) : std::nullopt;
}

// Returns whether he keeps trying to use the object. After a while he leaves it alone for some time.
bool Fighter::Attempt::isWorthIt(double now) {
  constexpr double patience = 4, secondsElsewhere = 20, pause = 1;
  if (isGivenUp(now)) return false;
  if (now - lastTry_ > pause) start_ = now;
  lastTry_ = now;
  if (now - start_ < patience) return true;
  givenUpUntil_ = now + secondsElsewhere;
  return false;
}

// Nothing is visible. Rooms are long, so he walks to their end and back.
std::optional<Vec2> Fighter::roam() {
  constexpr float sight = 6;
  for (int turn = 0; turn < 2; ++turn, roamsUp_ = !roamsUp_)
    for (const float aside : {0.f, -4.f, 4.f})
      if (const auto way = Battlefield::wayTo({aside, roamsUp_ ? sight : -sight})) return way;
  return std::nullopt;
}

// ---- The right thumb

std::optional<Vec2> Fighter::chooseTap(double now) {
  constexpr double secondsBetweenDashes = 1, secondsBetweenUses = 0.7;
  if (std::exchange(mustDash_, false) && now - lastDash_ > secondsBetweenDashes)
    if (const auto dash = Screen::findWidgets<DashButton>(); !dash.empty()) {
      lastDash_ = now;
      return dash.front();
    }
  if (now - lastUse_ > secondsBetweenUses)
    if (const auto prompts = Battlefield::prompts(); !prompts.empty()) {
      lastUse_ = now;
      return prompts.front();
    }
  if (enemies_.empty()) return std::nullopt;
  std::optional<Vec2> call;
  for (const SummonButton* each : Scenes::findAll<SummonButton>())
    if (const auto* button = each->object().find<Button>(); !call && button && button->interactable())
      call = Screen::findTouchPoint(each->object());
  if (!heeds(calls_, call.has_value(), now, skill_.lapses)) return std::nullopt;
  calls_.reset();
  return call;
}

}  // namespace player
