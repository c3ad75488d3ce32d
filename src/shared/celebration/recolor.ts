type Color = readonly [red: number, green: number, blue: number];

const isColor = (value: unknown, color: Color) =>
  Array.isArray(value) && value.length === color.length && color.every((part, index) => part === value[index]);

/** Returns a copy of a Lottie animation with one colour replaced. */
export function recolor<Drawing>(drawing: Drawing, from: Color, to: Color): Drawing {
  const text = JSON.stringify(drawing, (_, value: unknown) => (isColor(value, from) ? to : value));
  return JSON.parse(text) as Drawing;
}
