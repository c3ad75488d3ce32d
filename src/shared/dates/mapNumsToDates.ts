type Plain = string | number | boolean;

/** `Value` as `mapNumsToDates` gives it. */
export type WithDates<Value> = Value extends Plain | Date | null | undefined
  ? Value
  : Value extends readonly (infer Item)[]
    ? WithDates<Item>[]
    : {[Key in keyof Value]: Key extends `${string}At` | 'date' ? DateOf<Value[Key]> : WithDates<Value[Key]>};
type DateOf<Value> = Value extends Plain ? Date : WithDates<Value>;

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;

function isRecord(value: object) {
  const prototype: unknown = Object.getPrototypeOf(value);
  return prototype === Object.prototype || prototype === null;
}

/** A copy in which `map` has replaced every plain value, at any depth. It is given the value and its key, in a list its position. */
export function deepMap(value: unknown, map: (value: unknown, key: string | number) => unknown): unknown {
  const copy = (item: unknown, key: string | number) => (isObject(item) ? deepMap(item, map) : map(item, key));
  if (Array.isArray(value)) return value.map(copy);
  if (!isObject(value) || !isRecord(value)) return value;
  return Object.fromEntries(Object.entries(value).map(([key, item]) => [key, copy(item, key)]));
}

const isDateKey = (key: string | number) => typeof key === 'string' && (key.endsWith('At') || key === 'date');

/** A copy of what the server sent, whose times (`startAt`, `date`) are dates: `mapNumsToDates(profile).clientPeriod?.endAt`. */
export const mapNumsToDates = <Value>(value: Value) =>
  deepMap(value, (item, key) =>
    isDateKey(key) && item !== null && item !== undefined ? new Date(item as string | number) : item,
  ) as WithDates<Value>;
