/** The key for the units of a session's stored values. The client may switch units before they resume it. */
export const getUnitsKey = (sessionStorageKey: string) => `${sessionStorageKey}units`;
