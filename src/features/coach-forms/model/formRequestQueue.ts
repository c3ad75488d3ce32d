import type {Attempt, PendingCreate} from '@/shared/form';

import type {FormAnswers} from './form.types';

const createRequestQueue = (sending: PendingCreate<FormAnswers> | undefined) => {
  let latest = Promise.resolve();
  return {
    /** By content, because changed answers need a new request. */
    attempts: new Map<string, Attempt>(),
    readSending: () => sending,
    writeSending: (next: PendingCreate<FormAnswers>) => {
      sending = next;
    },
    /** Waits for the previous request, so that `send` can check what has arrived. */
    enqueue: (send: () => Promise<void>) => {
      latest = latest.catch(() => undefined).then(send);
      return latest;
    },
  };
};

export type FormRequestQueue = ReturnType<typeof createRequestQueue>;

const queues = new Map<string, FormRequestQueue>();

/**
 * Returns the request queue of a form. A form that is closed during a request and reopened continues with the same
 * queue. Without a draft, it's a new form.
 */
export function getRequestQueue(key: string, unfinished: {sending?: PendingCreate<FormAnswers>} | undefined) {
  const existing = unfinished && queues.get(key);
  const queue = existing ?? createRequestQueue(unfinished?.sending);
  queues.set(key, queue);
  return queue;
}
