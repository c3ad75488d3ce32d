/*
 * Gives each celebration animation a hook whose dynamic import starts in an effect after the first
 * render that needs it. The loaded value is kept in a closure shared by the components that use
 * the same hook, so a later mount has it in its first render. After a failed load the state is
 * unchanged and the effect doesn't run again, so the next attempt comes with the next mount.
 */
import {useEffect, useState} from 'react';

import {recolor} from './recolor';

/**
 * `recolor` compares with `===`, so each fraction must equal the number in the JSON exactly: a
 * rounded 0.98 wouldn't match 250 / 255.
 */
const PEACH = [250 / 255, 185 / 255, 156 / 255] as const;
const LIGHT_BLUE = [155 / 255, 203 / 255, 250 / 255] as const;

/** Creates a hook that loads the animation on first use. It returns undefined until then, or if loading fails. */
function createLazyAnimation<Animation extends object>(load: () => Promise<Animation>) {
  let cached: Animation | undefined;
  return function useLazyAnimation() {
    const [animation, setAnimation] = useState(cached);
    useEffect(() => {
      if (animation) return;
      load().then(
        loaded => {
          cached = loaded;
          setAnimation(loaded);
        },
        (error: unknown) => console.warn(error), // the text is displayed without the animation
      );
    }, [animation]);
    return animation;
  };
}

export const useCheckMark = createLazyAnimation(async () => (await import('./checkMark')).checkMark);
export const useConfetti = createLazyAnimation(async () => (await import('./confetti')).confettiAnimation);
export const useFlame = createLazyAnimation(async () => {
  const {flameAnimation, flameBackdropAnimation} = await import('./flame');
  return {front: flameAnimation, backdrop: flameBackdropAnimation};
});
export const useSnowflake = createLazyAnimation(async () => {
  const {snowflakeAnimation, flameBackdropAnimation} = await import('./snowflake');
  // Recolouring copies the whole animation, so it belongs in the loader and not in a render.
  return {front: snowflakeAnimation, backdrop: recolor(flameBackdropAnimation, PEACH, LIGHT_BLUE)};
});
