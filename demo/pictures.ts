/*
 * Turns an image's id into an SVG drawing, so the id alone holds what is needed to draw it.
 * imageFile packs the scene, the name and an optional shape into a dotted id, and draw splits that
 * id again, calls the matching scene function and wraps the result in an svg element. The scene
 * functions ask a pick callback for their numbers, and draw seeds each number with the image's
 * name and the label of the part. Renaming an image or a part label therefore changes the seed
 * behind its look.
 */
import {seededNumber} from './ids';
import type {File} from './resolverTypes.generated';

/** The subject of a generated image. The image's name determines its colours. */
export type Scene = 'person' | 'meal' | 'workout' | 'landscape' | 'body' | 'logo';

/**
 * An id that doesn't start with this gets an empty scene in draw, which leads to null.
 */
const PREFIX = 'drawn.';

/** Height divided by width. Images without a shape are square. */
const SHAPES = {portrait: 4 / 3, wide: 9 / 16};
type Shape = keyof typeof SHAPES;

/** An image that is generated from its id. */
export const imageFile = (scene: Scene, name: string, shape?: Shape): File => ({
  id: `${PREFIX}${scene}.${name.replace(/[^\p{L}\d]+/gu, '-')}${shape ? `.${shape}` : ''}`,
  name: `${name}.svg`,
  mimeType: 'image/svg+xml',
  kind: 'image',
  createdAt: '2026-01-01T12:00:00.000Z',
  ...(shape && {metadata: {mediaOrientation: shape === 'portrait' ? 'portrait' : 'landscape'}}),
});

/**
 * The part label goes into the seed, so a scene that repeats a label asks for the same seed again.
 * The meal does this with 'turn' for its bites and the workout with 'plate' for its two plates.
 */
type Draw = (pick: (part: string, lowest: number, highest: number) => number, name: string) => string;

/**
 * Hues may pass 360, because CSS wraps them. A landscape with a sky of 200 gives its mountains
 * 390, which is displayed as 30.
 */
const hsl = (hue: number, saturation: number, light: number) => `hsl(${hue.toFixed(0)} ${saturation}% ${light}%)`;
const SKIN = ['#f2cdb0', '#e3b08a', '#c68a62', '#9a6642', '#6f4630'];
const HAIR = ['#2b211c', '#5a3b26', '#a5713f', '#d9b26a', '#7c7c80'];

