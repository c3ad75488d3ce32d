import {atom, getDefaultStore, useAtomValue} from 'jotai';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {getLastPress, type Press} from './lastPress';

/** How long after a press its twin may come. */
const TWIN_MS = 500;
/** How far from it, in every direction: a finger's width. */
const FINGER = 40;

const store = getDefaultStore();
const ignoredAtom = atom<Press | undefined>(undefined);

const remains = ({at}: Press) => at + TWIN_MS - Date.now();

const getFreshPress = () => {
  const press = getLastPress();
  return press && remains(press) > 0 ? press : undefined;
};

/**
 * Call it when the last press has taken away what was pressed, so that something else lies there now. Nervous fingers press
 * twice: a press on the same place does nothing until half a second after the first. Screens, sheets and dialogs that close do
 * this by themselves.
 */
export const ignoreDoublePress = () => {
  const press = getFreshPress();
  if (!press) return;
  store.set(ignoredAtom, press);
  setTimeout(() => store.set(ignoredAtom, current => (current === press ? undefined : current)), remains(press));
};

/** Stands above everything in its window, and takes the second press. */
export function DoublePressGuard() {
  const press = useAtomValue(ignoredAtom, {store});
  return press && <Cover press={press} />;
}

/** Takes the second of the presses that have opened an overlay: over its backdrop, which would close it, under its content. */
export function OpeningPressGuard() {
  const [press, setPress] = useState(getFreshPress);
  useEffect(() => {
    if (!press) return;
    const timer = setTimeout(() => setPress(undefined), remains(press));
    return () => clearTimeout(timer);
  }, [press]);
  return press && <Cover press={press} />;
}

/** Not a listener: it holds for every kind of press, also for gestures that the phone recognises by itself. */
const Cover = ({press}: {press: Press}) => (
  <View
    testID="second-press"
    collapsable={false}
    style={[styles.cover, {left: press.x - FINGER, top: press.y - FINGER}]}
  />
);

const styles = StyleSheet.create({
  cover: {
    position: 'absolute',
    width: 2 * FINGER,
    height: 2 * FINGER,
    borderRadius: FINGER,
    // Android's gestures look through a view without a background.
    // oxlint-disable-next-line vexia/no-raw-colors -- not to be seen
    backgroundColor: 'rgba(255, 255, 255, 0.002)',
  },
});
