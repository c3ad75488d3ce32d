import {IS_WEB} from '@/platform/target';

/** Says of a button that it is the chosen one of several. A browser knows "selected" for tabs and options only. */
export const getSelectedProps = (isSelected: boolean) =>
  IS_WEB ? {'aria-current': isSelected} : {'aria-selected': isSelected};
