/** Where a session notes what its cells' values are in: the client may choose other units before they go on. */
export const getCellUnitsKey = (sessionStorageKey: string) => `${sessionStorageKey}units`;
