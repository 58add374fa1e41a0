#pragma once
#include <map>
#include <string_view>
#include "net/records/goods/DPrice.h"

namespace pimlo::server {

/// What things cost outside the shops. The client learns it when it signs in.
inline const std::map<std::string_view, DPrice> prices{
    {"cube", {TYPE_MONEY::coin, 60}},      {"key1", {TYPE_MONEY::cube, 5}},        {"key2", {TYPE_MONEY::cube, 5}},
    {"key3", {TYPE_MONEY::cube, 5}},       {"booster1", {TYPE_MONEY::coin, 150}},  {"booster2", {TYPE_MONEY::coin, 300}},
    {"booster3", {TYPE_MONEY::coin, 300}}, {"retryRevive", {TYPE_MONEY::cube, 3}}, {"retryCrazy", {TYPE_MONEY::cube, 3}},
};

}  // namespace pimlo::server
