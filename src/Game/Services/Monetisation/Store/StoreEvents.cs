namespace Embermoor.Services.Monetisation.Store;

public readonly record struct DuplicateTransactionEvent(string ProductId) : IEvent;
