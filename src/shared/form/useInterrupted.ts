import type {OperationVariables} from '@apollo/client';
import {useApolloClient} from '@apollo/client/react';
import {useEffect} from 'react';

import {useLatestCallback} from '@/core/react/useLatestCallback';
import {onSecondChance} from '@/core/secondChance';

import type {Draft} from './draft';
import {type Creation, findInterrupted} from './saving';

interface InterruptedOptions {
  draft: Draft;
  /** Its answer is still awaited. */
  isSaving: boolean;
}

/**
 * For a draft that opens again: the app may have ended while it was being sent. If it has arrived, it is cleared, and what is
 * typed next is something new. Needs a creation with a `memory`; none where nothing is created.
 */
export function useInterrupted<Data, Variables extends OperationVariables, Item extends {id: string}, Sent>(
  creation: Creation<Data, Variables, Item, Sent> | undefined,
  {draft, isSaving}: InterruptedOptions,
) {
  const client = useApolloClient();
  const look = useLatestCallback(async () => {
    if (isSaving || !creation?.memory?.read()) return;
    const before = JSON.stringify(draft.read());
    // Nobody has pressed anything: what was changed since is no correction yet.
    const found = await findInterrupted(client, {...creation, correct: undefined}).catch(() => undefined);
    if (found && JSON.stringify(draft.read()) === before) draft.clear();
  });
  useEffect(() => {
    look();
    return onSecondChance(look);
  }, [look]);
}
