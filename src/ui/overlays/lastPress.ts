import {IS_WEB} from '@/platform/target';

export interface Press {
  /** Where it was in the window. */
  x: number;
  y: number;
  /** When it ended, in milliseconds. */
  at: number;
}

/** A finger that moves further drags something. */
const STILL = 8;

let start: Press | undefined;
let last: Press | undefined;

interface PressEvent {
  nativeEvent: {pageX: number; pageY: number};
}

const read = ({nativeEvent: {pageX: x, pageY: y}}: PressEvent): Press => ({x, y, at: Date.now()});

/** Where and when the user has pressed last. */
export const getLastPress = () => last;

const begin = (event: PressEvent) => {
  start = read(event);
  last = start;
};

const end = (event: PressEvent) => {
  const press = read(event);
  last = start && Math.hypot(press.x - start.x, press.y - start.y) < STILL ? press : undefined;
};

/** For the view around the app. It sees what is touched in an overlay's window too. */
export const pressWatch = IS_WEB
  ? // A mouse has no touches.
    {onPointerDown: begin, onPointerUp: end, onPointerCancel: end}
  : // A gesture takes the touch over when it begins, a tap when it is recognised.
    {onTouchStartCapture: begin, onTouchEndCapture: end, onTouchCancelCapture: end};
