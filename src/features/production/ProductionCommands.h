#pragma once
#include "net/Command.h"

class ObjectModel;

// Starts something at an object, which waits for the reply.
class ProductionCommand : public BaseCommand {
public:
    ProductionCommand(std::string name, ObjectModel* target);
    ~ProductionCommand() override;

protected:
    void GetParams() override;
    const Ref<ObjectModel> target;
};

class CropPlantCommand : public ProductionCommand {
public:
    CropPlantCommand(ObjectModel* plot, int cropWareId);

protected:
    void GetParams() override;
    const int cropWareId;
};

class FertilizeCommand : public ProductionCommand {
public:
    FertilizeCommand(int fertilizerResourceId, ObjectModel* target);

protected:
    void GetParams() override;
    const int fertilizerResourceId;
};

class GeneratorStartCycleCommand : public ProductionCommand {
public:
    explicit GeneratorStartCycleCommand(ObjectModel* generator);

protected:
    void ProcessErrorResponse() override;
};

class GeneratorSkipCommand : public BaseCommand {
public:
    explicit GeneratorSkipCommand(ObjectModel* generator);

protected:
    void GetParams() override;
    const int userObjectId, libraryObjectId;
};

class CropSkipCommand : public BaseCommand {
public:
    CropSkipCommand(int userObjectId, int cropLibraryId);

protected:
    void GetParams() override;
    const int userObjectId, cropLibraryId;
};
