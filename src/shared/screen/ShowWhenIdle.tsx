import {useNavigation} from '@react-navigation/native';
import {createContext, type ReactNode, type RefObject, useContext, useEffect, useState} from 'react';

/** What somebody does with the page that they look at. */
interface PageUse {
  /** How far down they have scrolled. */
  offset: number;
  /** When they came to the page, or last touched it. In the milliseconds of `performance.now()`. */
  usedAt: number;
}

export const PageUseContext = createContext<RefObject<PageUse>>({current: {offset: 0, usedAt: -Infinity}});

const CALM_AFTER_MS = 1500;
const LOOK_EACH_MS = 250;

/**
 * For what may come in late, above others on a `TabPage`: it would push away what somebody reads or is about to press. So it
 * waits until the page stands at its top and nobody has touched it for a while, or nobody sees it. What is there from the start
 * shows with the page.
 */
export function ShowWhenIdle({children}: {children: ReactNode}) {
  const isDue = Boolean(children);
  const [hasEntered, setHasEntered] = useState(isDue);
  const page = useContext(PageUseContext);
  const navigation = useNavigation();
  useEffect(() => {
    if (!isDue || hasEntered) return;
    const enterIfCalm = () => {
      const {offset, usedAt} = page.current;
      const isCalm = offset <= 0 && performance.now() - usedAt > CALM_AFTER_MS;
      if (isCalm || !navigation.isFocused()) setHasEntered(true);
    };
    enterIfCalm();
    const timer = setInterval(enterIfCalm, LOOK_EACH_MS);
    return () => clearInterval(timer);
  }, [isDue, hasEntered, navigation, page]);
  // What takes its place later is late again.
  if (!isDue && hasEntered) setHasEntered(false);
  return hasEntered && children;
}
