import type {GestureResponderEvent} from 'react-native';

import type {Press} from './twinPress';

/** A finger that moves further drags something. */
const STILL = 8;

let start: Press | undefined;
let last: Press | undefined;

const read = ({nativeEvent: {pageX: x, pageY: y}}: GestureResponderEvent): Press => ({x, y, at: Date.now()});

/** Where and when the user has pressed last. */
export const getLastPress = () => last;

const end = (event: GestureResponderEvent) => {
  const press = read(event);
  last = start && Math.hypot(press.x - start.x, press.y - start.y) < STILL ? press : undefined;
};

/** For the view around the app. It sees what is touched in an overlay's window too. */
export const pressWatch = {
  onTouchStartCapture: (event: GestureResponderEvent) => {
    start = read(event);
    last = start;
  },
  onTouchEndCapture: end,
  // A gesture takes the touch over when it begins, a tap when it is recognised.
  onTouchCancelCapture: end,
};
