import {createContext, useContext} from 'react';

/** The title of the row that a control stands in. */
export const RowTitleContext = createContext<string | undefined>(undefined);

/** A control's accessible name: its own, or else the title of its row. */
export function useControlName(ownName: string | undefined) {
  const rowTitle = useContext(RowTitleContext);
  return ownName ?? rowTitle;
}
