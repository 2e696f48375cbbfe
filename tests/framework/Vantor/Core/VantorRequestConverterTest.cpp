/*
 * Checks how the text of a backend answer is turned into a RequestResponse. A successful answer
 * may come in an envelope, whose "response" becomes the typed value while updated, deleted and
 * game specific data are stored beside it; errors are read without one. Text that doesn't fit
 * leaves the value empty instead of throwing.
 */
#include "framework/Vantor/Core/VantorRequestConverter.h"

#include <gtest/gtest.h>

#include "framework/NetworkService/Wrapper/FieldJsonSerializer.h"
#include "framework/Vantor/API/Models/Error.h"

namespace Aldoran::Vantor::Core {
namespace {

using Network::RequestResponse;

// Only the part that is the backend's own.
class Converter : public VantorRequestConverter {
 public:
  // The response is passed by value: it brings the wanted type along, chosen with
  // RequestResponse::For, and comes back filled in.
  RequestResponse Read(std::string_view text, RequestResponse into, bool isError = false) const {
    ConvertJSONResponse(text, isError, into, Network::Wrapper::FieldJsonSerializer());
    return into;
  }
};

struct Offer {
  double price = 0;
};

TEST(VantorRequestConverter, TakesTheEnvelopeApart) {
  // "dataDeleted" is an array here, not an object, and so counts as absent. "gameSpecificData" may
  // be any Json, even a bare number.
  const auto response = Converter().Read(
      R"({"response": {"price": 0.123456789}, "dataUpdated": {"wallet": 1}, "dataDeleted": [], "gameSpecificData": 7})",
      RequestResponse::For<Offer>());
  ASSERT_TRUE(response.Get<Offer>());
  EXPECT_EQ(response.Get<Offer>()->price, 0.123456789);
  EXPECT_EQ(response.updatedData, (Map<Json>{{"wallet", 1}}));
  EXPECT_FALSE(response.deletedData.present());
  EXPECT_EQ(response.gameSpecificData, Json(7));
}

TEST(VantorRequestConverter, AnObjectWithoutAnEnvelopeIsTheAnswer) {
  // There is no "response" key, so the whole object is the value and the "dataUpdated" in it is
  // not taken apart.
  const auto response =
      Converter().Read(R"({"price": 2, "dataUpdated": {"wallet": 1}})", RequestResponse::For<Offer>());
  EXPECT_EQ(response.Get<Offer>()->price, 2);
  EXPECT_FALSE(response.updatedData.present());
}

TEST(VantorRequestConverter, GivesNoValueForWhatDoesNotFit) {
  // Asking for Json makes no difference: though it could hold a list or a text, these inputs still
  // give no value.
  for (const char* text : {"[]", "\"text\"", "{", R"({"response": null})", R"({"response": "text"})"}) {
    EXPECT_FALSE(Converter().Read(text, RequestResponse::For<Offer>()).Get<Offer>()) << text;
    EXPECT_FALSE(Converter().Read(text, RequestResponse::For<Json>()).Get<Json>()) << text;
  }
  EXPECT_EQ(*Converter().Read(R"({"response": "text"})", RequestResponse::For<Text>()).Get<Text>(), "text");
  // A request that wants no value still gets its updated data, and an empty object counts as
  // present.
  EXPECT_TRUE(Converter()
                  .Read(R"({"response": 1, "dataUpdated": {}})", RequestResponse::For<void>())
                  .updatedData.present());
}

TEST(VantorRequestConverter, ErrorsComeBare) {
  const auto response = Converter().Read(R"({"type": "NotFound", "localizationCode": "offerNotFound"})",
                                         RequestResponse::For<Offer>(), true);
  ASSERT_TRUE(response.Get<API::Models::Error>());
  EXPECT_EQ(response.Get<API::Models::Error>()->localizationCode, "offerNotFound");
  EXPECT_FALSE(response.Get<Offer>());
}

}  // namespace
}  // namespace Aldoran::Vantor::Core
