#pragma once
#include <map>
#include <memory>
#include <string>

namespace pimlo {

/// Records a video of the player's run. This base class cannot record.
class RecordServiceImpl {
public:
    using Meta = std::map<std::string, std::string>;
    virtual ~RecordServiceImpl() = default;
    virtual bool CanRecord() { return false; }
    virtual bool IsRecordStarted() { return false; }
    virtual bool HasRecord() { return false; }
    virtual void Init() {}
    virtual void Start() {}
    virtual void Stop(const Meta& /*meta*/) {}
    virtual void Pause() {}
    virtual void Resume() {}
};

struct RecordService {
    inline static std::unique_ptr<RecordServiceImpl> impl = std::make_unique<RecordServiceImpl>();
};

}  // namespace pimlo
