#include "framework/Localization/TextAssetCultureDataLoader.h"

#include "framework/Localization/LocalizationTest.h"

namespace Aldoran::Localization {
namespace {

using TextAssetCultureDataLoaderTest = LocalizationTest;

TEST_F(TextAssetCultureDataLoaderTest, ReadsEntries) {
  // An entry runs from "!#" to "#!", and what stands outside is ignored. It splits at its first
  // "=", so "sum=1+1=2" gives "1+1=2", and both halves are trimmed. Entries without a key, a "="
  // or a character after it are dropped, yet a single space gives an empty text. The later of two
  // equal keys wins, and a missing end mark lets the text run to the end.
  write("en.txt",
        "title=no entry #! a comment !# title = My  title\t#!!#sum=1+1=2#!\n"
        "!#lines=one\ntwo#!!#=no key#!!#no text=#!!#nothing#!!#blank= #!"
        "!#twice=1#!!#twice=2#!!#open=to the end");
  const auto settings = MakeProvider()->GetSettings()->GetCultureSettings();
  const auto loader = std::make_shared<TextAssetCultureDataLoader>();
  const auto texts = loader->DeserializeCultureData(settings, Culture("en-US"), TextSet::Complete);
  frames(2);
  EXPECT_EQ(texts.result(), (Map<Text>{{"title", "My  title"},
                                       {"sum", "1+1=2"},
                                       {"lines", "one\ntwo"},
                                       {"blank", ""},
                                       {"twice", "2"},
                                       {"open", "to the end"}}));
}

}  // namespace
}  // namespace Aldoran::Localization
