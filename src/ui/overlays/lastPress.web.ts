import type {Press} from './lastPress.types';

let last: Press | undefined;

export const getLastPress = () => last;

/** The window is watched as a whole. */
export const pressWatch = {};

window.addEventListener(
  'click',
  ({clientX, clientY, detail}) => {
    // A keyboard or a screen reader presses at no place.
    last = detail > 0 ? {x: clientX, y: clientY, at: Date.now()} : undefined;
  },
  true,
);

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
