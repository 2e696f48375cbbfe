#include <gtest/gtest.h>

#include <set>

#include "engine/core/TypeName.h"
#include "engine/http/Url.h"
#include "engine/reflection/RecordPlan.h"
#include "engine/reflection/Records.h"
#include "engine/text/Unicode.h"
#include "framework/NetworkService/NetworkConfig.h"
#include "framework/NetworkService/RequestConverter.h"
#include "framework/NetworkService/Wrapper/FieldJsonSerializer.h"
#include "framework/Vantor/API/MakeOperations.h"

// Rules that every operation of the backend keeps, whoever adds it.
namespace Aldoran::Vantor::API {
namespace {

using Part = Network::EndpointValues::Part;

std::vector<reflect::Member> MembersOf(const Part& part) {
  if (!part.type) return {};
  return reflect::RecordPlan::of(*part.type).members;
}

bool IsRequired(const reflect::Member& member) { return member.type->required; }

void SetAll(const Part& part) {
  for (const auto& member : MembersOf(part)) {
    const reflect::Type& type =
        member.type->kind == reflect::Kind::Optional ? *member.type->element : *member.type;
    const std::string_view value = type.kind == reflect::Kind::Text   ? R"("x")"
                                   : type.kind == reflect::Kind::List ? R"(["x"])"
                                   : type.kind == reflect::Kind::Bool ? "true"
                                                                      : "1";
    reflect::read(value, *member.type, const_cast<void*>(member.of(part.value)), {});
  }
}

class OperationsTest : public testing::Test {
 protected:
  static void SetUpTestSuite() {
    all = PlayerOperations();
    for (auto& operation : ManagementOperations()) all.push_back(std::move(operation));
  }
  static void TearDownTestSuite() { all.clear(); }

  static std::string NameOf(const Network::RequestDefinition& operation) {  // "Wallet::GetAccount"
    const std::string name = typeName(typeid(operation));
    const std::size_t begin = name.find("::API::") + 7;
    return name.substr(begin, name.size() - 1 - begin);
  }
  static std::optional<std::string> UrlOf(const Network::RequestDefinition& operation) {
    Network::NetworkConfig config("test");
    config.SetEndPoint("");
    auto request = Network::RequestConverter().ConvertRequest(operation, config, {},
                                                              Network::Wrapper::FieldJsonSerializer());
    if (!request) return std::nullopt;
    return request->url;
  }

  static inline Operations all;
};

TEST_F(OperationsTest, StandInTheAreaWithWhichTheirPathBegins) {
  for (const auto& operation : all) {
    const std::string area = capitalized(split(operation->endpoint.path, "/")[1]);
    EXPECT_EQ(NameOf(*operation).substr(0, area.size() + 2), area + "::");
  }
}

TEST_F(OperationsTest, AreToldApartByMethodAndPath) {
  std::set<std::pair<Network::HttpMethod, std::string>> seen;
  for (const auto& operation : all) {
    std::string path(operation->endpoint.path);
    for (const auto& member : MembersOf(operation->GetValues().path))
      path = replaceAll(path, "{" + member.key + "}", "{}");
    EXPECT_TRUE(seen.emplace(operation->endpoint.method, path).second) << NameOf(*operation);
  }
}

TEST_F(OperationsTest, GoOutWithoutTheValuesThatAreNotRequired) {
  for (const auto& operation : all) {
    const auto [path, query, body] = operation->GetValues();
    const bool needsValues = std::ranges::any_of(MembersOf(path), IsRequired) ||
                             std::ranges::any_of(MembersOf(query), IsRequired) ||
                             (body.type && body.type->required);
    EXPECT_EQ(UrlOf(*operation).has_value(), !needsValues) << NameOf(*operation);
  }
}

TEST_F(OperationsTest, SendAllTheirValues) {
  const std::set<std::string> oddities = {"Auth::ServerLogin", "Management::ManagementUploadAsset"};
  for (const auto& operation : all) {
    const auto [path, query, body] = operation->GetValues();
    SetAll(path);
    SetAll(query);
    operation->bodyText = "{}";
    const std::string url = UrlOf(*operation).value_or("none");
    EXPECT_EQ(url.find('{'), std::string::npos) << url;

    for (const auto& member : MembersOf(path)) {
      const bool hasSlot = operation->endpoint.path.find("{" + member.key + "}") != std::string::npos;
      EXPECT_EQ(hasSlot, !oddities.contains(NameOf(*operation))) << url;
    }
    std::vector<std::string> sent, expected;
    for (const auto& [name, value] : queryValues(split(url + "?", "?")[1])) sent.push_back(name);
    for (const auto& member : MembersOf(query)) expected.push_back(member.key);
    EXPECT_EQ(sent, expected) << url;
  }
}

}  // namespace
}  // namespace Aldoran::Vantor::API
