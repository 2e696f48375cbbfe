#pragma once
#include "Data/Popups/LeaguePopupData.h"
#include "View/Popups/Popup.h"

namespace engine {
class Button;
class Label;
class Picture;
}  // namespace engine

namespace Tessarin {

class GameObjectPoolerComponent;
class LeagueWidget;

struct LeaguesPopupFields {
  Ref<Button> _backButton;
  Ref<GameObjectPoolerComponent> _leagueWidgetPool;
  Ref<SceneObject> _itemsParentTransform;
};

// Lists all leagues of a boss event with their rewards. A touch on a league opens its leaderboard.
class LeaguesPopup final : public Popup,
                           public ISessionSpriteView,
                           public IRewardView,
                           public ITooltipControllerView,
                           LeaguesPopupFields {
 public:
  using Parameters = std::shared_ptr<LeaguesPopupData>;

  bool BackRequested(bool isFTUECurrentlyPlaying) override;

 protected:
  void PrepareOpening(const Args& args) override;
  void OnStartClosing() override;

 private:
  void AddLeague(int leagueIndex);
  void ClearLeagues();
  Steps GoToLeague(int leagueIndex);

  Parameters _data;
  std::vector<Ref<LeagueWidget>> _leagueWidgets;  // Indexed by the league.
};

struct LeagueIncreasePopupFields {
  Ref<Button> _continueButton;
  Ref<Picture> _previousLeagueIcon, _currentLeagueIcon, _nextLeagueIcon;
  Ref<SceneObject> _nextLeagueContainer;
  Ref<Label> _previousScore, _currentScore;
  Ref<Label> _leagueTitle, _leagueDescription;
};

// Tells the player about a promotion to a higher league.
class LeagueIncreasePopup final : public Popup, public ISessionSpriteView, LeagueIncreasePopupFields {
 public:
  using Parameters = std::shared_ptr<LeagueIncreasePopupData>;

 protected:
  void PrepareOpening(const Args& args) override;

 private:
  void ShowLeagueIcon(Picture& icon, int leagueIndex);

  Parameters _data;
};

}  // namespace Tessarin
