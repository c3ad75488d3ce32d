const still = <Value>(k: Value) => ({a: 0, k}) as const;

/** A Lottie animation of one second: a bar that rises and falls back. */
export const risingBar = {
  v: '5.7.5',
  fr: 30,
  ip: 0,
  op: 30,
  w: 100,
  h: 100,
  assets: [],
  layers: [
    {
      ind: 1,
      ty: 4,
      ip: 0,
      op: 30,
      st: 0,
      ks: {
        p: {a: 1, k: [50, 0, 50].map((y, step) => ({t: step * 15, s: [0, y]}))},
        a: still([0, 0]),
        s: still([100, 100]),
        r: still(0),
        o: still(100),
      },
      shapes: [
        {ty: 'rc', p: still([50, 25]), s: still([60, 16]), r: still(0)},
        {ty: 'fl', c: still([0.95, 0.69, 0.24, 1]), o: still(100)},
      ],
    },
  ],
};
