import {IS_WEB} from '@/platform/target';

export interface Press {
  /** Position in the window. */
  x: number;
  y: number;
  /** Timestamp in milliseconds. */
  at: number;
}

/** A longer movement is a drag, not a press. */
const MAX_MOVEMENT = 8;

let start: Press | undefined;
let last: Press | undefined;

interface PressEvent {
  nativeEvent: {pageX: number; pageY: number};
}

const read = ({nativeEvent: {pageX: x, pageY: y}}: PressEvent): Press => ({x, y, at: Date.now()});

export const getLastPress = () => last;

const begin = (event: PressEvent) => {
  start = read(event);
  last = start;
};

const end = (event: PressEvent) => {
  const press = read(event);
  last = start && Math.hypot(press.x - start.x, press.y - start.y) < MAX_MOVEMENT ? press : undefined;
};

/** Event handlers for the app's root view. They also receive touches in overlays. */
export const pressListeners = IS_WEB
  ? // Mouse clicks don't fire touch events.
    {onPointerDown: begin, onPointerUp: end, onPointerCancel: end}
  : // A recognized gesture cancels the touch, so a cancelled touch may still be a press.
    {onTouchStartCapture: begin, onTouchEndCapture: end, onTouchCancelCapture: end};
