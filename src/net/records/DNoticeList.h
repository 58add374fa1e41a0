#pragma once
#include <string>
#include <vector>

namespace pimlo {

enum class TYPE_NOTICE { notice = 1, events = 2 };

struct DNotice {
    std::string id;  // MD5 of both addresses: what the "seen" marks remember
    TYPE_NOTICE type{};
    bool hasLink = false;
    std::string linkUrl;
    bool hasImg = false;
    std::string imgUrl;
    std::string downloadPath;
    bool isDownloaded = false;
};

struct DNoticeList {
    std::vector<DNotice> infos;
};

}  // namespace pimlo
