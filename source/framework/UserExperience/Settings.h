#pragma once
#include "engine/assets/Asset.h"
#include "engine/reflection/List.h"
#include "framework/Settings/ScriptableRuntimeSettingsProvider.h"

namespace Aldoran::UserExperience {

// The names that sequences may use, for authors and their tools. The game itself doesn't read them.
class ISettings {
 public:
  virtual ~ISettings() = default;
  virtual const List<Text>& GetSupportedEventIds() const = 0;
  virtual const List<Text>& GetSupportedTags() const = 0;
};

struct SettingsFields {
  List<Text> _supportedEventIds;  // Added to those of the game's tutorial database.
  List<Text> _supportedTags;      // The tags that elements of the interface may have.
};
class Settings final : public Asset, public ISettings, SettingsFields {
 public:
  const List<Text>& GetSupportedEventIds() const override { return _supportedEventIds; }
  const List<Text>& GetSupportedTags() const override { return _supportedTags; }
};
using SettingsProvider = ScriptableRuntimeSettingsProvider<ISettings, Settings>;

}  // namespace Aldoran::UserExperience
