import type {ReactNode} from 'react';

export interface TabRoute {
  key: string;
  title: string;
  component: ReactNode;
  /** Shows a dot on the tab until the owner clears it. */
  hasNewContent?: boolean;
}

export interface TabPagesProps {
  index: number;
  routes: TabRoute[];
  onIndexChange: (index: number) => void;
  /** On a phone no swipe changes the tab: while a finger moves something on the page. */
  isLocked?: boolean;
}
