using Embermoor.Core.Startup;
using Microsoft.Extensions.DependencyInjection;

namespace Game.Tests.Core.Startup;

public class InjectionTests
{
    [Fact]
    public void A_component_gets_its_services_from_the_first_container_that_has_them()
    {
        var (first, second) = (new EventManager(), new EventManager());
        var provider = new ChainServiceProvider(Services(first), Services(second, "text"));
        var component = new Component();

        SceneInjector.InjectComponent(provider, component);
        SceneInjector.InjectComponent(provider, new object());

        Assert.Same(first, component.Events);
        Assert.Equal("text", component.Text);
        Assert.Null(component.Missing);
    }

    private static ServiceProvider Services(params object[] services)
    {
        var collection = new ServiceCollection();
        foreach (var service in services)
            collection.AddSingleton(service.GetType(), service);

        return collection.BuildServiceProvider();
    }

    private sealed class Component : IInjectableComponent
    {
        public EventManager? Events { get; private set; }
        public string? Text { get; private set; }
        public TimeManager? Missing { get; private set; }

        [Inject]
        private void Construct(EventManager events, string text, TimeManager missing) => (Events, Text, Missing) = (events, text, missing);
    }
}
