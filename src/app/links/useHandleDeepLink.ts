import {useApolloClient} from '@apollo/client/react';
import {useCallback, useEffect, useLayoutEffect, useRef} from 'react';

import {ClientListMessagesReadDocument} from '@/api/operations/clients/MessagesRead.generated';
import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {refetchShown} from '@/core/graphql/refetchShown';
import {useUser} from '@/core/login/UserContext';
import {assureNavigationIsReady} from '@/core/navigation';
import {useProfile} from '@/core/profile/useProfile';
import {onSecondChance} from '@/core/secondChance';

import type {LinkAction, Source} from './linkTable';
import {openScreen} from './openScreen';
import {makeWay} from './quietScreens';
import {useMagicLink} from './useMagicLink';

function usePerformAction() {
  const client = useApolloClient();
  const {isAuthenticated, isCoach} = useUser();
  const {trackEvent} = useAnalyticsTracker();
  const {openMagicLink} = useMagicLink();

  const perform = ({screen, fetch, refetch, markMessagesReadOf, logInWith, event}: LinkAction) => {
    if (logInWith) openMagicLink(logInWith);
    if (!isAuthenticated) return;
    if (screen) openScreen(screen);
    if (event) trackEvent(event);
    // What fails here is asked for again by the screen that shows it.
    if (fetch) client.query(fetch).catch(() => undefined);
    if (refetch) void refetchShown(client, [refetch]);
    if (markMessagesReadOf && isCoach) {
      client
        .mutate({
          mutation: ClientListMessagesReadDocument,
          variables: {profileId: markMessagesReadOf},
          context: {isRepeatable: true},
        })
        .catch(() => undefined);
    }
  };
  return {client, perform};
}

/** Gives a wait for the profile: it says which screens the user has, such as the chat, and until then the navigator lacks them. */
function useScreensReady() {
  const {isAuthenticated} = useUser();
  const {loaded, error} = useProfile();
  const areReady = !isAuthenticated || (loaded && !error);
  const state = useRef({areReady, waiting: [] as (() => void)[]});
  useEffect(() => {
    state.current.areReady = areReady;
    if (areReady) for (const goOn of state.current.waiting.splice(0)) goOn();
  }, [areReady]);
  return useCallback(
    () =>
      new Promise<void>(resolve => {
        if (state.current.areReady) resolve();
        else state.current.waiting.push(resolve);
      }),
    [],
  );
}

/** A browser has to fetch the code, so that a link waits there until there is a network. */
async function loadLinkTable(): Promise<typeof import('./linkTable')> {
  for (;;) {
    try {
      return await import('./linkTable');
    } catch {
      await new Promise<void>(resolve => {
        const stop = onSecondChance(() => {
          stop();
          resolve();
        });
      });
    }
  }
}

/** Links and notifications wait side by side, and the last of them all counts. */
let lastAction: LinkAction | undefined;

/**
 * `handleDeepLink` does what a link or a notification asks for, as soon as there is a screen to go on from and the user is done
 * with what can't wait. Of several that wait, the last one counts.
 */
export function useHandleDeepLink() {
  const performAction = usePerformAction();
  const assureScreensAreReady = useScreensReady();
  // The app may still be starting: what it then does belongs to the login and the language of that later moment.
  const latest = useRef(performAction);
  useLayoutEffect(() => {
    latest.current = performAction;
  });

  const handleDeepLink = useCallback(
    async (payload: unknown, source: Source) => {
      const loading = loadLinkTable();
      await assureNavigationIsReady();
      const {client} = latest.current;
      const {findAction} = await loading;
      const action = findAction(payload, source);
      if (!action) return;
      lastAction = action;
      if (action.screen) {
        await assureScreensAreReady();
        await makeWay();
      }
      // Whoever signs in meanwhile has not asked for it.
      if (lastAction === action && latest.current.client === client) latest.current.perform(action);
    },
    [assureScreensAreReady],
  );

  return {handleDeepLink};
}
