import type {Attempt, Sending} from '@/shared/form';

import type {FormAnswers} from './form.types';

const createDelivery = (sending: Sending<FormAnswers> | undefined) => {
  let latest = Promise.resolve();
  return {
    /** By content: changed answers are another request. */
    attempts: new Map<string, Attempt>(),
    readSending: () => sending,
    writeSending: (next: Sending<FormAnswers>) => {
      sending = next;
    },
    /** Waits for the previous request, so that `send` can check what has arrived. */
    enqueue: (send: () => Promise<void>) => {
      latest = latest.catch(() => undefined).then(send);
      return latest;
    },
  };
};

export type FormDelivery = ReturnType<typeof createDelivery>;

const deliveries = new Map<string, FormDelivery>();

/**
 * The requests of one form, by its key. A form that is left during a request and opened again shares them. `unfinished` is what the
 * phone has kept of the form; without it, the form is a new one.
 */
export function openDelivery(key: string, unfinished: {sending?: Sending<FormAnswers>} | undefined) {
  const earlier = unfinished && deliveries.get(key);
  const delivery = earlier ?? createDelivery(unfinished?.sending);
  deliveries.set(key, delivery);
  return delivery;
}
