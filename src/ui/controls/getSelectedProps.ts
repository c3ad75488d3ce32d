import {IS_WEB} from '@/platform/target';

/** Marks the selected button of a group. Browsers support `aria-selected` only on tabs and options. */
export const getSelectedProps = (isSelected: boolean) =>
  IS_WEB ? {'aria-current': isSelected} : {'aria-selected': isSelected};
