/*
 * Serves files of a temporary folder under paths that contain a version, and checks which paths
 * get an answer. A version depends on the content, so the tests take it from the Documents object
 * before they build a path, and build a second object after a change to see another version.
 */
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
  const Documents documents(folder.path, "1.4.2", folder.path);
  const std::string version = documents.versions().back();
  EXPECT_TRUE(version.starts_with("1.4.2.1-"));

  const auto get = [&](const std::string& path) { return documents.answer({.method = "GET", .path = path}); };
  EXPECT_EQ(get("/" + version + "/catalog").body, "[1]");
  // In turn: a file that isn't JSON, a version that was never made, a version without a document,
  // and an empty path.
  for (const std::string& path :
       std::vector<std::string>{"/" + version + "/secret", "/1.4.2.1-1/catalog", "/" + version, ""})
    EXPECT_EQ(get(path).status, 404) << path;

  Files::write(folder / "catalog.json", "[2]");
  EXPECT_NE(Documents(folder.path, "1.4.2", folder.path).versions().back(), version);
}

TEST(Documents, TheCompleteTextsAreLocalizationFiles) {
  const TemporaryFolder folder;
  Files::write(folder / "de-DE(Initial).txt", "few");
  Files::write(folder / "de-DE(Complete).txt", "all");
  const Documents documents(folder.path, "1.4.2", folder.path);
  const std::string& version = documents.localizationVersion();

  const auto get = [&](const std::string& file) {
    return documents.answer({.method = "GET", .path = "/Local/Localization/7/" + file});
  };
  EXPECT_EQ(get(version + "/de-DE(Complete).txt").body, "all");
  // The initial texts exist but aren't served, the French ones don't exist, and the added 0 shows
  // that a version must match as a whole, not just at its beginning.
  for (const std::string& file :
       {version + "/de-DE(Initial).txt", version + "/fr-FR(Complete).txt", version + "0/de-DE(Complete).txt"})
    EXPECT_EQ(get(file).status, 404) << file;

  Files::write(folder / "de-DE(Complete).txt", "more");
  EXPECT_NE(Documents(folder.path, "1.4.2", folder.path).localizationVersion(), version);
}

}  // namespace
}  // namespace backend
