#pragma once
#include <memory>
#include <type_traits>
#include <utility>
#include "engine/base/Object.h"
#include "net/DRequestParam.h"
#include "net/GSApi.h"

namespace pimlo {

/// Shows the small loading popup while the player waits for the server. The popup closes when the last Waiting ends, at the latest when the
/// callbacks that hold it are destroyed, so a reply that never comes cannot leave it open.
class Waiting {
public:
    Waiting();
    ~Waiting() { End(); }
    Waiting(const Waiting&) = delete;
    void End();

private:
    static inline int count = 0;
    bool hasEnded = false;
};

template <class P>
using OnReply = void (std::type_identity_t<P>::*)(const engine::JsonValue&);
template <class P>
using OnRefused = void (std::type_identity_t<P>::*)();

/// Success and failure callbacks that call members of `asker`, and do nothing if it has been destroyed by then.
template <class P>
std::pair<GSApiImpl::Success, GSApiImpl::Failure> AnswersTo(P* asker, OnReply<P> onReply, OnRefused<P> onRefused) {
    const auto waiting = std::make_shared<Waiting>();
    const engine::Ref<P> self(asker);
    return {[=](const engine::JsonValue& reply) {
                waiting->End();
                if (self && onReply) (self.Get()->*onReply)(reply);
            },
            [=](TYPE_ERROR_MSG) {
                waiting->End();
                if (self && onRefused) (self.Get()->*onRefused)();
            }};
}

/// Sends a request on behalf of a panel or one of its components. Touches are blocked until the reply. Errors are shown to the player
/// before `onRefused` is called.
///
///     Ask(this, &GSApiImpl::GetMailList, &PanelMessage::OnMails, &PanelMessage::Close);
///     Ask(this, &GSApiImpl::ReadMail, DRequestParam("mail", mail.mailId), &PanelMessage::OnRead);
template <class P>
void Ask(P* asker, void (GSApiImpl::*command)(GSApiImpl::Success, GSApiImpl::Failure), OnReply<P> onReply,
         OnRefused<P> onRefused = nullptr) {
    auto [ok, no] = AnswersTo(asker, onReply, onRefused);
    (GSApi::impl.get()->*command)(std::move(ok), std::move(no));
}
template <class P>
void Ask(P* asker, void (GSApiImpl::*command)(GSApiImpl::Param, GSApiImpl::Success, GSApiImpl::Failure), const DRequestParam& rp,
         OnReply<P> onReply, OnRefused<P> onRefused = nullptr) {
    auto [ok, no] = AnswersTo(asker, onReply, onRefused);
    (GSApi::impl.get()->*command)(rp, std::move(ok), std::move(no));
}

}  // namespace pimlo
