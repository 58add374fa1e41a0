#pragma once
#include <functional>

namespace pimlo {

/// Requests the storage permission needed for sharing pictures, after explaining what it is for. Does not ask if it is granted already.
struct PermissionServiceHelper {
    static void RequestPermissionForPhotoShare(std::function<void(bool isGranted)> onComplete);
};

}  // namespace pimlo
