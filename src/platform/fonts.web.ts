import {Asset} from 'expo-asset';

// A browser downloads them at every first visit: the compressed files with the letters of the app's languages alone, and one
// file for all weights of Inter.
const INTER = require('@fontsource-variable/inter/files/inter-latin-wght-normal.woff2') as number;
const ROBOTO = require('@fontsource/roboto/files/roboto-latin-500-normal.woff2') as number;

const WEIGHTS = {
  'Inter-Regular': '400',
  'Inter-Medium': '500',
  'Inter-SemiBold': '600',
  'Inter-Bold': '700',
  'Inter-Black': '900',
  'Roboto-Medium': '500',
};

export const fonts: Record<string, number> = Object.fromEntries(
  Object.keys(WEIGHTS).map(name => [name, name.startsWith('Inter') ? INTER : ROBOTO]),
);

/** A text names its weight by the font: each name stands for one weight, whatever the file could do. */
export async function loadFonts() {
  await Promise.all(
    Object.entries(WEIGHTS).map(async ([name, weight]) => {
      const face = new FontFace(name, `url(${Asset.fromModule(fonts[name]!).uri})`, {weight});
      document.fonts.add(face);
      // The browser fetches the other one when a text first needs it.
      if (fonts[name] === INTER) await face.load();
    }),
  );
}
