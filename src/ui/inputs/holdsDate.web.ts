import type {View} from 'react-native';

/** A browser's field can be emptied, or hold half a date. Then the browser says at the field what is missing. */
export function holdsDate(picker: View | null) {
  const field = (picker as unknown as HTMLElement | null)?.querySelector('input');
  if (!field) return true;
  field.required = true;
  return field.reportValidity();
}
