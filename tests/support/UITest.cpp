/*
 * Sets up what view tests run in: the constructor writes an animator graph and then builds a UI
 * root for each of the two subsystems. Author() writes view templates whose animators refer to
 * that graph by name, which is why the graph comes first. Templates and roots both go through
 * Read(), which keeps their assets in `files`, and Finish() drives a coroutine by advancing
 * frames.
 */
#include "support/UITest.h"

#include "Utilities/Logging/TessarinLogger.h"
#include "engine/assets/AssetReader.h"
#include "engine/scene/Instantiate.h"
#include "framework/Localization/LocalizationProvider.h"
#include "framework/UI/ViewControllerBehaviour.h"

template struct reflect::Class<Tessarin::DiaryView, Aldoran::UI::View>;
template struct reflect::Class<Tessarin::FirstScreen, Tessarin::TessarinView>;
template struct reflect::Class<Tessarin::SecondScreen, Tessarin::FTUEView>;
template struct reflect::Class<Tessarin::FirstPopup, Tessarin::Popup>;
template struct reflect::Class<Tessarin::SecondPopup, Tessarin::Popup>;

namespace Tessarin {

namespace {

// Empty input stays empty, so that no stray comma ends up before the closing bracket of the JSON.
// Otherwise "X" becomes ", X", ready to follow an earlier member.
std::string afterComma(const std::string& members) { return members.empty() ? members : ", " + members; }

}  // namespace

Steps DiaryView::Initialize() {
  // Nothing is noted until the coroutine is resumed, so the story lacks "initialize" during the
  // first frame.
  co_yield frame;
  Note("initialize");
}

UITest::UITest() {
  write("Graph.json",
        R"({"type": "AnimatorGraph", "parameters": [{"name": "Stuck", "kind": "Bool"}], "layers": [
    {"states": [{"name": "Idle"}, {"name": "Open", "length": 0.5}, {"name": "Close", "length": 0.5},
                {"name": "Tab", "length": 0.5}, {"name": "Stuck"}]},
    {"states": [{"name": "Dark"}, {"name": "Glow", "length": 1}]}]})");
  // The subsystems share nothing here: each call makes a root, a ViewController and a localization
  // provider of its own.
  persistentUI = std::make_shared<TessarinPersistentUISubsystem>(MakeRoot(), nullptr);
  sessionUI = std::make_shared<TessarinSessionUISubsystem>(MakeRoot(), SessionViewServices());
}

const View& UITest::Author(const std::string& type, const std::string& fields) {
  std::string members =
      R"("_canvas": "#)" + type + R"(", "_canvasGroup": "#)" + type + '"' + afterComma(fields);
  // Adds the default only if the caller's fields don't mention the key, which would otherwise
  // appear twice. The 10 matches the sorting layer of "Low" in MakeRoot().
  if (fields.find("_defaultLayer") == std::string::npos) members += R"(, "_defaultLayer": 10)";
  // DiaryView derives directly from View and gets neither of these fields, although its template
  // still contains the animator and "Extra".
  if (type != "DiaryView")
    members += R"(, "_animator": "#)" + type + R"(", "_childCanvasToHide": ["#)" + type + R"(/Extra"])";
  return *Read("views/" + type + ".json", R"({"name": ")" + type + R"(", "components": [
      {"type": "Rectangle", "stretch": "Both"}, {"type": "Canvas"}, {"type": "CanvasGroup"},
      {"type": "Animator", "graph": "@Graph"}, {"type": ")" +
                                              type + "\", " + members + R"(}], "children": [
      {"name": "Extra", "components": [{"type": "Canvas"}]},
      {"name": "Button", "components": [{"type": "Rectangle", "size": {"x": 200, "y": 100}},
                                        {"type": "RaycastTargetGraphic"}, {"type": "Button"}]}]})")
              .find<View>();
}

UISubsystemDependencies UITest::MakeRoot(const std::string& components) {
  // Read() adds one entry to `files` per call, so the number differs each time: the constructor's
  // two roots are Root0 and Root1.
  const SceneObject& root =
      instantiate(Read("Root" + std::to_string(files.size()) + ".json", R"({
    "name": "UI", "children": [
      {"name": "Low", "components": [{"type": "Canvas", "sortingLayer": 10}]},
      {"name": "High", "components": [{"type": "Canvas", "sortingLayer": 20}]}],
    "components": [{"type": "Camera"}, {"type": "ViewControllerBehaviour", "_camera": "#UI",
                    "_layers": ["#UI/Low", "#UI/High"], "_analyticsEnabled": true})" +
                                                                            afterComma(components) + "]}"));
  return {std::make_shared<ViewController>(), std::make_shared<Aldoran::Localization::LocalizationProvider>(),
          root.find<ViewControllerBehaviour>()};
}

SceneObject& UITest::Read(const std::string& file, const std::string& content) {
  write(file, content);
  return *files.emplace_back(AssetReader().read(file)).get<SceneObject>();
}

void UITest::Finish(Steps steps) {
  const auto routine = Routine::start(std::move(steps));
  // The limit makes a coroutine that never ends fail the expectation below instead of hanging the
  // test.
  for (int i = 0; i < 100 && !routine->ended(); ++i) frames();
  EXPECT_EQ(routine->end(), Routine::End::Finished);
}

void UITest::Hear(std::shared_ptr<IAldoranLogger>& channel) {
  // Shares ownership with an empty pointer, so the handler only points to the console log and
  // never deletes it.
  const std::shared_ptr<LogHandler> console(std::shared_ptr<void>(), &consoleLog());
  channel = std::make_shared<TessarinLogger>("", console);
}

}  // namespace Tessarin
