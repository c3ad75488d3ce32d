import {atom, getDefaultStore, useAtomValue} from 'jotai';
import {useEffect, useState} from 'react';
import {StyleSheet, View} from 'react-native';

import {getLastPress, type Press} from './getLastPress';

/** The second tap of a double tap comes within this time. */
const DOUBLE_PRESS_MS = 500;
/** And within this distance, about the width of a finger. */
const PRESS_RADIUS = 40;

const store = getDefaultStore();
const ignoredAtom = atom<Press | undefined>(undefined);

const getRemainingMs = ({at}: Press) => at + DOUBLE_PRESS_MS - Date.now();

const getRecentPress = () => {
  const press = getLastPress();
  return press && getRemainingMs(press) > 0 ? press : undefined;
};

/**
 * Swallows the second tap of a double tap, which would hit whatever is now underneath. Call it when a press removes the
 * pressed element. Screens, sheets and dialogs already do so when they close.
 */
export const ignoreDoublePress = () => {
  const press = getRecentPress();
  if (!press) return;
  store.set(ignoredAtom, press);
  setTimeout(() => store.set(ignoredAtom, current => (current === press ? undefined : current)), getRemainingMs(press));
};

/** Render it last in its window. It blocks the second tap. */
export function DoublePressGuard() {
  const press = useAtomValue(ignoredAtom, {store});
  return press && <PressBlocker press={press} />;
}

/**
 * Swallows the second tap after an overlay has opened, which would close it. Render it above the backdrop and below the
 * content.
 */
export function OpeningPressGuard() {
  const [press, setPress] = useState(getRecentPress);
  useEffect(() => {
    if (!press) return;
    const timer = setTimeout(() => setPress(undefined), getRemainingMs(press));
    return () => clearTimeout(timer);
  }, [press]);
  return press && <PressBlocker press={press} />;
}

/** A view, because event listeners can't block native gestures. */
const PressBlocker = ({press}: {press: Press}) => (
  <View
    testID="second-press"
    collapsable={false}
    style={[styles.cover, {left: press.x - PRESS_RADIUS, top: press.y - PRESS_RADIUS}]}
  />
);

const styles = StyleSheet.create({
  cover: {
    position: 'absolute',
    width: 2 * PRESS_RADIUS,
    height: 2 * PRESS_RADIUS,
    borderRadius: PRESS_RADIUS,
    // On Android, gestures ignore views without a background.
    // oxlint-disable-next-line vexia/no-raw-colors -- practically invisible
    backgroundColor: 'rgba(255, 255, 255, 0.002)',
  },
});
