import {createContext, useContext} from 'react';

/** The title of the surrounding row, which labels the controls in it. */
export const RowTitleContext = createContext<string | undefined>(undefined);

/** The control's own label, or the title of its row. */
export function useControlName(ownName: string | undefined) {
  const rowTitle = useContext(RowTitleContext);
  return ownName ?? rowTitle;
}