// All scenes are 100 × 100 and cropped to the requested shape.
const SCENES: Record<Scene, Draw> = {
  person: pick => {
    // The bound of 4.99 keeps the rounded-down index between 0 and 4, the last of the five
    // colours. It has to change together with the length of SKIN, and the one below with HAIR.
    const skin = SKIN[Math.floor(pick('skin', 0, 4.99))];
    const hair = HAIR[Math.floor(pick('hair', 0, 4.99))];
    // Long hair is painted before the shoulders and the face, so that it lies behind them.
    const long = pick('length', 0, 1) > 0.5;
    return `<rect width="100" height="100" fill="${hsl(pick('back', 0, 360), 38, 80)}"/>
      ${long ? `<path d="M27 46a23 25 0 0 1 46 0v30H27z" fill="${hair}"/>` : ''}
      <path d="M12 104c0-24 16-33 38-33s38 9 38 33z" fill="${hsl(pick('shirt', 0, 360), 42, 42)}"/>
      <path d="M42 60h16v13a8 8 0 0 1-16 0z" fill="${skin}"/><ellipse cx="50" cy="46" rx="17" ry="20" fill="${skin}"/>
      <path d="M32 44c-2-26 38-26 36 0-4-9-11-13-19-13s-13 4-17 13z" fill="${hair}"/>
      <circle cx="43.5" cy="46" r="1.7" fill="#2a2a2a"/><circle cx="56.5" cy="46" r="1.7" fill="#2a2a2a"/>
      <path d="M44 55q6 5 12 0" fill="none" stroke="#8d3f35" stroke-width="1.8" stroke-linecap="round"/>`;
  },
  meal: pick => {
    const hue = pick('food', 10, 130);
    // Places nine bites on three rings, 6, 13 and 20 from the centre. Bite 5 reaches furthest,
    // with 20 + 8 = 28, which is exactly the radius of the plate's inner circle. The modulo keeps
    // hues below 150: with a hue of 100, bite 4 gets (100 + 148) % 150 = 98.
    const bites = Array.from({length: 9}, (_, index) => {
      const angle = index * 0.7 + pick('turn', 0, 6);
      const far = 6 + (index % 3) * 7;
      return `<ellipse cx="${(50 + Math.cos(angle) * far).toFixed(1)}" cy="${(50 + Math.sin(angle) * far).toFixed(1)}" rx="${(5 + (index % 2) * 3).toFixed(1)}" ry="5" fill="${hsl((hue + index * 37) % 150, 62, 52)}" transform="rotate(${index * 40} 50 50)"/>`;
    }).join('');
    return `<rect width="100" height="100" fill="${hsl(pick('table', 20, 60), 28, 82)}"/><ellipse cx="52" cy="54" rx="37" ry="37" fill="#0002"/>
      <circle cx="50" cy="50" r="37" fill="#fff"/><circle cx="50" cy="50" r="28" fill="${hsl(hue, 45, 88)}"/>${bites}`;
  },
  workout: pick => {
    const hue = pick('wall', 180, 260);
    const light = pick('light', 20, 80).toFixed(0);
    return `<defs><linearGradient id="g" x1="0" y1="0" x2="1" y2="1"><stop stop-color="${hsl(hue, 26, 38)}"/><stop offset="1" stop-color="${hsl(hue + 25, 34, 18)}"/></linearGradient></defs>
      <rect width="100" height="100" fill="url(#g)"/><path d="M${light} 0h18L40 100H-10z" fill="#fff1"/><rect y="74" width="100" height="26" fill="#0004"/>
      <g transform="rotate(${pick('tilt', -14, 14).toFixed(0)} 50 58)"><rect x="16" y="56" width="68" height="4" rx="2" fill="#d7dbe0"/>
      ${[22, 70].map(x => `<rect x="${x}" y="42" width="8" height="32" rx="3" fill="${hsl(pick('plate', 0, 360), 60, 55)}"/>`).join('')}
      ${[15, 80].map(x => `<rect x="${x}" y="47" width="5" height="22" rx="2" fill="#20242a"/>`).join('')}</g>`;
  },
  landscape: pick => {
    const hue = pick('sky', 15, 220);
    return `<defs><linearGradient id="g" x2="0" y2="1"><stop stop-color="${hsl(hue, 55, 68)}"/><stop offset="1" stop-color="${hsl(hue + 20, 65, 88)}"/></linearGradient></defs>
      <rect width="100" height="100" fill="url(#g)"/><circle cx="${pick('sun', 20, 80).toFixed(0)}" cy="34" r="9" fill="#fffc"/>
      <path d="M0 66 22 42l16 17 20-27 42 38v30H0z" fill="${hsl(hue + 190, 18, 48)}"/><path d="M0 78q28-16 54-4t46-6v32H0z" fill="${hsl(hue + 110, 26, 36)}"/>`;
  },
  body: (pick, name) => {
    // Looks for the letters anywhere in the name, so a name such as 'outside' gets the narrow
    // outline too.
    const side = name.includes('side');
    return `<rect width="100" height="100" fill="#e8e6e1"/><circle cx="50" cy="20" r="8" fill="#c68a62"/>
      <path d="${side ? 'M45 29h11l2 24-2 12 1 30H47l-2-30z' : 'M38 30h24l3 30-6 2-1 33h-7l-1-26-1 26h-7l-1-33-6-2z'}" fill="${hsl(pick('shirt', 0, 360), 20, 45)}"/>`;
  },
  logo: (pick, name) =>
    `<rect width="100" height="100" fill="${hsl(pick('back', 0, 360), 45, 38)}"/><path d="M20 74 42 34l12 20 8-12 18 32z" fill="#fff"/>
      <text x="50" y="92" font-family="sans-serif" font-size="11" font-weight="700" fill="#fffc" text-anchor="middle">${name.slice(0, 2).toUpperCase()}</text>`,
};

/** Generates the image with this id. Returns null if there is none. */
export function draw(id: string, width = 800, requestedHeight?: number): string | null {
  // imageFile replaces dots in names with hyphens, so the split is unambiguous:
  // 'drawn.meal.Green-soup.wide' gives 'meal', 'Green-soup' and 'wide'.
  const [scene = '', name = '', shape = ''] = id.startsWith(PREFIX) ? id.slice(PREFIX.length).split('.') : [];
  // A requested height wins over the shape. Otherwise 'wide' turns a width of 800 into 450, and an
  // unknown shape gives a square.
  const height = requestedHeight ?? Math.round(width * (Object.hasOwn(SHAPES, shape) ? SHAPES[shape as Shape] : 1));
  // An own-property check, because a plain lookup would also find inherited names such as
  // 'constructor'.
  if (!Object.hasOwn(SCENES, scene)) return null;
  const content = SCENES[scene as Scene](
    (part, lowest, highest) => seededNumber(`${name} ${part}`, lowest, highest),
    name,
  );
  // 'slice' scales the square scene until it covers the image and cuts off the rest evenly. At 800
  // × 450 the scene becomes 800 × 800 and loses 175 at the top and at the bottom.
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}" viewBox="0 0 100 100" preserveAspectRatio="xMidYMid slice">${content}</svg>`;
}
