/*
 * Stores one tap and one listener for each consumer name. `add` and `onTapped` both hand over the
 * tap through `deliver`, which uses `seenBy` to prevent repeats. A newer tap replaces one that a
 * consumer hasn't received yet.
 */
import type {NotificationData, Notifications} from './notifications.types';

/** Keeps the latest tapped notification until every consumer has received it, even if they subscribe later. */
export function createTapBuffer() {
  const listeners = new Map<string, (data: NotificationData) => void>();
  let latest: {data: NotificationData; seenBy: Set<string>} | undefined;

  const deliver = (consumer: string) => {
    const listener = listeners.get(consumer);
    if (!latest || !listener || latest.seenBy.has(consumer)) return;
    // Mark it before the call, or a listener that subscribes again while handling the tap would
    // receive it twice.
    latest.seenBy.add(consumer);
    listener(latest.data);
  };

  const onTapped: Notifications['onTapped'] = (consumer, listener) => {
    listeners.set(consumer, listener);
    deliver(consumer);
    return () => {
      // An old unsubscribe function must not remove the listener that has replaced its own.
      if (listeners.get(consumer) === listener) listeners.delete(consumer);
    };
  };

  return {
    onTapped,
    add: (data: NotificationData) => {
      latest = {data, seenBy: new Set()};
      for (const consumer of listeners.keys()) deliver(consumer);
    },
  };
}
