#pragma once

namespace Aldoran::UI {
class View;
}
namespace Aldoran::Localization {
class ILocalizationProvider;
}

namespace Tessarin {

// Opens a view with sample data, for the test of all screens and for its pictures.
struct ScreenSample {
  // The name of the picture: the view's class, with a hyphen and a word for each further sample.
  std::string name;
  std::function<void(Aldoran::UI::View&, const Aldoran::Localization::ILocalizationProvider&)> open;
};

// Views without samples are shown as they are in their templates. Those that need a session are also checked
// in tests of the whole game; see ScreenWatcher.
std::vector<ScreenSample> GetScreenSamples(const std::string& viewName);

// Samples for a group of screens, each in its own file.
std::vector<ScreenSample> GetEventSamples();
std::vector<ScreenSample> GetGiftScreenSamples();  // Daily tasks, messages, news and calendars.
std::vector<ScreenSample> GetShopSamples();

}  // namespace Tessarin
