/* oxlint-disable vexia/no-raw-colors -- emoji look the same in every brand */

/** A Bézier curve. `before` and `after` are the control points of each point, relative to it. */
export interface Outline {
  /**
   * The three lists run in parallel: index `i` in each belongs to the same point, so they must
   * stay equally long.
   */
  points: [number, number][];
  before: [number, number][];
  after: [number, number][];
  /**
   * Joins the last point to the first, using the last `after` and the first `before`.
   */
  isClosed: boolean;
}

export interface Shape {
  outline: Outline;
  /**
   * Must be `#` and six hex digits, because `getEmojiAnimation` reads the channels from fixed
   * positions.
   */
  color: string;
  /** Draws a line of this width. Without it, the outline is filled. */
  lineWidth?: number;
}

/** Width and height of the drawings. Shapes are ordered from back to front. */
export const SIDE = 64;

export interface EmojiDrawing {
  /**
   * Drawn behind every moving shape, whatever the order within the two lists.
   */
  still: Shape[];
  /**
   * All of these move as one, around the same `centre`.
   */
  moving: Shape[];
  /** Keyframes of the moving part, with `at` from 0 to 1. */
  motion: {at: number; scale?: number; turn?: number; up?: number}[];
  /** The origin of rotation and scaling. */
  centre: [number, number];
}

/** Parses an SVG path with absolute `M`, `L`, `C` and `Z` commands. */
function outline(path: string): Outline {
  const points: [number, number][] = [];
  const before: [number, number][] = [];
  const after: [number, number][] = [];
  // `Z` ends a match without being part of it, so it can't end up among the numbers. Each command
  // letter yields a single point, so a path has to repeat the letter for each segment.
  for (const [, command, rest = ''] of path.matchAll(/([MLC])([^MLCZ]*)/g)) {
    const numbers = rest
      .trim()
      .split(/[\s,]+/)
      .map(Number);
    // The end point comes last in `M`, `L` and `C` alike.
    const [x = 0, y = 0] = numbers.slice(-2);
    const last = points.at(-1);
    if (command === 'C' && last) {
      const [outX = 0, outY = 0, inX = 0, inY = 0] = numbers;
      // The first control point of a `C` belongs to the previous point, whose `after` was only a
      // placeholder until now. For `M14 28 C16 20 24 20 26 28`, the first point gets `after` [2,
      // -8] and the second gets `before` [-2, -8].
      after[after.length - 1] = [outX - last[0], outY - last[1]];
      before.push([inX - x, inY - y]);
    } else {
      // Without control points, the segment becomes a straight line.
      before.push([0, 0]);
    }
    points.push([x, y]);
    // Stays zero unless a `C` follows.
    after.push([0, 0]);
  }
  const isClosed = path.endsWith('Z');
  const [first, last] = [points[0], points.at(-1)];
  // `heart` starts and ends at 32 57, for example. Keeping both points would add a curve of zero
  // length when the outline is closed. A path that ends elsewhere, such as `sleeve`, keeps all its
  // points and is closed by a straight line.
  if (isClosed && points.length > 1 && first?.[0] === last?.[0] && first?.[1] === last?.[1]) {
    // The last point repeats the first.
    points.pop();
    after.pop();
    // The incoming control point of the dropped point moves to the first one, or the last curve
    // would lose its shape. For `heart`, that is [54 - 32, 43 - 57] = [22, -14].
    before[0] = before.pop()!;
  }
  return {points, before, after, isClosed};
}

/**
 * Length of a control point's offset relative to the radius, with which four cubic curves come
 * very close to an ellipse.
 */
const ROUND = 0.5523;

/**
 * `width` and `height` are radii, measured from the centre `x`, `y`. The points run clockwise from
 * the top.
 */
function ellipse(x: number, y: number, width: number, height = width): Outline {
  const [a, b] = [width * ROUND, height * ROUND];
  return {
    points: [
      [x, y - height],
      [x + width, y],
      [x, y + height],
      [x - width, y],
    ],
    before: [
      [-a, 0],
      [0, -b],
      [a, 0],
      [0, b],
    ],
    after: [
      [a, 0],
      [0, b],
      [-a, 0],
      [0, -b],
    ],
    isClosed: true,
  };
}

