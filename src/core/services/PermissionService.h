#pragma once
#include <functional>
#include <memory>

namespace pimlo {

/// What the system lets the game do. This base grants everything.
class PermissionServiceImpl {
public:
    enum class PermissionType { Storage };
    using Answer = std::function<void(bool isGranted)>;

    virtual ~PermissionServiceImpl() = default;
    virtual void Init() {}
    virtual bool HavePermission(PermissionType) { return true; }
    /// The system has asked before, and wants the player to hear why.
    virtual bool ShouldShowPermissionRationale(PermissionType) { return true; }
    virtual void RequestPermission(PermissionType, Answer onComplete) { onComplete(true); }
};

struct PermissionService {
    using PermissionType = PermissionServiceImpl::PermissionType;
    inline static std::unique_ptr<PermissionServiceImpl> impl = std::make_unique<PermissionServiceImpl>();
};

}  // namespace pimlo
