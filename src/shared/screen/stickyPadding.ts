interface StickyPadding {
  /** 0 while the keyboard is hidden. */
  keyboardHeight: number;
  /** From the view's lower edge to the window's. */
  distanceToBottom: number;
  /** 0 outside a tab screen, and wherever the keyboard doesn't lift the tab bar. */
  tabBarHeight: number;
}

/** How far a view's content must rise to stand on the keyboard. Runs on the UI side. */
export function stickyPadding({keyboardHeight, distanceToBottom, tabBarHeight}: StickyPadding) {
  'worklet';
  if (keyboardHeight <= 0) return 0;
  // Never exactly the keyboard's height: some phones then leave out the last frame.
  const lift = tabBarHeight > 0 ? tabBarHeight - 20 : 0.001;
  return keyboardHeight - distanceToBottom - lift;
}
