#pragma once
#include <memory>

namespace pimlo {

/// Films that players watch for a reward. This base has none.
class AdServiceImpl {
public:
    virtual ~AdServiceImpl() = default;
    virtual void StartPrecaching() {}  // so that the next one begins at once
};

struct AdService {
    inline static std::unique_ptr<AdServiceImpl> impl = std::make_unique<AdServiceImpl>();
};

}  // namespace pimlo
