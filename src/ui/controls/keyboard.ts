import {type KeyboardEvent, useEffect, useRef} from 'react';
import type {View, ViewProps} from 'react-native';

import {IS_WEB} from '@/platform/target';

// React Native's types lack `onKeyDown`. Phones need no key handling of our own.
type OnKeyDown = (event: KeyboardEvent<HTMLElement>) => void;
const keyDown = (onKeyDown: OnKeyDown) => (IS_WEB ? {onKeyDown} : {}) as ViewProps;

const pressWithSpace: OnKeyDown = event => {
  if (event.key !== ' ' || event.target !== event.currentTarget) return;
  event.preventDefault();
  event.currentTarget.click();
};

/** React Native Web handles the space bar only for buttons. */
export const activateOnSpace = keyDown(pressWithSpace);

/** For buttons used while typing: pressing them would take the focus from the field and close the keyboard. */
export const keepsFieldFocused: object = IS_WEB ? {onMouseDown: (event: Event) => event.preventDefault()} : {};

const STEPS: Record<string, number> = {ArrowDown: 1, ArrowRight: 1, ArrowUp: -1, ArrowLeft: -1};

const getItems = (group: HTMLElement, role: string) => [
  ...group.querySelectorAll<HTMLElement>(`[role=${role}]:not([aria-disabled=true])`),
];

/**
 * Makes a group of radios or tabs a single tab stop, where arrow keys select the next item, like native browser
 * controls. With `onlyFocus`, arrow keys only move the focus.
 */
export function useArrowKeys(itemRole: 'radio' | 'tab', {onlyFocus = false} = {}) {
  const ref = useRef<View>(null);
  useEffect(() => {
    if (!IS_WEB) return;
    const items = getItems(ref.current as unknown as HTMLElement, itemRole);
    const chosen = items.find(item => item.ariaChecked === 'true' || item.ariaSelected === 'true') ?? items[0];
    for (const item of items) item.tabIndex = item === chosen ? 0 : -1;
  });
  const arrowKeyProps = keyDown(event => {
    const items = getItems(event.currentTarget, itemRole);
    const focused = items.indexOf(event.target as HTMLElement);
    const step = STEPS[event.key];
    if (focused < 0 || !step) return;
    event.preventDefault();
    const next = items[(focused + step + items.length) % items.length];
    next?.focus();
    if (!onlyFocus) next?.click();
  });
  return {ref, ...arrowKeyProps};
}

const SLIDER_STEPS: Record<string, number> = {
  ArrowUp: 1,
  ArrowRight: 1,
  ArrowDown: -1,
  ArrowLeft: -1,
  Home: -Infinity,
  End: Infinity,
};

/** Arrow keys move the slider by one step, Home and End to its ends. */
export const sliderKeys = (move: (steps: number) => void) =>
  keyDown(event => {
    const steps = SLIDER_STEPS[event.key];
    if (!steps) return;
    event.preventDefault();
    move(steps);
  });
