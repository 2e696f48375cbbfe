#include "player/ScriptedPlayer.h"

#include "player/Screen.h"

namespace player {
namespace {

using namespace engine;

constexpr double readingSeconds = 1;

// The keys of the buttons that lead on, the best one first.
constexpr std::array waysOn{"btn_Retry",       "btn_mandatory_gdpr_consent_continue",
                            "btn_Download",    "btn_ResumeMission",
                            "btn_Continue",    "btn_OK",
                            "btn_UpdateLater", "btn_Close",
                            "btn_Skip",        "btn_MissOut"};

// What opens by itself on the map. He has a look and goes back.
struct Interruption {
  const char* title;
  const char* wayBack;
};
constexpr std::array interruptions{Interruption{"calendar_title", "arrow-left"},
                                   Interruption{"news_title", "arrow-left"},
                                   Interruption{"sale_title", "close"}};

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
  for (const auto& [title, wayBack] : interruptions)
    if (const auto back = Screen::findIconButton(wayBack); back && Screen::shows(Screen::wording(title)))
      return WayOn{title, *back};
  return std::nullopt;
}

}  // namespace

void ScriptedPlayer::act() {
  if (!thumbs_.isTapping()) {
    fighter_.act();
    read();
  }
  thumbs_.move();
}

void ScriptedPlayer::rest() {
  thumbs_.lift();
  thumbs_.move();
}

void ScriptedPlayer::read() {
  if (!glances_.isDue() && wanted_.empty()) return;
  const std::optional<WayOn> wayOn = findWayOn();
  if (!wayOn || wayOn->label != wanted_) {
    wanted_ = wayOn ? wayOn->label : "";
    wantedSince_ = Loop::exactRealTime();
  } else if (Loop::exactRealTime() - wantedSince_ >= readingSeconds) {
    onPress(std::exchange(wanted_, {}));
    thumbs_.tap(wayOn->point);
  }
}

}  // namespace player
