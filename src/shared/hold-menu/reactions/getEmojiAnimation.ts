/*
 * Converts emoji drawings to Lottie animations in memory. The moving and still shapes become one
 * layer each, and the drawing's motion steps become keyframes of the moving layer. Each animation
 * is built on first request and then shared, so callers must not modify the returned object.
 */
import {type EmojiDrawing, emojiDrawings, type Shape, SIDE} from './emojiDrawings';

const FRAMES_PER_SECOND = 60;
/**
 * At 60 frames per second, 72 frames last 1.2 seconds.
 */
const FRAMES = 72;

/**
 * Lottie colours range from 0 to 1: `#ffcb4c` becomes about [1, 0.8, 0.3].
 */
const rgb = (color: string) => [1, 3, 5].map(start => parseInt(color.slice(start, start + 2), 16) / 255);
/**
 * A property that isn't animated; `a: 1` marks one with keyframes.
 */
const fixed = <Value>(value: Value) => ({a: 0, k: value});
const identityTransform = {
  o: fixed(100),
  r: fixed(0),
  p: fixed([0, 0, 0]),
  a: fixed([0, 0, 0]),
  s: fixed([100, 100, 100]),
};

function group({outline: {points, before, after, isClosed}, color, lineWidth}: Shape) {
  const paint = {c: fixed([...rgb(color), 1]), o: fixed(100)};
  return {
    ty: 'gr',
    it: [
      {ty: 'sh', ks: fixed({v: points, i: before, o: after, c: isClosed})},
      lineWidth ? {ty: 'st', ...paint, w: fixed(lineWidth), lc: 2, lj: 2} : {ty: 'fl', ...paint, r: 1},
      {ty: 'tr', ...identityTransform, sk: fixed(0), sa: fixed(0)},
    ],
  };
}

/** Creates an eased Lottie property from the drawing's motion steps. */
function createKeyframes({motion}: EmojiDrawing, valueAt: (step: EmojiDrawing['motion'][number]) => number[]) {
  const keyframes = motion.map((step, index) => {
    // `at` 1 falls on frame 71, the last one shown, as `op` is exclusive. `at` 0.25 is rounded
    // from 17.75 to 18.
    const keyframe = {t: Math.round(step.at * (FRAMES - 1)), s: valueAt(step)};
    // The easing describes the way to the next keyframe, so the last one has none.
    return index === motion.length - 1 ? keyframe : {...keyframe, o: {x: [0.4], y: [0]}, i: {x: [0.6], y: [1]}};
  });
  return {a: 1, k: keyframes};
}

function createAnimation(drawing: EmojiDrawing) {
  // Serves as both anchor and resting position, so the shapes turn and scale around it without
  // being displaced.
  const [x, y] = drawing.centre;
  const moving = {
    o: fixed(100),
    a: fixed([x, y, 0]),
    p: createKeyframes(drawing, ({up = 0}) => [x, y - up, 0]),
    r: createKeyframes(drawing, ({turn = 0}) => [turn]),
    s: createKeyframes(drawing, ({scale = 1}) => [scale * 100, scale * 100, 100]),
  };
  // Lottie draws the first shape on top, whereas drawings are ordered from back to front, hence
  // the reversal.
  const layer = (ind: number, ks: object, shapes: Shape[]) => ({
    ddd: 0,
    ind,
    ty: 4,
    sr: 1,
    ks,
    ao: 0,
    shapes: shapes.map(group).toReversed(),
    ip: 0,
    op: FRAMES,
    st: 0,
    bm: 0,
  });
  // The first layer is on top, so the moving shapes cover the still ones.
  const layers = [layer(1, moving, drawing.moving), layer(2, identityTransform, drawing.still)];
  return {v: '5.7.0', fr: FRAMES_PER_SECOND, ip: 0, op: FRAMES, w: SIDE, h: SIDE, ddd: 0, assets: [], layers};
}

const animations = new Map<string, object>();

/** A Lottie animation of the emoji, or undefined if we have no drawing. */
export function getEmojiAnimation(emoji: string) {
  const drawing = emojiDrawings[emoji];
  if (drawing && !animations.has(emoji)) animations.set(emoji, createAnimation(drawing));
  return animations.get(emoji);
}
