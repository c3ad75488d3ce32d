import type {NavigationContainerRef, NavigationState, PartialState} from '@react-navigation/native';

import type {BackTaker} from './backButton.types';

type State = NavigationState | PartialState<NavigationState>;

// The browser's history holds an entry for each step back that the app can take: each screen, and each thing that lies over
// one. Its back button takes entries away, and the app follows; going back inside the app takes them away itself.
const entriesNow = () => (window.history.state as {steps?: number} | null)?.steps ?? 0;
let entries = entriesNow();
let current: NavigationContainerRef<ReactNavigation.RootParamList> | undefined;
let takers: readonly BackTaker[] = [];
/** The browser goes back a moment after it was asked to. An entry that is made meanwhile would be taken away too. */
let isGoingBack = false;

/** How many times in a row the screens can go back. */
function countSteps(state: State | undefined): number {
  if (!state) return 0;
  const {type, routes, index = 0, history} = state;
  const isStack = type === 'stack';
  const own = isStack ? index : (history?.length ?? 1) - 1;
  return routes.slice(isStack ? 0 : index, index + 1).reduce((steps, route) => steps + countSteps(route.state), own);
}

const stepsBack = () => countSteps(current?.getRootState()) + takers.length;

function syncHistory() {
  if (isGoingBack) return;
  const steps = stepsBack();
  if (steps < entries) {
    isGoingBack = true;
    window.history.go(steps - entries);
  }
  for (let step = entries + 1; step <= steps; step++) window.history.pushState({steps: step}, '');
  entries = steps;
}

let isDue = false;

/** One press may close a sheet and open a screen: the history needs to hear only how it ends. */
function syncHistorySoon() {
  if (isDue) return;
  isDue = true;
  queueMicrotask(() => {
    isDue = false;
    syncHistory();
  });
}

const findInFront = () => takers.filter(taker => taker.isInFront()).at(-1);

/** Longer than it takes to draw what a step back has changed. */
const ANSWER_MS = 50;

window.addEventListener('popstate', () => {
  entries = entriesNow();
  const wasAskedTo = isGoingBack;
  isGoingBack = false;
  if (wasAskedTo) return syncHistory();
  const steps = stepsBack() - entries;
  const inFront = findInFront();
  if (steps > 0 && inFront) inFront.onBack();
  else for (let step = 0; step < steps; step++) current?.goBack();
  // Something may have refused to go, and there is no way forward.
  setTimeout(syncHistory, ANSWER_MS);
});

// Text fields keep the key to themselves.
document.addEventListener('keydown', event => {
  if (event.key === 'Escape' && !event.defaultPrevented && !event.isComposing) findInFront()?.onBack();
});

export const backButton = {
  follow(navigation: NavigationContainerRef<ReactNavigation.RootParamList>) {
    current = navigation;
    syncHistorySoon();
  },
  take(taker: BackTaker): () => void {
    takers = [...takers, taker];
    syncHistorySoon();
    return () => {
      takers = takers.filter(other => other !== taker);
      syncHistorySoon();
    };
  },
};