const move = (list: [number, number][], change: (x: number, y: number) => [number, number]) =>
  list.map(([x, y]) => change(x, y));

/**
 * Scales first and then moves. Only the points are moved, as the control points are relative to
 * them: with 5, 12 and 0.38, the heart's tip at 32 57 lands at 17.16 33.66, and its offset of 22
 * becomes 8.36.
 */
const placed = ({points, before, after, isClosed}: Outline, x: number, y: number, scale: number): Outline => ({
  points: move(points, (ownX, ownY) => [x + ownX * scale, y + ownY * scale]),
  before: move(before, (ownX, ownY) => [ownX * scale, ownY * scale]),
  after: move(after, (ownX, ownY) => [ownX * scale, ownY * scale]),
  isClosed,
});

/**
 * Flips the outline across the vertical middle of the drawing: x 14 becomes 50, while a relative
 * offset of 2 becomes -2.
 */
const mirrored = ({points, before, after, isClosed}: Outline): Outline => ({
  points: move(points, (x, y) => [SIDE - x, y]),
  before: move(before, (x, y) => [-x, y]),
  after: move(after, (x, y) => [-x, y]),
  isClosed,
});

const SKIN = '#ffcb4c';
const SHADE = '#e9a53a';
const DARK = '#664500';
const RED = '#e8364f';
const TEAR = '#5dadec';
const SLEEVE = '#3f7fd1';

const heart = outline(
  'M32 57 C10 43 4 31 4 21 C4 12 11 6 19 6 C25 6 30 9 32 14 C34 9 39 6 45 6 C53 6 60 12 60 21 C60 31 54 43 32 57 Z',
);
/**
 * With a radius of 29 it spans 3 to 61, which leaves a margin of 3 on each side.
 */
const face: Shape = {outline: ellipse(32, 32, 29), color: SKIN};
/**
 * The dark mouth comes first, so that the white shape is drawn on top of it.
 */
const laugh: Shape[] = [
  {outline: outline('M14 36 C22 39 42 39 50 36 C50 48 42 55 32 55 C22 55 14 48 14 36 Z'), color: DARK},
  {
    outline: outline('M17 38.5 C25 41 39 41 47 38.5 C47 42 46 44 45 45 C37 46.5 27 46.5 19 45 C18 44 17 42 17 38.5 Z'),
    color: '#ffffff',
  },
];
const closedEye = outline('M14 28 C16 20 24 20 26 28');
const closedEyes: Shape[] = [closedEye, mirrored(closedEye)].map(eye => ({outline: eye, color: DARK, lineWidth: 3.5}));
const tear = outline('M13 30 C4 33 0 41 4 46 C9 51 16 45 15 31 C15 30 14 30 13 30 Z');
/**
 * The straight inner edge is at 31.5 and its mirror image at 32.5. The line at x 32 in '🙏' is
 * drawn over the gap between them.
 */
const hand = outline('M31.5 5 C28 4 25 7 25 11 L22 30 C17 33 15 38 15 44 L12 52 L23 59 C29 55 31.5 50 31.5 45 Z');
const sleeve = outline('M11 50 L24 58 L19 63 L4 63 Z');

/**
 * Steps list only what differs from rest, so a missing `up` or `turn` returns to 0. A positive
 * `up` raises the drawing and a positive `turn` is clockwise, in degrees. Starting and ending at
 * rest makes the last frame match the static drawing.
 */
const nod = [{at: 0}, {at: 0.25, up: -3, turn: -8}, {at: 0.5, up: 2, turn: 8}, {at: 0.75, turn: -4}, {at: 1}];

/**
 * Used as the key of the drawing too, so a heart without the variation selector finds none.
 */
const HEART = '\u2764\ufe0f';

/** The reactions in the menu, in order. */
export const REACTION_LIST = ['🙏', HEART, '😍', '👍', '💪', '😂'] as const;
/** Older messages may still contain them. */
export const DEPRECATED_REACTION_LIST = ['😊'] as const;

