#pragma once
#include "Data/Backend/BackendCore.h"
#include "Data/Player/UserDataController.h"
#include "framework/Vantor/VantorTest.h"
#include "support/FakeTexts.h"
#include "support/SmallContent.h"

namespace Tessarin {

// The player's data of a session that is put together without the application, registered with its container.
std::shared_ptr<UserDataController> MakeUserData(
    Container& session, std::shared_ptr<GameDefinitions> definitions,
    std::shared_ptr<ILocalizationProvider> texts = std::make_shared<FakeTexts>());

// Base of tests of the player's data with content of their own and answers that they give. The wallet has no
// currencies here; for those call MakeUserData() in a test with the local backend.
//
//   definitions->DefineContent(R"("Characters": {"Rex": {"id": "Rex"}})");
//   Update(R"("characters": [{"data": {"definitionId": "Rex", "level": 2}}])");
//
// The device's clock and the backend's both start at kNow, and go on with the frames.
class PlayerDataTest : public Aldoran::Vantor::VantorTest {
 protected:
  static constexpr std::int64_t kDay = 86400;
  static constexpr std::int64_t kToday = 20000 * kDay;  // Midnight.
  static constexpr std::int64_t kNow = kToday + kDay / 2;

  PlayerDataTest();

  void Receive(const std::string& answer);  // The members of an answer, without the braces around them.
  void Update(const std::string& data) { Receive(R"("updatedData": {)" + data + "}"); }
  void Delete(const std::string& data) { Receive(R"("deletedData": {)" + data + "}"); }
  // The next requests to that path get this payload.
  void AnswerWith(const std::string& path, const std::string& payload);
  static void Wait(double seconds) { Loop::frame(seconds); }
  // Replaces each "NOW", "NOW+60" or "NOW-60" by that time.
  static std::string Dated(std::string json);

  const GameContent& Content() const { return definitions->GetGameContent(); }

  const std::shared_ptr<SmallContent> definitions = std::make_shared<SmallContent>();
  const std::shared_ptr<FakeTexts> texts = std::make_shared<FakeTexts>();
  std::shared_ptr<Container> session;
  std::shared_ptr<UserDataController> userData;
  std::shared_ptr<BackendCore> backendCore;
};

}  // namespace Tessarin
