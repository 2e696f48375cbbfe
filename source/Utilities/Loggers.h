#pragma once
#include "framework/Logger/IAldoranLogger.h"

namespace Tessarin {

// The game's log channels: Loggers::AI->LogWarning("Patrol", "no way back").
// They are there from the end of PreBoot on, all switched off. The framework's modules write to the same ones.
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

  // For whoever looks for a fault. Both are also stored among the preferences, for tools; the next start does
  // not read them.
  static void SetLoggerEnabled(IAldoranLogger& logger, bool enabled);
  static void SetLoggerFilter(IAldoranLogger& logger, LogType filter);

 private:
  static void OnPreBootBeforeDependencyResolution();
  static void OnPreBoot();
  static void ShutDown();
  static const LoopHook atShutDown;
};

}  // namespace Tessarin
