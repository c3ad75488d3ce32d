// Draws the part of the Lottie format that the app's animations use: shapes with fills and strokes, groups, nested
// compositions, parents, and masks that add up.
type Numbers = number[];

/**
 * The lists share their index: i[n] and o[n] are the incoming and outgoing curve handles of corner
 * v[n], relative to that corner. If c is true, a last curve leads back to the first corner.
 */
interface Outline {
  v: Numbers[];
  i: Numbers[];
  o: Numbers[];
  c: boolean;
}

/**
 * s is the value at frame t. Keyframes must be sorted by t, because valueAt takes the first later
 * one as the next.
 */
interface Keyframe<Value> {
  t: number;
  s: Value;
  /** The handles of the curve that leads to the next keyframe. */
  o?: Handle;
  i?: Handle;
}

/**
 * x is a share of the time and y a share of the change. Of a list, only the first number is used.
 */
interface Handle {
  x: number | Numbers;
  y: number | Numbers;
}

type Property<Value> = {a: 0; k: Value} | {a: 1; k: Keyframe<Value>[]};

/**
 * Scale and opacity are percentages, and the rotation is in degrees.
 */
interface Transform {
  p: Property<Numbers>;
  a: Property<Numbers>;
  s: Property<Numbers>;
  r: Property<number | Numbers>;
  o: Property<number | Numbers>;
}

type Shape =
  | {ty: 'gr'; it: Shape[]}
  | {ty: 'sh'; ks: Property<Outline | Outline[]>}
  | {ty: 'rc'; p: Property<Numbers>; s: Property<Numbers>}
  | {ty: 'fl'; c: Property<Numbers>; o: Property<number | Numbers>}
  | {ty: 'st'; c: Property<Numbers>; o: Property<number | Numbers>; w: Property<number | Numbers>}
  | ({ty: 'tr'} & Transform);

/**
 * Visible from frame ip up to, but not including, op. The parent is the ind of another layer in
 * the same list, and parents must not form a cycle.
 */
interface Layer {
  ind: number;
  parent?: number;
  ip: number;
  op: number;
  st: number;
  ks: Transform;
  shapes?: Shape[];
  masksProperties?: {pt: Property<Outline | Outline[]>}[];
  /** The composition that the layer shows, and its size. */
  refId?: string;
  w?: number;
  h?: number;
  /** A matte for the layer below: ours are as large as the canvas, so they cut nothing. */
  td?: number;
}

export interface LottieFile {
  fr: number;
  ip: number;
  op: number;
  w: number;
  h: number;
  layers: Layer[];
  assets: {id: string; layers: Layer[]}[];
}

const first = (value: number | Numbers | undefined) => (Array.isArray(value) ? (value[0] ?? 0) : (value ?? 0));

/** How far a value has come when `time`, from 0 to 1, has passed between two keyframes. */
function ease(time: number, out: Handle | undefined, into: Handle | undefined) {
  if (!out || !into) return time;
  const at = (from: number, to: number, part: number) =>
    3 * from * part * (1 - part) ** 2 + 3 * to * part ** 2 * (1 - part) + part ** 3;
  let [low, high] = [0, 1];
  // Searches for the point of the curve whose x equals the time. Twenty halvings narrow it down to
  // about a millionth. This needs an x that grows along the curve, as it does with handles between
  // 0 and 1.
  for (let round = 0; round < 20; round++) {
    const middle = (low + high) / 2;
    if (at(first(out.x), first(into.x), middle) < time) low = middle;
    else high = middle;
  }
  return at(first(out.y), first(into.y), low);
}

/** Between two values of the same form: numbers, lists of them, outlines. */
function mix<Value>(from: Value, to: Value, part: number): Value {
  if (typeof from === 'number') return (from + ((to as number) - from) * part) as Value;
  if (Array.isArray(from))
    return from.map((value: unknown, index) => mix(value, (to as unknown[])[index], part)) as Value;
  // Flags such as c can't be mixed and keep the earlier value.
  if (typeof from !== 'object' || !from) return from;
  const mixed = Object.entries(from).map(([name, value]) => [name, mix(value, to[name as keyof Value], part)] as const);
  return Object.fromEntries(mixed) as Value;
}

function valueAt<Value>(property: Property<Value>, frame: number): Value {
  if (property.a === 0) return property.k;
  // With keyframes at 0, 10 and 20, frame 15 finds next = 2 and mixes the last two with a time of
  // 0.5. At frame 25, next is -1, so `after` is undefined and the last value holds. Before the
  // first keyframe, the first value holds.
  const next = property.k.findIndex(({t}) => t > frame);
  const before = property.k.at(next < 0 ? -1 : Math.max(next - 1, 0))!;
  const after = property.k[next];
  if (!after || frame <= before.t) return before.s;
  return mix(before.s, after.s, ease((frame - before.t) / (after.t - before.t), before.o, before.i));
}

function addOutline(path: Path2D, outline: Outline | Outline[]) {
  const {v, i, o, c} = Array.isArray(outline) ? outline[0]! : outline;
  const corner = (index: number) => v[index % v.length] as [number, number];
  path.moveTo(...corner(0));
  // A closed outline with 4 corners needs 4 curves, an open one 3. In the extra round, the index
  // equals v.length, and the modulo turns it into corner 0.
  for (let index = 1; index < v.length + (c ? 1 : 0); index++) {
    const [fromX, fromY] = corner(index - 1);
    const [x, y] = corner(index);
    const [outX = 0, outY = 0] = o[index - 1]!;
    const [inX = 0, inY = 0] = i[index % v.length]!;
    path.bezierCurveTo(fromX + outX, fromY + outY, x + inX, y + inY, x, y);
  }
  if (c) path.closePath();
}

