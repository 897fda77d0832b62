using Embermoor.Core.Balance;
using Embermoor.Core.Startup;
using Embermoor.Meta.Consumables;
using Embermoor.Meta.Economy;
using Embermoor.Meta.Economy.Rewards;
using Embermoor.Meta.Inventory;

namespace Embermoor.Meta.Alchemy;

/// <summary>
/// Manages the player's recipes, materials and stations (cauldrons). A craft goes by the wall clock, so it also runs while the game is
/// closed.
/// </summary>
public sealed partial class AlchemyStateManager(
    IStateProvider state, ILog log, EventManager eventManager, CommonData definitions, CurrencyManager currencies,
    LazyDependency<InventoryManager> inventory, LazyDependency<ConsumablesStateManager> consumables, TimeTool time)
    : StateManager<AlchemyManagerState>(state, log, eventManager), ITickable, IWaiting
{
    private readonly List<AlchemyMaterialsInfo> _materials = [];
    private readonly List<AlchemyRecipeInfo> _collected = [];
    private readonly List<AlchemyRecipeInfo> _notCollected = [];

    public EntityLookup<AlchemyRecipesData> AlchemyRecipesData => definitions.AlchemyRecipesData;
    public IReadOnlyList<AlchemyMaterialsInfo> MaterialsInfo => _materials;

    /// <summary>The recipes that the player has. A recipe that becomes craftable moves ahead of those that aren't.</summary>
    public IReadOnlyList<AlchemyRecipeInfo> CollectedRecipesInfo => _collected;

    public IReadOnlyList<AlchemyRecipeInfo> NotCollectedRecipesInfo => _notCollected;

    public int GetQuantity(string materialId) => FindMaterial(materialId)?.State.Quantity ?? 0;

    public void AddMaterial(string id, int count)
    {
        GetOrAddMaterialState(id).Quantity += count;
        foreach (var recipe in GetAllRecipesWithMaterial(id))
        {
            UpdateStatusForRecipe(recipe.Data.ID, out var hasChanged);
            if (!hasChanged)
                continue;

            _collected.Remove(recipe);
            InsertByStatus(_collected, recipe, each => each.State.Status);
        }

        Save();
    }

    public void RemoveMaterial(string id, int count)
    {
        if (_state.MaterialsStates.ContainsKey(id))
            AddMaterial(id, -count);
    }

    public void RemoveMaterials(IReadOnlyDictionary<string, int> requirements)
    {
        foreach (var (id, count) in requirements)
            RemoveMaterial(id, count);
    }

    public bool IsCollected(string recipeId) => FindCollected(recipeId) != null;

    public List<AlchemyRecipeInfo> GetAllRecipesWithMaterial(string id) =>
        _collected.FindAll(each => each.Data.Requirements.ContainsKey(id));

    /// <summary>The materials of a recipe, in the order of its requirements. Null if the player doesn't have the recipe.</summary>
    public List<AlchemyMaterialsInfo>? GetAlchemyMaterialsInfoForRecipe(string id) =>
        FindCollected(id)?.Data.Requirements.Keys.Select(FindMaterial).OfType<AlchemyMaterialsInfo>().ToList();

    public bool CheckRecipeRequirementsFulfillment(AlchemyRecipeInfo recipe) =>
        recipe.Data.Requirements.All(need => FindMaterial(need.Key)?.State.Quantity >= need.Value);

    public void UpdateStatusForRecipe(string id, out bool hasChanged)
    {
        var recipe = FindCollected(id);
        hasChanged = recipe != null && recipe.State.Status != Evaluate(recipe);
        if (!hasChanged)
            return;

        recipe!.State.Status = Evaluate(recipe);
        Save();
    }

    /// <summary>Adds a recipe to those that the player has. Does nothing if he has it already.</summary>
    public void CollectRecipe(string id, RewardAcquiringSource source)
    {
        if (_notCollected.Find(each => each.Data.ID == id) is not { } recipe)
            return;

        _notCollected.Remove(recipe);
        _state.NotCollectedRecipesStates.Remove(recipe.State);
        recipe.State.Status = Evaluate(recipe);
        InsertByStatus(_state.CollectedRecipesStates, recipe.State, each => each.Status);
        InsertByStatus(_collected, recipe, each => each.State.Status);
        Save();
        PushEvent(new AlchemyRecipeReceivedEvent(id, source));
    }

    public bool TryToBuyRecipe(string id)
    {
        if (_notCollected.Find(each => each.Data.ID == id) is not { } recipe
            || !currencies.TryToSpendCurrency(CurrencyType.Hard, recipe.Data.Price, CurrencySpendSource.AlchemyRecipePurchase, id))
        {
            return false;
        }

        StateProvider.SaveTogether(() => CollectRecipe(id, RewardAcquiringSource.Hard));
        PushEvent(new AlchemyRecipeBoughtForHardCurrencyEvent(id));
        return true;
    }

    protected override void CreateNewState()
    {
        _state = new AlchemyManagerState();
        Save();
    }

    /// <summary>Adds materials and recipes that are new in the definitions. Those that were removed stay in the save, unused.</summary>
    protected override void OnStateLoaded()
    {
        foreach (var material in definitions.AlchemyMaterialsData)
            _materials.Add(new AlchemyMaterialsInfo(material, GetOrAddMaterialState(material.ID)));

        var saved = _state.CollectedRecipesStates.Concat(_state.NotCollectedRecipesStates).Select(recipe => recipe.ID);
        foreach (var id in AlchemyRecipesData.Select(recipe => recipe.ID).Except(saved).ToList())
            _state.NotCollectedRecipesStates.Add(new AlchemyRecipeState { ID = id });

        _collected.AddRange(PairWithData(_state.CollectedRecipesStates));
        _notCollected.AddRange(PairWithData(_state.NotCollectedRecipesStates));
        foreach (var recipe in _collected)
            recipe.State.Status = Evaluate(recipe);

        LoadStations();
    }

    /// <summary>Inserts a recipe after the last one with the same status. Craftable recipes come first.</summary>
    private static void InsertByStatus<T>(List<T> list, T recipe, Func<T, AlchemyRecipeStatus> statusOf)
    {
        var status = statusOf(recipe);
        var last = list.FindLastIndex(each => statusOf(each) == status);
        list.Insert(last < 0 && status == AlchemyRecipeStatus.NotAvailableToCraft ? list.Count : last + 1, recipe);
    }

    private IEnumerable<AlchemyRecipeInfo> PairWithData(List<AlchemyRecipeState> recipes) => recipes
        .Where(recipe => AlchemyRecipesData.Contains(recipe.ID))
        .Select(recipe => new AlchemyRecipeInfo(AlchemyRecipesData[recipe.ID], recipe));

    private MaterialState GetOrAddMaterialState(string id) =>
        _state.MaterialsStates.TryGetValue(id, out var stack) ? stack : _state.MaterialsStates[id] = new MaterialState { ID = id };

    private AlchemyMaterialsInfo? FindMaterial(string id) => _materials.Find(each => each.Data.ID == id);
    private AlchemyRecipeInfo? FindCollected(string id) => _collected.Find(each => each.Data.ID == id);

    private AlchemyRecipeStatus Evaluate(AlchemyRecipeInfo recipe) =>
        CheckRecipeRequirementsFulfillment(recipe) ? AlchemyRecipeStatus.AvailableToCraft : AlchemyRecipeStatus.NotAvailableToCraft;
}
