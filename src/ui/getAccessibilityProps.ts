import type {AccessibilityRole} from 'react-native';

/** What a screen reader says of a control. Without a label the control isn't one element of its own. */
export const getAccessibilityProps = (role: AccessibilityRole, label?: string) => ({
  accessible: Boolean(label),
  accessibilityRole: role,
  'aria-label': label,
});