function transform(context: CanvasRenderingContext2D, {p, a, s, r}: Transform, frame: number) {
  const [x = 0, y = 0] = valueAt(p, frame);
  const [anchorX = 0, anchorY = 0] = valueAt(a, frame);
  const [scaleX = 100, scaleY = 100] = valueAt(s, frame);
  // Canvas applies these steps to a point in reverse order: anchor, scale, rotation, position.
  // With anchor (50, 50), scale 200, no rotation and position (100, 100), the point (60, 50)
  // becomes (10, 0), then (20, 0), then (120, 100).
  context.translate(x, y);
  context.rotate((first(valueAt(r, frame)) * Math.PI) / 180);
  context.scale(scaleX / 100, scaleY / 100);
  context.translate(-anchorX, -anchorY);
}

/**
 * Works in two passes: the first collects all outlines and the transform of this group, the second
 * paints. A fill therefore covers every outline of its own group, wherever it stands in the list.
 * Nested groups build their own path.
 */
function drawShapes(context: CanvasRenderingContext2D, shapes: Shape[], frame: number) {
  context.save();
  const path = new Path2D();
  for (const shape of shapes) {
    if (shape.ty === 'sh') addOutline(path, valueAt(shape.ks, frame));
    if (shape.ty === 'rc') {
      const [width = 0, height = 0] = valueAt(shape.s, frame);
      const [x = 0, y = 0] = valueAt(shape.p, frame);
      path.rect(x - width / 2, y - height / 2, width, height);
    }
    if (shape.ty === 'tr') {
      transform(context, shape, frame);
      context.globalAlpha *= first(valueAt(shape.o, frame)) / 100;
    }
  }
  // Each fill and stroke starts from this value, so their opacities don't multiply with each
  // other.
  const alpha = context.globalAlpha;
  // The first in the list lies on top.
  for (const shape of shapes.toReversed()) {
    if (shape.ty === 'gr') drawShapes(context, shape.it, frame);
    if (shape.ty !== 'fl' && shape.ty !== 'st') continue;
    // Colour parts run from 0 to 1, so 0.5 becomes 128. A fourth part is dropped.
    const color = `rgb(${valueAt(shape.c, frame)
      .slice(0, 3)
      .map(part => Math.round(part * 255))
      .join(' ')})`;
    context.globalAlpha = (alpha * first(valueAt(shape.o, frame))) / 100;
    if (shape.ty === 'fl') {
      context.fillStyle = color;
      context.fill(path);
    } else {
      context.strokeStyle = color;
      context.lineWidth = first(valueAt(shape.w, frame));
      context.lineCap = 'round';
      context.lineJoin = 'round';
      context.stroke(path);
    }
  }
  context.restore();
}

function drawLayers(context: CanvasRenderingContext2D, layers: Layer[], file: LottieFile, frame: number) {
  // Applies the outermost parent first, so that a layer moves with its parents. Their opacity
  // isn't inherited, because transform leaves it out.
  const place = (layer: Layer) => {
    const parent = layers.find(({ind}) => ind === layer.parent);
    if (parent) place(parent);
    transform(context, layer.ks, frame);
  };
  for (const layer of layers.toReversed()) {
    if (layer.td || frame < layer.ip || frame >= layer.op) continue;
    context.save();
    place(layer);
    context.globalAlpha *= first(valueAt(layer.ks.o, frame)) / 100;
    if (layer.masksProperties) {
      const mask = new Path2D();
      for (const {pt} of layer.masksProperties) addOutline(mask, valueAt(pt, frame));
      // Clips after the layer has been placed, so the mask outlines use the layer's own
      // coordinates. The clip lasts until restore.
      context.clip(mask);
    }
    if (layer.shapes) drawShapes(context, layer.shapes, frame);
    const composition = file.assets.find(({id}) => id === layer.refId);
    // A nested composition counts its frames from the layer's st: with st 30, frame 45 shows its
    // frame 15. It inherits the position, opacity and clip set above.
    if (composition) drawLayers(context, composition.layers, file, frame - layer.st);
    context.restore();
  }
}

/** Draws one frame, fitted into the canvas. */
export function drawFrame(canvas: HTMLCanvasElement, file: LottieFile, frame: number) {
  const context = canvas.getContext('2d');
  if (!context) return;
  const {clientWidth, clientHeight} = canvas;
  // Setting the size also clears the canvas and resets its transform, so every frame starts empty.
  // The scaling below must come afterwards.
  canvas.width = clientWidth * devicePixelRatio;
  canvas.height = clientHeight * devicePixelRatio;
  // The smaller ratio makes the whole drawing fit, and the rest becomes equal margins. A 100 × 100
  // file in a 400 × 200 canvas gets scale 2 and 100 pixels on the left and right.
  const scale = Math.min(canvas.width / file.w, canvas.height / file.h);
  context.translate((canvas.width - file.w * scale) / 2, (canvas.height - file.h * scale) / 2);
  context.scale(scale, scale);
  drawLayers(context, file.layers, file, frame);
}
