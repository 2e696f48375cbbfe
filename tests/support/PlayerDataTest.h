#pragma once
#include "Data/Backend/BackendCore.h"
#include "Data/Player/UserDataController.h"
#include "framework/Vantor/VantorTest.h"
#include "support/FakeTexts.h"
#include "support/SmallContent.h"

namespace Tessarin {

// Creates the player's data of a session without the application, and registers it with its container.
std::shared_ptr<UserDataController> MakeUserData(
    Container& session, std::shared_ptr<GameDefinitions> definitions,
    std::shared_ptr<ILocalizationProvider> texts = std::make_shared<FakeTexts>());

// Base of tests for the player's data, with content and answers from the test. The wallet has no currencies;
// to test those, call MakeUserData() in a test with the local backend.
//
//   definitions->DefineContent(R"("Characters": {"Rex": {"id": "Rex"}})");
//   Update(R"("characters": [{"data": {"definitionId": "Rex", "level": 2}}])");
//
// The clocks of the device and the backend start at kNow and advance with the frames.
class PlayerDataTest : public Aldoran::Vantor::VantorTest {
 protected:
  static constexpr std::int64_t kDay = 86400;
  static constexpr std::int64_t kToday = 20000 * kDay;  // Midnight.
  static constexpr std::int64_t kNow = kToday + kDay / 2;

  PlayerDataTest();

  void Receive(const std::string& answer);  // Takes the members of an answer without the surrounding braces.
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
