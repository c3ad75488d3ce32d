import type {GestureResponderEvent} from 'react-native';

const SOON_MS = 350;
const NEAR = 24;

let last = {at: 0, x: 0, y: 0};

/**
 * Tells the second press of a double one. It is meant for what stood there before, and would hit what has come in its place:
 * the next row of the list, or the layer around a dialog. Ask once for each press.
 */
export function isSecondPress({nativeEvent: {pageX: x, pageY: y}}: GestureResponderEvent) {
  // A keyboard or a screen reader presses at no place.
  if (!x && !y) return false;
  const press = {at: Date.now(), x, y};
  const isSecond = press.at - last.at < SOON_MS && Math.hypot(x - last.x, y - last.y) < NEAR;
  last = press;
  return isSecond;
}
