import {useEffect, useState} from 'react';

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
export const useFlame = createDrawing(() => import('./flame'));
export const useSnowflake = createDrawing(() => import('./snowflake'));
