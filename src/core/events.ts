import {useEffect} from 'react';

type Handlers = Record<string, (...args: never[]) => void>;

/**
 * Lets code outside components reach the one component that acts on it. `Events` maps each event's name to its handler.
 * An event that nobody listens to is lost.
 */
export function createEvents<Events extends Handlers>() {
  const events: {[Name in keyof Events]?: Events[Name][]} = {};
  return {
    events,
    emit<Name extends keyof Events>(name: Name, ...args: Parameters<Events[Name]>) {
      for (const handler of events[name] ?? []) handler(...args);
    },
    on<Name extends keyof Events>(name: Name, handler: Events[Name]) {
      // A new list each time: an emit that is under way keeps the one that it began with.
      const registered: Events[Name][] = events[name] ?? [];
      events[name] = [...registered, handler];
      return () => {
        events[name] = events[name]?.filter(other => other !== handler);
      };
    },
  };
}

/** Listens while the component is mounted, with the handlers of its first render. */
export function useEvents<Events extends Handlers>(
  emitter: ReturnType<typeof createEvents<Events>>,
  handlers: {[Name in keyof Events]?: Events[Name]},
) {
  useEffect(() => {
    const names = Object.keys(handlers) as (keyof Events)[];
    const unsubscribes = names.map(name => emitter.on(name, handlers[name] as Events[typeof name]));
    return () => unsubscribes.forEach(unsubscribe => unsubscribe());
    // oxlint-disable-next-line react/exhaustive-deps -- one subscription for the component's life
  }, []);
}
