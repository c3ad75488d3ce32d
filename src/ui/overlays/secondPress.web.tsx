import {useEffect, useRef, useState} from 'react';
import type {View} from 'react-native';

import {FINGER, type Press, TWIN_MS} from './twinPress';

/** The window is watched as a whole. */
export const pressWatch = {};

let last: Press | undefined;
/** `seenAt`: when the screen has shown what the press has changed. */
let ignored: (Press & {seenAt: number}) | undefined;

/** A press that has opened something, and what its twin must not press there. */
interface Opening {
  press: Press;
  guarded: Element;
}
const openings = new Set<Opening>();

/**
 * By the event's own time: a busy browser delivers a press long after it was made, and by then something else lies in its
 * place. Nobody means what they haven't seen yet.
 */
const isTwin = ({timeStamp, clientX, clientY}: MouseEvent, {x, y, at, seenAt = 0}: Press & {seenAt?: number}) =>
  timeStamp < Math.max(at + TWIN_MS, seenAt) && Math.abs(clientX - x) < FINGER && Math.abs(clientY - y) < FINGER;

const isToIgnore = (event: MouseEvent) =>
  Boolean(ignored && isTwin(event, ignored)) ||
  [...openings].some(({press, guarded}) => guarded.contains(event.target as Node) && isTwin(event, press));

/** Whether the press that is being made is the second of two: what began as one ends as one. */
let isSecond = false;

function watch(event: Event) {
  if (event.type === 'pointerdown') isSecond = false;
  if (event instanceof MouseEvent) {
    if (event.type === 'click' && event.detail === 0) {
      // A keyboard or a screen reader presses at no place.
      last = undefined;
      return;
    }
    isSecond ||= isToIgnore(event);
    if (isSecond) event.preventDefault();
    else if (event.type === 'click') last = {x: event.clientX, y: event.clientY, at: event.timeStamp};
  }
  if (isSecond) event.stopImmediatePropagation();
}

// All that tells of a press, before anybody else hears of it.
for (const kind of ['pointerdown', 'touchstart', 'pointerup', 'touchend', 'mousedown', 'mouseup', 'click']) {
  window.addEventListener(kind, watch, true);
}

/** Shows where a press does nothing, so that the journeys wait for its end, as a person does. */
function coverPlace({x, y}: Press) {
  const cover = document.createElement('div');
  cover.style.cssText = `position: fixed; z-index: 9999; left: ${x}px; top: ${y}px; padding: ${FINGER}px; translate: -50% -50%`;
  document.body.append(cover);
  return cover;
}

/** See the phone's side. */
export const ignoreSecondPress = () => {
  const press = last && {...last, seenAt: Infinity};
  ignored = press;
  if (!press) return;
  const cover = coverPlace(press);
  // A frame is on the screen once its callbacks are through.
  requestAnimationFrame(() =>
    setTimeout(() => {
      // The time by which events are told.
      press.seenAt = new Event('seen').timeStamp;
      setTimeout(() => cover.remove(), press.at + TWIN_MS - press.seenAt);
    }),
  );
};

/** The window's listener does it all. */
export const SecondPressGuard = (_props: {frameWidth?: number}) => null;

/** Guards what stands right before it. */
export function OpeningPressGuard(_props: {frameWidth?: number}) {
  const mark = useRef<View>(null);
  const [press] = useState(() => last);
  useEffect(() => {
    const guarded = (mark.current as unknown as Element | null)?.previousElementSibling;
    if (!press || !guarded) return;
    const opening = {press, guarded};
    openings.add(opening);
    return () => void openings.delete(opening);
  }, [press]);
  return <span ref={mark as never} hidden />;
}

const writesLines = (target: EventTarget | null) =>
  target instanceof HTMLTextAreaElement || (target instanceof HTMLElement && target.isContentEditable);
const writes = (target: EventTarget | null) =>
  writesLines(target) || (target instanceof HTMLInputElement && target.type !== 'checkbox' && target.type !== 'radio');

/** A key that is held down presses once: it would go on pressing whatever gets the focus next. */
window.addEventListener(
  'keydown',
  event => {
    const {key, repeat, target} = event;
    if (!repeat || !(key === 'Enter' ? !writesLines(target) : key === ' ' && !writes(target))) return;
    event.preventDefault();
    event.stopImmediatePropagation();
  },
  true,
);
