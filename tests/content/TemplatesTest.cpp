#include <gmock/gmock.h>
#include "engine/template/Template.h"

/// The build can't check whether the classes, fields, operations and parts named by the content exist.
TEST(Content, TemplatesNameOnlyWhatExists) {
    engine::Problems problems;
    engine::Template::CheckAll(problems);
    EXPECT_THAT(problems.lines, testing::IsEmpty());
}
