#pragma once

struct RawPurchaseChainData {
    int id = 0;
};
