import type {NavigationContainerRef, NavigationState, PartialState} from '@react-navigation/native';

type State = NavigationState | PartialState<NavigationState>;

// The browser's history holds an entry for each step back that the app can take. Its back button takes entries away, and the
// app follows; going back inside the app takes them away itself.
const entriesNow = () => (window.history.state as {steps?: number} | null)?.steps ?? 0;
let entries = entriesNow();
let current: NavigationContainerRef<ReactNavigation.RootParamList> | undefined;
/** The browser goes back a moment after it was asked to. An entry that is made meanwhile would be taken away too. */
let isGoingBack = false;

/** How many times in a row the app can go back. */
function countSteps(state: State | undefined): number {
  if (!state) return 0;
  const {type, routes, index = 0, history} = state;
  const isStack = type === 'stack';
  const own = isStack ? index : (history?.length ?? 1) - 1;
  return routes.slice(isStack ? 0 : index, index + 1).reduce((steps, route) => steps + countSteps(route.state), own);
}

function follow(navigation: NavigationContainerRef<ReactNavigation.RootParamList>) {
  current = navigation;
  if (isGoingBack) return;
  const steps = countSteps(navigation.getRootState());
  if (steps < entries) {
    isGoingBack = true;
    window.history.go(steps - entries);
  }
  for (let step = entries + 1; step <= steps; step++) window.history.pushState({steps: step}, '');
  entries = steps;
}

window.addEventListener('popstate', () => {
  entries = entriesNow();
  const wasAskedTo = isGoingBack;
  isGoingBack = false;
  if (!current?.isReady()) return;
  if (wasAskedTo) return follow(current);
  for (let step = countSteps(current.getRootState()); step > entries; step--) current.goBack();
  // A screen may have refused to go, and there is no way forward.
  follow(current);
});

export const backButton = {follow};
