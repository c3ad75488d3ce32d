import {useNavigation} from '@react-navigation/native';
import {createContext, type ReactNode, type RefObject, useContext, useEffect, useState} from 'react';

/** How the user is using the current page. */
interface PageActivity {
  /** Scroll position. */
  offset: number;
  /** When the user opened or last touched the page, from `performance.now()`. */
  lastActiveAt: number;
}

export const PageActivityContext = createContext<RefObject<PageActivity>>({
  current: {offset: 0, lastActiveAt: -Infinity},
});

const IDLE_AFTER_MS = 1500;
const CHECK_INTERVAL_MS = 250;

/**
 * For content that loads late at the top of a `TabPage`, where it would push down what the user is reading or about to tap. Shows it
 * once the page is scrolled to the top and hasn't been touched for a while, or isn't visible. Content that is there on the first
 * render is displayed immediately.
 */
export function ShowWhenIdle({children}: {children: ReactNode}) {
  const hasContent = Boolean(children);
  const [isShown, setIsShown] = useState(hasContent);
  const page = useContext(PageActivityContext);
  const navigation = useNavigation();
  useEffect(() => {
    if (!hasContent || isShown) return;
    const showIfIdle = () => {
      const {offset, lastActiveAt} = page.current;
      const isIdle = offset <= 0 && performance.now() - lastActiveAt > IDLE_AFTER_MS;
      if (isIdle || !navigation.isFocused()) setIsShown(true);
    };
    showIfIdle();
    const timer = setInterval(showIfIdle, CHECK_INTERVAL_MS);
    return () => clearInterval(timer);
  }, [hasContent, isShown, navigation, page]);
  // The next content has to wait again.
  if (!hasContent && isShown) setIsShown(false);
  return isShown && children;
}
