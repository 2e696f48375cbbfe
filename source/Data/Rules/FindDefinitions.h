#pragma once
#include "GameData/Common.h"
#include "engine/time/Duration.h"
#include "framework/Names.h"

namespace DataModels {
struct AchievementDefinition;
struct Chapter;
struct ChapterGroup;
struct GameContent;
struct Mission;
struct TessarinEvent;
}  // namespace DataModels

namespace Tessarin {

class IStoreOffer;
class UserDataController;

// The data that all these classes use. Their results are valid for the moment of the call.
struct FindContext {
  std::shared_ptr<const ILocalizationProvider> Localization;
  std::shared_ptr<const UserDataController> UserData;
  const GameContent* Content = nullptr;
};

// A place where the player can get a currency: one row of the popup that tells him. This class itself is a
// place that is always open and has fixed texts.
class FindDefinition {
 public:
  static constexpr std::int64_t kNoTimer = -1;

  struct Subtitle {
    std::string Text;
    std::optional<Duration> TimeUntilNextUpdate;  // Absent when it never changes.
  };

  FindDefinition(FindContext context, GoToData goToData)
      : _context(std::move(context)), _goToData(std::move(goToData)) {}
  virtual ~FindDefinition() = default;
  void Setup(Text titleLocalizationKey, Text subtitleLocalizationKey = {});

  const GoToData& GetGoToData() const { return _goToData; }
  std::string_view GetType() const { return _type; }  // Selects the row's layout.

  // Returns a negative number when this one is listed first. The order is: offers that end, events, their
  // missions, other missions, other offers, the rest.
  int CompareTo(const FindDefinition& other) const;

  virtual std::string GetLocalizedTitle() const;
  virtual Subtitle GetLocalizedSubtitle() const;
  virtual bool AreGoToRequirementsMet() const { return true; }
  virtual bool AreUnlockRequirementsMet() const { return true; }
  virtual bool AreVisibilityRequirementsMet() const { return true; }
  virtual std::int64_t GetTimerEndTime() const { return kNoTimer; }  // Unix seconds.

 protected:
  enum class Priority { EndingOffer = 1, Event, EventMission, Mission, Offer, Other };

  void SetKind(std::string_view type, Priority priority);
  std::string GetTitleOf(const Text& id) const;
  // Both accept null for something that belongs to no event.
  bool IsOpenWith(const TessarinEvent* event) const;
  std::int64_t GetEndOf(const TessarinEvent* event) const;

  FindContext _context;
  std::array<std::int32_t, 3> _orderAmongEquals{};

 private:
  GoToData _goToData;
  std::string_view _type = "Generic";
  Priority _priority = Priority::Other;
  Text _titleLocalizationKey, _subtitleLocalizationKey;
};

class EventFindDefinition final : public FindDefinition {
 public:
  EventFindDefinition(FindContext context, GoToData goToData, const TessarinEvent& eventDefinition);

  std::string GetLocalizedTitle() const override;
  bool AreVisibilityRequirementsMet() const override;
  std::int64_t GetTimerEndTime() const override;

 private:
  const TessarinEvent& _eventDefinition;
};

class AchievementFindDefinition final : public FindDefinition {
 public:
  AchievementFindDefinition(FindContext context, GoToData goToData, const AchievementDefinition& achievement)
      : FindDefinition(std::move(context), std::move(goToData)), _achievement(achievement) {}

  std::string GetLocalizedTitle() const override;
  bool AreVisibilityRequirementsMet() const override;
  std::int64_t GetTimerEndTime() const override;

 private:
  const TessarinEvent* FindEvent() const;

  const AchievementDefinition& _achievement;
};

// Call SetupMissionData() before anything else.
class MissionFindDefinition final : public FindDefinition {
 public:
  // The position of the mission in the content; each index counts from 0.
  struct Indexes {
    std::int32_t ChapterGroupIndex = 0;
    std::int32_t ChapterIndex = 0;
    std::int32_t MissionIndex = 0;
  };

  using FindDefinition::FindDefinition;
  void SetupMissionData(const ChapterGroup& chapterGroup, const Chapter& chapter, const Mission& mission,
                        Indexes indexes);

  std::string GetLocalizedTitle() const override;
  // Returns the number of wins of a story mission with a limit, or when it is available again.
  Subtitle GetLocalizedSubtitle() const override;
  bool AreGoToRequirementsMet() const override;
  bool AreUnlockRequirementsMet() const override;
  bool AreVisibilityRequirementsMet() const override;
  std::int64_t GetTimerEndTime() const override;

 private:
  const TessarinEvent* FindEvent() const;

  const ChapterGroup* _chapterGroup = nullptr;
  const Chapter* _chapter = nullptr;
  const Mission* _mission = nullptr;
};

// Call SetupOfferData() before anything else. It fixes the type and the position in the list.
class StoreOfferFindDefinition final : public FindDefinition {
 public:
  using FeatureTest = std::function<bool(std::string_view feature)>;

  using FindDefinition::FindDefinition;
  void SetupOfferData(std::shared_ptr<const IStoreOffer> storeOffer, FeatureTest isVantorFeatureEnabled);

  std::string GetLocalizedTitle() const override;
  bool AreVisibilityRequirementsMet() const override;
  std::int64_t GetTimerEndTime() const override;

 private:
  const TessarinEvent* FindEvent() const;

  std::shared_ptr<const IStoreOffer> _storeOffer;
  FeatureTest _isVantorFeatureEnabled;
};

// A day of the default calendar, counted from 1, while it isn't claimed.
class WelcomeBackFindDefinition final : public FindDefinition {
 public:
  WelcomeBackFindDefinition(FindContext context, GoToData goToData, std::int32_t day)
      : FindDefinition(std::move(context), std::move(goToData)), _day(day) {}

  std::string GetLocalizedTitle() const override;
  bool AreVisibilityRequirementsMet() const override;

 private:
  std::int32_t _day;
};

}  // namespace Tessarin
