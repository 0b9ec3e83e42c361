#include "data/raw/QuestChainOffers.h"
#include "engine/Record.h"

RECORD(RawQuestChainOfferData, id)