export const emojiDrawings: Record<string, EmojiDrawing> = {
  '🙏': {
    still: [],
    moving: [
      {outline: sleeve, color: SLEEVE},
      {outline: mirrored(sleeve), color: SLEEVE},
      {outline: hand, color: SKIN},
      {outline: mirrored(hand), color: SKIN},
      {outline: outline('M32 8 L32 46'), color: SHADE, lineWidth: 2},
    ],
    motion: [
      {at: 0},
      {at: 0.25, turn: -12, up: 3},
      {at: 0.5, turn: 0, up: -2, scale: 1.1},
      {at: 0.75, turn: -6},
      {at: 1},
    ],
    centre: [32, 60],
  },
  [HEART]: {
    still: [],
    moving: [{outline: heart, color: RED}],
    motion: [{at: 0}, {at: 0.2, scale: 1.12}, {at: 0.4, scale: 0.88}, {at: 0.6, scale: 1.12}, {at: 1}],
    centre: [32, 34],
  },
  '😍': {
    still: [face, ...laugh],
    moving: [
      {outline: placed(heart, 5, 12, 0.38), color: RED},
      {outline: placed(heart, 34.7, 12, 0.38), color: RED},
    ],
    motion: [{at: 0}, {at: 0.2, scale: 1.2}, {at: 0.4, scale: 0.9}, {at: 0.6, scale: 1.2}, {at: 1}],
    centre: [32, 24],
  },
  '👍': {
    still: [],
    moving: [
      {outline: outline('M4 29 L16 29 L16 58 L4 58 Z'), color: SLEEVE},
      {
        outline: outline(
          'M18 31 C25 27 28 20 29 9 C29 3 39 3 40 12 C40 17 39 21 38 25 L53 25 C60 25 61 33 56 35 C60 37 59 44 54 45 C57 47 56 53 51 53 C52 57 49 59 46 59 L28 59 C23 59 20 57 18 55 Z',
        ),
        color: SKIN,
      },
      {outline: outline('M44 35 L55 35'), color: SHADE, lineWidth: 2},
      {outline: outline('M43 45 L53 45'), color: SHADE, lineWidth: 2},
      {outline: outline('M42 53 L50 53'), color: SHADE, lineWidth: 2},
    ],
    motion: [{at: 0}, {at: 0.3, turn: -18, up: 3}, {at: 0.55, turn: 8}, {at: 0.8, turn: -3}, {at: 1}],
    centre: [16, 56],
  },
  '💪': {
    still: [],
    moving: [
      {
        outline: outline(
          'M17 6 C23 2 33 3 36 8 C39 13 36 19 31 20 C29 25 29 29 30 33 C36 26 47 25 54 31 C62 38 63 49 58 57 C46 62 22 63 8 55 C2 44 5 18 17 6 Z',
        ),
        color: SKIN,
      },
      {outline: outline('M30 33 C27 38 23 40 18 40'), color: SHADE, lineWidth: 2.5},
      {outline: outline('M22 12 L31 20'), color: SHADE, lineWidth: 2.5},
      {outline: outline('M40 44 C44 40 49 40 53 44'), color: SHADE, lineWidth: 2.5},
    ],
    motion: [
      {at: 0},
      {at: 0.3, turn: -10, scale: 1.08},
      {at: 0.5, turn: 8},
      {at: 0.75, turn: -6, scale: 1.08},
      {at: 1},
    ],
    centre: [32, 58],
  },
  '😂': {
    still: [],
    moving: [face, ...laugh, ...closedEyes, {outline: tear, color: TEAR}, {outline: mirrored(tear), color: TEAR}],
    motion: nod,
    centre: [32, 32],
  },
  '😊': {
    still: [],
    moving: [
      face,
      ...closedEyes,
      {outline: ellipse(13, 36, 6, 4), color: '#ff9a76'},
      {outline: ellipse(51, 36, 6, 4), color: '#ff9a76'},
      {outline: outline('M20 41 C25 49 39 49 44 41'), color: DARK, lineWidth: 3.5},
    ],
    motion: nod,
    centre: [32, 32],
  },
};
