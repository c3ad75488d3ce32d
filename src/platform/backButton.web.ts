import type {NavigationContainerRef, NavigationState, PartialState} from '@react-navigation/native';

import type {BackListener} from './backButton.types';

type State = NavigationState | PartialState<NavigationState>;

// The browser history has one entry for each screen and overlay that the app can close. The browser's back button removes
// entries, and the app then closes the same number of screens or overlays. If the app closes them itself, it removes the entries.
const readEntryCount = () => (window.history.state as {steps?: number} | null)?.steps ?? 0;
let entryCount = readEntryCount();
let current: NavigationContainerRef<ReactNavigation.RootParamList> | undefined;
let listeners: readonly BackListener[] = [];
/** `history.go` is asynchronous. An entry that is added before it has finished would be removed too. */
let isGoingBack = false;

/** How many times the navigators can go back. */
function countSteps(state: State | undefined): number {
  if (!state) return 0;
  const {type, routes, index = 0, history} = state;
  const isStack = type === 'stack';
  const ownSteps = isStack ? index : (history?.length ?? 1) - 1;
  return routes
    .slice(isStack ? 0 : index, index + 1)
    .reduce((steps, route) => steps + countSteps(route.state), ownSteps);
}

const countStepsBack = () => countSteps(current?.getRootState()) + listeners.length;

function syncHistory() {
  if (isGoingBack) return;
  const steps = countStepsBack();
  if (steps < entryCount) {
    isGoingBack = true;
    window.history.go(steps - entryCount);
  }
  for (let step = entryCount + 1; step <= steps; step++) window.history.pushState({steps: step}, '');
  entryCount = steps;
}

let isSyncScheduled = false;

/** Batches changes, because a single tap can close a sheet and open a screen. */
function scheduleSync() {
  if (isSyncScheduled) return;
  isSyncScheduled = true;
  queueMicrotask(() => {
    isSyncScheduled = false;
    syncHistory();
  });
}

const findFrontListener = () => listeners.filter(listener => listener.isInFront()).at(-1);

/** Longer than the app needs to render after going back. */
const RENDER_MS = 50;

window.addEventListener('popstate', () => {
  entryCount = readEntryCount();
  const wasTriggeredByApp = isGoingBack;
  isGoingBack = false;
  if (wasTriggeredByApp) return syncHistory();
  const steps = countStepsBack() - entryCount;
  const frontListener = findFrontListener();
  if (steps > 0 && frontListener) frontListener.onBack();
  else for (let step = 0; step < steps; step++) current?.goBack();
  // If a screen or overlay has refused to close, add its history entry again.
  setTimeout(syncHistory, RENDER_MS);
});

// Escape also closes overlays, unless a text field has handled it.
document.addEventListener('keydown', event => {
  if (event.key === 'Escape' && !event.defaultPrevented && !event.isComposing) findFrontListener()?.onBack();
});

export const backButton = {
  onNavigationChange(navigation: NavigationContainerRef<ReactNavigation.RootParamList>) {
    current = navigation;
    scheduleSync();
  },
  addListener(listener: BackListener): () => void {
    listeners = [...listeners, listener];
    scheduleSync();
    return () => {
      listeners = listeners.filter(other => other !== listener);
      scheduleSync();
    };
  },
};
