#pragma once
#include <functional>

namespace pimlo {

/// Asks for the right to keep pictures, and says first what for. A player who has it is not asked.
struct PermissionServiceHelper {
    static void RequestPermissionForPhotoShare(std::function<void(bool isGranted)> onComplete);
};

}  // namespace pimlo
