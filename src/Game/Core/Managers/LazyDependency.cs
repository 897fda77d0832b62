using Microsoft.Extensions.DependencyInjection;

namespace Embermoor.Core.Managers;

/// <summary>
/// Lets two managers use each other: the constructor of one takes this in place of the other, which is looked up when it is first needed.
/// Null if there is no such manager.
/// </summary>
public sealed class LazyDependency<T>(IServiceProvider services) : Lazy<T?>(services.GetService<T>) where T : class;
