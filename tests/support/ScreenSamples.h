#pragma once

namespace Aldoran::UI {
class View;
}
namespace Aldoran::Localization {
class ILocalizationProvider;
}

namespace Tessarin {

// A way to open a view with something to show, for the test over all screens and for its pictures.
struct ScreenSample {
  std::string name;  // Of its picture: the view's class, and a hyphen and a word for each further sample.
  std::function<void(Aldoran::UI::View&, const Aldoran::Localization::ILocalizationProvider&)> open;
};

// A view that has none is shown as its template has it. One that needs a session to be filled is
// checked in the tests of the whole game too; see ScreenWatcher.
std::vector<ScreenSample> GetScreenSamples(const std::string& viewName);

// Those of a family of screens, each in a file of its own.
std::vector<ScreenSample> GetEventSamples();
std::vector<ScreenSample>
GetGiftScreenSamples();  // What brings a player back: tasks, messages, news and calendars.
std::vector<ScreenSample> GetShopSamples();

}  // namespace Tessarin
