import {useEffect} from 'react';

type Handlers = Record<string, (...args: never[]) => void>;

/** Typed events. `Events` maps each event's name to the type of its handler. Events without a listener are lost. */
export function createEvents<Events extends Handlers>() {
  const events: {[Name in keyof Events]?: Events[Name][]} = {};
  return {
    events,
    emit<Name extends keyof Events>(name: Name, ...args: Parameters<Events[Name]>) {
      for (const handler of events[name] ?? []) handler(...args);
    },
    on<Name extends keyof Events>(name: Name, handler: Events[Name]) {
      // Copied, so that a running `emit` isn't affected.
      const registered: Events[Name][] = events[name] ?? [];
      events[name] = [...registered, handler];
      return () => {
        events[name] = events[name]?.filter(other => other !== handler);
      };
    },
  };
}

/** Always calls the handlers of the first render. */
export function useEvents<Events extends Handlers>(
  emitter: ReturnType<typeof createEvents<Events>>,
  handlers: {[Name in keyof Events]?: Events[Name]},
) {
  useEffect(() => {
    const names = Object.keys(handlers) as (keyof Events)[];
    const unsubscribes = names.map(name => emitter.on(name, handlers[name] as Events[typeof name]));
    return () => unsubscribes.forEach(unsubscribe => unsubscribe());
    // oxlint-disable-next-line react/exhaustive-deps -- subscribe once, on mount
  }, []);
}
