#include "backend/Documents.h"

#include "engine/device/Files.h"
#include "engine/http/ServerRequest.h"
#include "support/TemporaryFolder.h"

namespace backend {
namespace {

TEST(Documents, AreThoseOfAFolder) {
  const TemporaryFolder folder;
  Files::write(folder / "secret.txt", "no document");
  Files::write(folder / "catalog.json", "[1]");
  const Documents documents(folder.path, "1.4.2");
  const std::string version = documents.versions().back();
  EXPECT_TRUE(version.starts_with("1.4.2.1-"));

  const auto get = [&](const std::string& path) { return documents.answer({.method = "GET", .path = path}); };
  EXPECT_EQ(get("/" + version + "/catalog").body, "[1]");
  for (const std::string& path :
       std::vector<std::string>{"/" + version + "/secret", "/1.4.2.1-1/catalog", "/" + version, ""})
    EXPECT_EQ(get(path).status, 404) << path;

  Files::write(folder / "catalog.json", "[2]");
  EXPECT_NE(Documents(folder.path, "1.4.2").versions().back(), version);
}

}  // namespace
}  // namespace backend
