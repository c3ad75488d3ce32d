const still = <Value>(k: Value) => ({a: 0, k}) as const;
const inPlace = {p: still([0, 0]), a: still([0, 0]), s: still([100, 100]), r: still(0), o: still(100)};

const box = (width: number, height: number, color: number[], transform = inPlace) => ({
  ty: 'gr',
  it: [
    {ty: 'rc', p: still([0, 0]), s: still([width, height]), r: still(0)},
    {ty: 'fl', c: still(color), o: still(100)},
    {ty: 'tr', ...transform},
  ],
});

const layer = (ind: number, shapes: object[], position: object) => ({
  ind,
  ty: 4,
  ip: 0,
  op: 30,
  st: 0,
  ks: {...inPlace, p: position},
  shapes,
});

/** A Lottie animation of one second: a bar that rises over a sky and falls back. */
export const risingBar = {
  v: '5.7.5',
  fr: 30,
  ip: 0,
  op: 30,
  w: 100,
  h: 100,
  assets: [],
  layers: [
    layer(1, [box(60, 16, [0.95, 0.69, 0.24, 1])], {
      a: 1,
      k: [
        {t: 0, s: [50, 85]},
        {t: 15, s: [50, 15]},
        {t: 30, s: [50, 85]},
      ],
    }),
    layer(2, [box(100, 100, [0.61, 0.8, 0.98, 1])], still([50, 50])),
  ],
};
