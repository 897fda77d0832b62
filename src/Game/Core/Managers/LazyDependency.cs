using Microsoft.Extensions.DependencyInjection;

namespace Embermoor.Core.Managers;

/// <summary>Lets two managers know each other: the other one is looked up when it is first needed. Null if there is none.</summary>
public sealed class LazyDependency<T>(IServiceProvider services) : Lazy<T?>(services.GetService<T>) where T : class;
