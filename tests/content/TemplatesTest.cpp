#include <gmock/gmock.h>
#include "engine/template/Template.h"

/// What the build cannot know: whether every class, field, operation and part that the content names exists.
TEST(Content, TemplatesNameOnlyWhatExists) {
    engine::Problems problems;
    engine::Template::CheckAll(problems);
    EXPECT_THAT(problems.lines, testing::IsEmpty());
}
