/*
 * Checks how a panel waits for the server: the small loading sign shows from the request until it
 * is answered, refused or dropped. PanelPost asks for its mails when it opens, fills its list from
 * the reply, and asks again after a tapped mail has been read. SlowServer takes the place of the
 * real server and keeps the callbacks of the latest request, so a test decides when and how it
 * ends. The fixture must put it in place before it creates the panel, because the panel asks while
 * it is being created.
 */
#include "GameDesk.h"
#include "engine/template/Describe.h"
#include "engine/template/Template.h"
#include "engine/ui/Label.h"
#include "net/records/news/DMail.h"
#include "ui/Ask.h"
#include "ui/lists/ScrollViewBase.h"

namespace pimlo {

using engine::JsonValue;

/// A mailbox, as the smallest panel that requests a list and shows it.
class ItemPost : public RowOf<DMail> {
    struct Description;
    void Show(DMail& mail) override { title->SetText(mail.mailId); }
    engine::Ref<engine::Label> title;
};

class PanelPost : public BasePanel {
    struct Description;

public:
    // Runs again on an open panel when a test wants a new request.
    void InitPanel() override {
        BasePanel::InitPanel();
        mails->OnClick(this, &PanelPost::OnClick_Mail);
        Look();
    }
    void Close() override { DestroyWithTween(); }

private:
    // A refusal closes the panel, as it has nothing to show without its list.
    void Look() { Ask(this, &GSApiImpl::GetMailList, &PanelPost::OnMails, &PanelPost::Close); }
    void OnMails(const JsonValue& reply) { mails->Show<ItemPost>(reply["items"]); }
    void OnClick_Mail(DMail& mail) { Ask(this, &GSApiImpl::ReadMail, DRequestParam("mail", mail.mailId), &PanelPost::OnRead); }
    // The reply itself is not used. The list is requested again, so the rows show what the server
    // has after the reading.
    void OnRead(const JsonValue&) { Look(); }

    engine::Ref<ScrollViewBase> mails;
};

DESCRIBE(ItemPost) { FIELDS(title); }
DESCRIBE(PanelPost) { FIELDS(mails); }

/// Answers only when a test tells it to.
struct SlowServer : GSApiImpl {
    // Logs the request and keeps its callbacks without calling them. The text of an empty
    // parameter set is cut off the front, which leaves the request's own part: "MAIL_READ&mail=1".
    // A newer request takes the place of the one before, so just the latest can be answered.
    void Send(const std::string& key, const DRequestParam* rp, const Success& yes, const Failure& no) override {
        asked += (asked.empty() ? "" : " ") + key + (rp ? rp->Text().substr(DRequestParam().Text().size()) : "");
        ok = yes, refused = no;
    }
    void Answer(int mails) {
        JsonValue items{JsonValue::List{}};
        for (int i = 0; i < mails; ++i) items.Add(JsonValue::Object{{"id", i}, {"type", "S"}, {"msg", "key"}, {"rem", 90'000}});
        // The callback is taken out before it is called, because an answer can send the next
        // request at once, and that one stores its own callback in `ok`.
        std::exchange(ok, {})(JsonValue::Object{{"items", items}});
        refused = {};
    }
    void Refuse() {
        std::exchange(refused, {})(TYPE_ERROR_MSG::server);
        ok = {};
    }
    // Drops the request without an answer. The loading sign must go away all the same, so the end
    // of the callbacks has to end the waiting.
    void Forget() { ok = {}, refused = {}; }
    std::string asked;
    Success ok;
    Failure refused;
};

/// Opens the mailbox, with a server that waits for the test.
struct AskTest : GameDesk {
    AskTest() {
        engine::Problems problems;
        // The dot in `title=.` means the object itself, which has the Label; `mails=Window` names
        // a child.
        engine::Template::AddText(R"(
folder Scene/PanelItems
ItemPost size=600,100
    + ItemPost title=.
    + Label
folder Test
Post
    + PanelPost mails=Window
    + UiPanel
    Window size=600,600
        + UiPanel clip=1
        + ScrollView
        + ScrollViewBase wrapContent=Rows scrollView=.
        Rows size=600,100 pin=top at=0,-50
            + WrapContent itemSize=100
)",
                                  problems);
        for (const std::string& line : problems.lines) ADD_FAILURE() << line;
        GSApi::impl = std::make_unique<SlowServer>();
        panel = dynamic_cast<PanelPost*>(PopupControl::CreatePopup(TYPE_POPUP::message, "Test/Post", false));
    }
    // Puts the usual server back for the tests that follow, as `impl` is shared by the whole
    // program.
    ~AskTest() override { GSApi::impl = std::make_unique<GSApiOvix>(); }
    static SlowServer& Server() { return static_cast<SlowServer&>(*GSApi::impl); }
    engine::Ref<PanelPost> panel;
};

TEST_F(AskTest, ThePlayerWaitsOnlyAsLongAsThereIsSomethingToWaitFor) {
    struct Case {
        const char* what;
        std::function<void(AskTest&)> happens;
        int rows;  // -1: the panel has gone
    };
    const std::vector<Case> cases{{"an answer", [](AskTest&) { Server().Answer(3); }, 3},
                                  {"a refusal", [](AskTest&) { Server().Refuse(); }, -1},
                                  {"silence", [](AskTest&) { Server().Forget(); }, 0},
                                  {"an answer for nobody",
                                   [](AskTest& t) {
                                       engine::world.DestroyNow(t.panel->Owner());
                                       Server().Answer(3);
                                   },
                                   -1}};
    // The cases run on from each other. The answer leaves the panel open, so the refusal needs a
    // new request on it; the refusal closes it, so the silence starts with a new panel, which the
    // last case then uses again.
    for (const Case& c : cases) {
        SCOPED_TRACE(c.what);
        // The reference is empty once the panel has been destroyed, which is also what gives -1
        // below.
        if (!panel) panel = dynamic_cast<PanelPost*>(PopupControl::CreatePopup(TYPE_POPUP::message, "Test/Post", false));
        Frames(5);
        // An empty `ok` means that no request is waiting, as after an earlier case.
        if (!Server().ok) panel->InitPanel();
        EXPECT_TRUE(PopupControl::IsMiniLoadingOpened());
        c.happens(*this);
        EXPECT_FALSE(PopupControl::IsMiniLoadingOpened());
        Frames(10);
        EXPECT_EQ(panel ? int(panel->Owner().GetAllBelow<ItemPost>().size()) : -1, c.rows);
    }
}

TEST_F(AskTest, ATapOnARowAsksForThatRecord) {
    Server().Answer(3);
    Frames(5);
    // Rows have the ids 0, 1 and 2, so the second one asks for mail 1.
    panel->Owner().GetAllBelow<ItemPost>()[1]->OnClick();
    // Answers the reading, not the list, so the number of mails does not matter here.
    Server().Answer(0);
    EXPECT_TRUE(PopupControl::IsMiniLoadingOpened()) << "it looks again";
    Server().Answer(2);
    EXPECT_EQ(Server().asked, "MAIL MAIL_READ&mail=1 MAIL");
    EXPECT_EQ(panel->Owner().GetAllBelow<ItemPost>().size(), 2u);
}

}  // namespace pimlo
