type Primitive = string | number | boolean;

/** Mirrors what `mapNumsToDates` does at runtime. */
export type WithDates<Value> = Value extends Primitive | Date | null | undefined
  ? Value
  : Value extends readonly (infer Item)[]
    ? WithDates<Item>[]
    : {[Key in keyof Value]: Key extends `${string}At` | 'date' ? DateOf<Value[Key]> : WithDates<Value[Key]>};
type DateOf<Value> = Value extends Primitive ? Date : WithDates<Value>;

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;

function isRecord(value: object) {
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
}

/** Copies a value and replaces each primitive with `map(value, key)`. In arrays, the key is the index. */
export function deepMap(value: unknown, map: (value: unknown, key: string | number) => unknown): unknown {
  const copy = (item: unknown, key: string | number) => (isObject(item) ? deepMap(item, map) : map(item, key));
  if (Array.isArray(value)) return value.map(copy);
  if (!isObject(value) || !isRecord(value)) return value;
  return Object.fromEntries(Object.entries(value).map(([key, item]) => [key, copy(item, key)]));
}

const isDateKey = (key: string | number) => typeof key === 'string' && (key.endsWith('At') || key === 'date');

/** Returns a copy with the server's timestamps (`date` and keys ending in `At`) as `Date` objects. */
export const mapNumsToDates = <Value>(value: Value) =>
  deepMap(value, (item, key) =>
    isDateKey(key) && item !== null && item !== undefined ? new Date(item as string | number) : item,
  ) as WithDates<Value>;
