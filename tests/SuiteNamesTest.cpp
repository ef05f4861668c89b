#include <filesystem>
#include <gtest/gtest.h>
#include <string>

// So ./test -R finds the tests of a file by its name.
TEST(SuiteNamesTest, AreThoseOfTheirFiles) {
  const testing::UnitTest& all = *testing::UnitTest::GetInstance();
  for (int i = 0; i < all.total_test_suite_count(); ++i) {
    const testing::TestSuite& suite = *all.GetTestSuite(i);
    const std::string file = std::filesystem::path(suite.GetTestInfo(0)->file()).stem();
    EXPECT_NE(std::string(suite.name()).find(file), std::string::npos) << suite.name() << " in " << file;
  }
}
