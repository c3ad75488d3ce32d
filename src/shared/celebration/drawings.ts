import {useEffect, useState} from 'react';

import {recolor} from './recolor';

const PEACH = [250 / 255, 185 / 255, 156 / 255] as const;
const LIGHT_BLUE = [155 / 255, 203 / 255, 250 / 255] as const;

/** A drawing that loads when it is first shown, and stays. Until then there is none, nor where it can't be had. */
function createDrawing<Drawing extends object>(load: () => Promise<Drawing>) {
  let drawing: Drawing | undefined;
  return function useDrawing() {
    const [shown, setShown] = useState(drawing);
    useEffect(() => {
      if (shown) return;
      load().then(
        loaded => {
          drawing = loaded;
          setShown(loaded);
        },
        (error: unknown) => console.warn(error), // the words are shown without it
      );
    }, [shown]);
    return shown;
  };
}

export const useCheckMark = createDrawing(async () => (await import('./checkMark')).checkMark);
export const useConfetti = createDrawing(async () => (await import('./confetti')).confettiAnimation);
export const useFlame = createDrawing(async () => {
  const {flameAnimation, flameBackdropAnimation} = await import('./flame');
  return {front: flameAnimation, backdrop: flameBackdropAnimation};
});
export const useSnowflake = createDrawing(async () => {
  const {snowflakeAnimation, flameBackdropAnimation} = await import('./snowflake');
  return {front: snowflakeAnimation, backdrop: recolor(flameBackdropAnimation, PEACH, LIGHT_BLUE)};
});
