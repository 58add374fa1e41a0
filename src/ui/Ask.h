#pragma once
#include <memory>
#include <type_traits>
#include <utility>
#include "engine/base/Object.h"
#include "net/DRequestParam.h"
#include "net/GSApi.h"

namespace pimlo {

/// The player waits for the server, behind the small loading popup. That goes with the last such wait, even if no answer ever comes.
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

/// What somebody does with an answer, or with a refusal. Forgotten once they have gone.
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

/// A panel, or a part of one, asks the server. Touches wait for the answer; of a refusal the player has been told already.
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
