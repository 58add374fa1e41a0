#pragma once
#include <functional>
#include <memory>
#include "net/TYPE_ERROR_MSG.h"

namespace engine {
class JsonValue;
}

namespace pimlo {

class DRequestParam;

/// The commands of the game server. Each calls back once. This base reaches no server.
class GSApiImpl {
public:
    using Success = std::function<void(const engine::JsonValue& reply)>;
    using Failure = std::function<void(TYPE_ERROR_MSG)>;

    virtual ~GSApiImpl() = default;
    virtual void StartAdventureMode(bool /*isTutorial*/, const DRequestParam&, Success, Failure onError) {
        onError(TYPE_ERROR_MSG::offline);
    }
};

struct GSApi {
    inline static std::unique_ptr<GSApiImpl> impl = std::make_unique<GSApiImpl>();
};

}  // namespace pimlo
