/*
 * Checks the desktop side of the phone functions, the rewarded video and the reader of web pages.
 * Tests redirect what the code looks at, such as PATH, HOME, the clock or the player of films, and
 * then compare what was written or reported. These settings belong to the whole process, so a test
 * that leaves one changed affects those after it. Videos report through callbacks while the world
 * runs its frames, and a web view hands over parts of a page.
 */
#include <gtest/gtest.h>
#include <sys/stat.h>
#include <unistd.h>
#include <cstdlib>
#include <optional>
#include "engine/files/Files.h"
#include "engine/phone/Phone.h"
#include "engine/phone/RewardedVideo.h"
#include "engine/phone/WebView.h"
#include "engine/platform/Clock.h"
#include "engine/scene/World.h"

namespace engine {

/// A script takes the place of the system's browser and writes each of its arguments on a line.
TEST(Phone, AnAddressIsOneArgument) {
    const std::string folder = Files::WritableFolder();
    // The script writes to heard.part and renames it when complete, so the waiting loop below
    // cannot read a half-written file.
    ASSERT_TRUE(WriteFile(folder + "/xdg-open", "#!/bin/sh\nfor one in \"$@\"; do echo \"$one\"; done >" + folder + "/heard.part\nmv " +
                                                    folder + "/heard.part " + folder + "/heard\n"));
    chmod((folder + "/xdg-open").c_str(), 0755);
    const std::string path = std::getenv("PATH");
    // The folder goes first so that this xdg-open is found before a real one. The old PATH stays
    // behind it because the script needs mv.
    setenv("PATH", (folder + ":" + path).c_str(), 1);
    // Spaces, quotes, semicolons and command substitutions would split the address or run touch if
    // a shell ever read it. One argument gives exactly one line in heard, and no file named bad.
    const std::string address = "https://example.org/a b'c\"d;touch " + folder + "/bad;$(touch " + folder + "/bad)&`x`";
    EXPECT_TRUE(Phone::OpenAddress(address));
    // Waits for the script, which runs in another process, for at most 500 * 10 ms = 5 s.
    for (int i = 0; i < 500 && !Files::Exists("heard"); i++) usleep(10'000);
    setenv("PATH", path.c_str(), 1);
    EXPECT_EQ(Files::Read("heard"), address + "\n");
    EXPECT_FALSE(Files::Exists("bad"));

    // Options, bare program names and local files are turned down, and the scheme is compared
    // without regard to case.
    for (const char* refused : {"", "--help", "file:///etc/passwd", "FILE:/x", "xterm"})
        EXPECT_FALSE(Phone::OpenAddress(refused)) << refused;
}

TEST(Phone, PicturesGoWhereTheDesktopKeepsThem) {
    // HOME is copied into a string here because setenv may invalidate what getenv returned.
    const std::string home = std::getenv("HOME") ? std::getenv("HOME") : "", folder = Files::WritableFolder();
    setenv("HOME", folder.c_str(), 1);
    // With XDG_CONFIG_HOME set, the settings would be looked for outside the .config folder made
    // below.
    unsetenv("XDG_CONFIG_HOME");
    unsetenv("XDG_PICTURES_DIR");
    Files::CreateFolder(".config");
    EXPECT_EQ(Phone::PicturesFolder(), folder + "/Pictures");
    // The cases are a path with $HOME to be replaced, an absolute path with a space, and a
    // commented line that must not count, which leaves the default folder.
    for (const auto& [line, expected] : {std::pair("XDG_PICTURES_DIR=\"$HOME/사진\"", folder + "/사진"),
                                         std::pair("XDG_PICTURES_DIR=\"/media/My pictures\"", std::string("/media/My pictures")),
                                         std::pair("#XDG_PICTURES_DIR=\"$HOME/Old\"", folder + "/Pictures")}) {
        Files::Write(".config/user-dirs.dirs", std::string("# comment\nXDG_MUSIC_DIR=\"$HOME/Music\"\n") + line + "\n");
        EXPECT_EQ(Phone::PicturesFolder(), expected);
    }
    setenv("HOME", home.c_str(), 1);
}

TEST(Phone, AnswersBeforeAnyStart) {
    EXPECT_FALSE(Phone::CurrentRegion().language.empty() || Phone::TimeZone().empty() || Phone::Model().empty());
    Phone::SetClipboard("copied");
    EXPECT_EQ(Phone::Clipboard(), "copied");
    // No object of this name was made here; the request only has to return without harm.
    Phone::RequestPermission("nobody", "OnAnswer");
    Phone::Notify({.id = 1, .delay = 5000, .message = "a"});
    Phone::Notify({.id = 1, .delay = 6000, .message = "b"});
    // Both notifications have the id 1, and the list holds one entry for them.
    EXPECT_EQ(Phone::Notifications().size(), 1u);
    Phone::ClearNotifications();
    EXPECT_TRUE(Phone::Notifications().empty());
}

TEST(Phone, NotifiesInTimeAlsoIfTheClockIsSetBack) {
    Phone::Notify({.id = 1, .delay = 5000, .message = "a"});
    const std::int64_t now = Clock::Utc();
    Clock::Script(now - 24 * 60 * 60, 0);
    // The delay of 5000 is in milliseconds: after one frame of 3 s the notification still waits,
    // after 6 s it is gone, although the clock was set back by 86400.
    for (const std::size_t left : {1, 0}) {
        world.Frame(3);
        Phone::TellNotifications();
        EXPECT_EQ(Phone::Notifications().size(), left);
    }
    Clock::Script(now, 0);
}

TEST(RewardedVideo, LoadsShowsAndRewards) {
    std::string heard;
    std::unique_ptr<RewardedVideo> video;
    video = std::make_unique<RewardedVideo>([&](RewardedVideo::Event event) {
        // The number of the event picks its letter, so heard spells the order of events.
        heard += "LfOFRC"[int(event)];
        if (event == RewardedVideo::Event::FailedToShow) video->Load();
        if (event == RewardedVideo::Event::Loaded) video->Show();
        // The handler destroys the video from inside the video's own callback, which must be able
        // to bear that.
        if (event == RewardedVideo::Event::Closed) video.reset();
    });
    // Showing before loading fails, but the failure is reported in a later frame and not inside
    // the call. The handler then loads, shows and drops the video, which gives FLORC.
    video->Show();
    EXPECT_EQ(heard, "");
    for (int frame = 0; frame < 300; frame++) world.Frame(1.0f / 60);
    EXPECT_EQ(heard, "FLORC");
    EXPECT_EQ(video, nullptr);
}

TEST(RewardedVideo, AFilmRewardsOnlyTheVideoThatShowedIt) {
    // Static, so that the lambda below can reach it without a capture.
    static RewardedVideo::OnWatched end;
    RewardedVideo::Play = [](RewardedVideo::OnWatched onEnd) { end = std::move(onEnd); };
    std::string heard;
    const auto hear = [&](RewardedVideo::Event event) { heard += "LfOFRC"[int(event)]; };
    std::optional<RewardedVideo> video(hear);
    video->Load();
    for (int frame = 0; frame < 60; frame++) world.Frame(1.0f / 60);
    video->Show();
    // Destroys the first video and builds another in the same storage, so a late answer cannot be
    // matched to its video by address alone.
    video.emplace(hear);  // at the same address
    end(true);
    for (int frame = 0; frame < 3; frame++) world.Frame(1.0f / 60);
    EXPECT_EQ(heard, "L");
    RewardedVideo::Play = nullptr;
}

TEST(WebView, ReadsWhatAPageSays) {
    using enum WebPart::Kind;
    // The query of the page's address ends in a slash. The folder for relative links must come
    // from the path alone, so more.php becomes /zqv/more.php.
    const std::vector<WebPart> parts = ReadWebPage(
        "<html><head><title>x</title></head><style>a{}</style><h1>News</h1>\n <p>1 &lt; 2 &amp;&nbsp;so  on<br>end</p>"
        "<ul><li>one<li>two</ul><img alt=Car src='/car.png'>See <a href=\"more.php?a=1&amp;b=2\">more</a> <a href=game:CLOSE>x</a><",
        "http://host:1/zqv/list.php?x=/");
    const std::vector<WebPart> expected{{Heading, "News"},
                                        {Text, "1 < 2 & so on\nend"},
                                        {Item, "one"},
                                        {Item, "two"},
                                        {Picture, "Car", "http://host:1/car.png"},
                                        {Text, "See"},
                                        {Link, "more", "http://host:1/zqv/more.php?a=1&b=2"},
                                        {Link, "x", "game:CLOSE"}};
    EXPECT_EQ(parts, expected);
    // A script that is never closed swallows the rest of the page, so only the text before it
    // remains.
    EXPECT_EQ(ReadWebPage("a<script>b", "").size(), 1u);

    // 1048576 bytes of this four-byte piece make 262144 paragraphs, and the reader must stop far
    // below that.
    std::string endless;  // a page of the largest size that may be downloaded would have four million rows
    while (endless.size() < 1 << 20) endless += "<p>a";
    EXPECT_LT(ReadWebPage(endless, "").size(), 10'000u);
}

TEST(WebView, ShowsTheGamesOwnPagesAndNoOthers) {
    std::string heard;
    WebView view([&](std::string_view message) { heard = message; });
    Files::Write("my page.html", "<b>Hello</b> <a href=http://127.0.0.1:1/more.html>more</a>");
    view.Load("file://" + Files::WritableFolder() + "/my%20page.html");
    EXPECT_TRUE(view.HasCome());
    // HasCome tells of each arrival once; asking again gives false until another page comes.
    EXPECT_FALSE(view.HasCome());
    EXPECT_EQ(view.Parts().at(0).text, "Hello");
    view.Load("file:///etc/passwd");
    // A refused page still arrives, as an empty one, and takes a step in the history, so GoBack
    // returns to the first page.
    EXPECT_TRUE(view.HasCome() && view.Parts().empty());
    EXPECT_TRUE(view.CanGoBack());
    view.GoBack();
    EXPECT_EQ(view.Parts().at(0).text, "Hello");
    EXPECT_FALSE(view.CanGoBack());
    view.Follow("file:///etc/passwd");  // pages can't link to local files
    EXPECT_FALSE(view.CanGoBack());
    view.Follow("game:CLOSE_WEBVIEW");
    EXPECT_EQ(heard, "CLOSE_WEBVIEW");
    // Part 0 is the text Hello and part 1 the link. The address changes at once, while the page
    // itself has not come yet.
    view.Follow(view.Parts().at(1).address);
    EXPECT_EQ(view.Address(), "http://127.0.0.1:1/more.html");
    EXPECT_FALSE(view.HasCome());
}

}  // namespace engine
