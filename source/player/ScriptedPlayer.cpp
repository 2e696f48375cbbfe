#include "player/ScriptedPlayer.h"

#include "engine/canvas/Canvas.h"
#include "engine/input/Input.h"
#include "player/Screen.h"

namespace player {
namespace {

using namespace engine;

constexpr int finger = 0, leftThumb = 1;
constexpr int framesOfAWalk = 15;
constexpr double readingSeconds = 1;

// The keys of the buttons that lead on, the best one first.
constexpr std::array waysOn{"btn_Retry",    "btn_mandatory_gdpr_consent_continue",
                            "btn_Download", "btn_Continue",
                            "btn_OK",       "btn_UpdateLater",
                            "btn_Close",    "btn_Skip",
                            "btn_MissOut",  "btn_AbandonMission"};

constexpr const char* pauseIcon = "pause";

struct WayOn {
  std::string label;
  Vec2 point;
};

std::optional<WayOn> findWayOn() {
  if (Screen::texts().empty()) return std::nullopt;
  for (const char* key : waysOn) {
    std::string label = Screen::wording(key);
    if (const auto point = Screen::findButton(label)) return WayOn{std::move(label), *point};
  }
  if (const auto pause = Screen::findIconButton(pauseIcon)) return WayOn{pauseIcon, *pause};
  return std::nullopt;
}

}  // namespace

// The tutorial lets nobody pause who has not moved yet.
void ScriptedPlayer::walk() {
  const Vec2 start = Canvas::pixelSize() * 0.25f;
  if (framesToWalk_ == framesOfAWalk) Input::touchDown(leftThumb, start);
  Input::touchMove(leftThumb, start * 1.5f);
  if (--framesToWalk_ > 0) return;
  Input::touchUp(leftThumb);
  if (const auto pause = Screen::findIconButton(pauseIcon)) touch(*pause);
}

void ScriptedPlayer::touch(Vec2 point) {
  Input::touchDown(finger, point);
  touching_ = true;
}

void ScriptedPlayer::act() {
  if (std::exchange(touching_, false)) return Input::touchUp(finger);
  if (framesToWalk_ > 0) return walk();

  if (!glances_.isDue() && wanted_.empty()) return;
  const std::optional<WayOn> wayOn = findWayOn();
  if (!wayOn || wayOn->label != wanted_) {
    wanted_ = wayOn ? wayOn->label : "";
    wantedSince_ = Loop::exactRealTime();
  } else if (Loop::exactRealTime() - wantedSince_ >= readingSeconds) {
    onPress(std::exchange(wanted_, {}));
    wayOn->label == pauseIcon ? void(framesToWalk_ = framesOfAWalk) : touch(wayOn->point);
  }
}

}  // namespace player
