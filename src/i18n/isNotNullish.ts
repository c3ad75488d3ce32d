/** For filters that keep 0, false and the empty text. */
export const isNotNullish = <Value>(value: Value): value is NonNullable<Value> => value !== null && value !== undefined;
