#include "server/Game.h"

const Dictionary<std::string, Command>& Commands() {
    static const auto all = [] {
        Dictionary<std::string, Command> commands;
        const std::vector<Command> tables[] = {
            AreaCommands(),
            BoosterCommands(),
            CharacterCommands(),
            CustomizationCommands(),
            DecorationCommands(),
            DailyTaskCommands(),
            DeveloperCommands(),
            EpisodeCommands(),
            EventCommands(),
            MarketCommands(),
            MarketSaleCommands(),
            OrderCommands(),
            OrderSetCommands(),
            PetCommands(),
            PlacingCommands(),
            PlayerCommands(),
            ProductionCommands(),
            QuestCommands(),
            QuestObjectCommands(),
            QueueFactoryCommands(),
            RewardCommands(),
            SeasonCommands(),
            ShopCommands(),
            SocialCommands(),
            UpgradeCommands(),
            WishCommands(),
            VisitCommands(),
        };
        for (auto& table : tables)
            for (auto& command : table) commands[command.name] = command;
        return commands;
    }();
    return all;
}
