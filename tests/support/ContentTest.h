#pragma once
#include "framework/Vantor/Content/VantorContent.h"
#include "support/BackendTest.h"

namespace engine {

// Always uses the latest version of the content.
struct ContentUpdateControllerStub : Service, Aldoran::Vantor::Content::IContentUpdateController {
  using Version = Aldoran::Vantor::Content::Version;
  using SegmentationRouteType = Aldoran::Vantor::Content::SegmentationRouteType;

  Text GetBaseContentVersion() const override { return baseVersion; }
  std::optional<Version> SelectLatestContentVersion(const std::optional<Version>& current,
                                                    const Map<Version>& available) const override {
    return available.empty() ? current : available.end()[-1].value;
  }
  std::optional<bool> IsContentVersionValid(const Version&) const override {
    return fails ? throw StateError("the controller fails") : true;
  }
  List<Text> GetRequiredContentTypes() const override { return contentTypes; }
  Task<SegmentationRouteType> FetchSegmentationRouteAsync(
      std::shared_ptr<Aldoran::Vantor::Core::VantorCore>) override {
    co_return SegmentationRouteType::Vantor;
  }

  Text baseVersion;
  List<Text> contentTypes;
  bool fails = false;
};

// Base of tests that need content. The backend has the given documents, and the game loads all of them:
//
//   ContentTest({{"currency", R"([{"id": "gems"}])"}})
//
// Objects of the session end with it. The login and the connection to the backend remain.
class ContentTest : private TemporaryFolder, public BackendTest {
 protected:
  explicit ContentTest(const Map<Text>& contents, backend::BackendSettings settings = {})
      : BackendTest(WriteDocuments(contents, std::move(settings))) {
    for (const auto& [type, content] : contents) controller->contentTypes.push_back(type);
    Aldoran::Resolver::RegisterInstance<Aldoran::Vantor::Content::IContentUpdateController>(controller);
    StartSession();
  }

  void StartSession() {  // As after a restart of the game.
    if (session) session->Dispose();
    session = Aldoran::Resolver::CreateContainer("Session");
    content = session->GetInstance<Aldoran::Vantor::Content::VantorContent>();
  }

  // Adds a version of the content, such as "1.0.0.2-1". Documents that are not given stay the same.
  void Publish(const std::string& version, const Map<Text>& contents) {
    Map<Text> texts;
    for (const auto& [type, text] : contents) texts[type] = Wrap(text);
    backend.documents().publish(version, texts);
  }

  const std::shared_ptr<ContentUpdateControllerStub> controller =
      std::make_shared<ContentUpdateControllerStub>();
  std::shared_ptr<Aldoran::Container> session;
  std::shared_ptr<Aldoran::Vantor::Content::VantorContent> content;

 private:
  static std::string Wrap(const Text& content) { return R"({"result": )" + content + "}"; }
  backend::BackendSettings WriteDocuments(const Map<Text>& contents,
                                          backend::BackendSettings settings) const {
    for (const auto& [type, text] : contents) Files::write(*this / (type + ".json"), Wrap(text));
    settings.documents = path;
    return settings;
  }
};

}  // namespace engine
