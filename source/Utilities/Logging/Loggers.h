#pragma once
#include "framework/Logger/IAldoranLogger.h"

namespace Tessarin {

// The game's log channels: Loggers::AI->LogWarning("Patrol", "no way back").
// All are switched off when the game starts. The framework's modules use the same channels. Before PreBoot,
// and in tests without it, they write nothing, whatever the settings.
class Loggers {
 public:
  using Channel = std::shared_ptr<IAldoranLogger>;

  static inline Channel Default, Flow, DependencyResolution, Localization, ApplicationCore,
      ApplicationLifecycle, ExtendedRoutines, HSM, VantorContent, Vantor, VantorEconomy, VantorInventory,
      VantorLogin, VantorTime, VantorWallet, NetworkService, Time, Notification, UIViewController, Analytics,
      InteractiveObject, AI, Ability, Audio, Character, Effect, Encounter, Inputs, Mission, Shooting, Cheats,
      Store, NativeSharing, Challenges, Conditions, QualitySettings, FTUE, FTUEAnalytics, Formulas, Damage,
      AppsFlyer, Events, RateApp, Leaderboards, DDNA, Deeplinks, Ads, Offerwall;

  static std::vector<Channel> GetAll();

  // For debugging. The settings are also stored in the preferences, where tools can read them; the next start
  // ignores them.
  static void SetLoggerEnabled(IAldoranLogger& logger, bool enabled);
  static void SetLoggerFilter(IAldoranLogger& logger, LogType filter);

 private:
  static void OnPreBootBeforeDependencyResolution();
  static void OnPreBoot();
  static void Silence();
  static const LoopHook atShutDown;
};

}  // namespace Tessarin
