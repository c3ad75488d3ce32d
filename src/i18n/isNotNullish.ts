/** For `filter`. Unlike `Boolean`, it keeps 0, false and empty strings. */
export const isNotNullish = <Value>(value: Value): value is NonNullable<Value> => value !== null && value !== undefined;
