#pragma once
#include <functional>
#include <memory>

namespace pimlo {

/// Permissions that the operating system grants. This base class grants everything.
class PermissionServiceImpl {
public:
    enum class PermissionType { Storage };
    using Answer = std::function<void(bool isGranted)>;

    virtual ~PermissionServiceImpl() = default;
    virtual void Init() {}
    virtual bool HavePermission(PermissionType) { return true; }
    /// True if the player should be told why the permission is needed before being asked again.
    virtual bool ShouldShowPermissionRationale(PermissionType) { return true; }
    virtual void RequestPermission(PermissionType, Answer onComplete) { onComplete(true); }
};

struct PermissionService {
    using PermissionType = PermissionServiceImpl::PermissionType;
    inline static std::unique_ptr<PermissionServiceImpl> impl = std::make_unique<PermissionServiceImpl>();
};

}  // namespace pimlo
