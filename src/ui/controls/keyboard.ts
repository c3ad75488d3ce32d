import {type KeyboardEvent, useEffect, useRef} from 'react';
import type {View, ViewProps} from 'react-native';

import {IS_WEB} from '@/platform/target';

// Only a browser reports keys, by a property that the phone's types don't know. A phone moves its focus and presses by itself.
type OnKeyDown = (event: KeyboardEvent<HTMLElement>) => void;
const keyDown = (onKeyDown: OnKeyDown) => (IS_WEB ? {onKeyDown} : {}) as ViewProps;

const pressWithSpace: OnKeyDown = event => {
  if (event.key !== ' ' || event.target !== event.currentTarget) return;
  event.preventDefault();
  event.currentTarget.click();
};

/** For every control but buttons: in the browser a pressable answers the space bar only as a button. */
export const activateOnSpace = keyDown(pressWithSpace);

/** For a button beside a field that one goes on writing in: a browser would move the focus, and a phone's keyboard would close. */
export const leavesFocus: object = IS_WEB ? {onMouseDown: (event: Event) => event.preventDefault()} : {};

const STEPS: Record<string, number> = {ArrowDown: 1, ArrowRight: 1, ArrowUp: -1, ArrowLeft: -1};

const getItems = (group: HTMLElement, role: string) => [
  ...group.querySelectorAll<HTMLElement>(`[role=${role}]:not([aria-disabled=true])`),
];

/**
 * Makes a group of radios or tabs one stop for the Tab key, with arrows that choose the next one, as they do in a browser's
 * own groups. With `onlyFocus` they move on without choosing.
 */
export function useArrowKeys(itemRole: 'radio' | 'tab', {onlyFocus = false} = {}) {
  const ref = useRef<View>(null);
  useEffect(() => {
    if (!IS_WEB) return;
    const items = getItems(ref.current as unknown as HTMLElement, itemRole);
    const chosen = items.find(item => item.ariaChecked === 'true' || item.ariaSelected === 'true') ?? items[0];
    for (const item of items) item.tabIndex = item === chosen ? 0 : -1;
  });
  const moveOn = keyDown(event => {
    const items = getItems(event.currentTarget, itemRole);
    const focused = items.indexOf(event.target as HTMLElement);
    const step = STEPS[event.key];
    if (focused < 0 || !step) return;
    event.preventDefault();
    const next = items[(focused + step + items.length) % items.length];
    next?.focus();
    if (!onlyFocus) next?.click();
  });
  return {ref, ...moveOn};
}

const SLIDER_STEPS: Record<string, number> = {
  ArrowUp: 1,
  ArrowRight: 1,
  ArrowDown: -1,
  ArrowLeft: -1,
  Home: -Infinity,
  End: Infinity,
};

/** Moves a slider with the arrows, and to its ends with Home and End. */
export const sliderKeys = (move: (steps: number) => void) =>
  keyDown(event => {
    const steps = SLIDER_STEPS[event.key];
    if (!steps) return;
    event.preventDefault();
    move(steps);
  });
