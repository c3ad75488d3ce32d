import {NavigationContext} from '@react-navigation/native';
import {atom, useAtomValue, useSetAtom} from 'jotai';
import {useCallback, useContext, useEffect, useId, useRef} from 'react';
import {useWindowDimensions, type View} from 'react-native';

interface BottomBar {
  /** How far its upper edge is from the window's lower one. */
  top: number;
  /** Its height, if it rides on the keyboard. */
  riding: number;
}

const barsAtom = atom<Readonly<Record<string, BottomBar>>>({});

/** What toasts must leave free at the bottom of the window: the highest of the bars that show. */
export function useBottomBars(): BottomBar {
  const bars = Object.values(useAtomValue(barsAtom));
  return {top: Math.max(0, ...bars.map(bar => bar.top)), riding: Math.max(0, ...bars.map(bar => bar.riding))};
}

export interface BottomBarOptions {
  /** It moves up with the keyboard. What doesn't is covered by it. */
  ridesOnKeyboard?: boolean;
  /** How far it is drawn above the view that it is measured by. */
  raisedBy?: number;
}

/**
 * Keeps toasts off something that stands at the bottom of the window, while its screen is the one that shows. Give `ref` and
 * `onLayout` to a view as large as it, one that doesn't move.
 */
export function useBottomBar({ridesOnKeyboard = false, raisedBy = 0}: BottomBarOptions) {
  const id = useId();
  const ref = useRef<View>(null);
  const window = useWindowDimensions();
  const navigation = useContext(NavigationContext);
  const setBars = useSetAtom(barsAtom);

  const forget = useCallback(() => setBars(({[id]: _gone, ...others}) => others), [id, setBars]);
  const report = useCallback(() => {
    // What stands outside the navigation always shows.
    if (navigation && !navigation.isFocused()) return;
    ref.current?.measureInWindow((_x, y, _width, height) => {
      const bar = {top: Math.max(0, window.height - y + raisedBy), riding: ridesOnKeyboard ? height : 0};
      setBars(bars => ({...bars, [id]: bar}));
    });
  }, [id, navigation, raisedBy, ridesOnKeyboard, setBars, window.height]);

  useEffect(() => {
    report();
    const subscriptions = [navigation?.addListener('focus', report), navigation?.addListener('blur', forget)];
    return () => {
      subscriptions.forEach(unsubscribe => unsubscribe?.());
      forget();
    };
  }, [navigation, report, forget]);
  return {ref, onLayout: report};
}
