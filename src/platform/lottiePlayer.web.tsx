import {useEffect, useImperativeHandle, useRef} from 'react';

import {drawFrame, type LottieFile} from './lottieDrawing.web';
import type {LottiePlayerProps} from './lottiePlayer.types';

/** The package's own player for browsers downloads more than the rest of the app; ours knows what our files use. */
export function LottiePlayer({ref, source, speed = 1, style}: LottiePlayerProps) {
  const canvas = useRef<HTMLCanvasElement>(null);
  const request = useRef(0);
  useEffect(() => () => cancelAnimationFrame(request.current), []);

  const play = () => {
    const file = source as LottieFile;
    const start = performance.now();
    const drawNow = (now: number) => {
      const frame = Math.min(file.ip + (Math.max(now - start, 0) / 1000) * file.fr * speed, file.op - 1);
      if (canvas.current) drawFrame(canvas.current, file, frame);
      if (frame < file.op - 1) request.current = requestAnimationFrame(drawNow);
    };
    cancelAnimationFrame(request.current);
    request.current = requestAnimationFrame(drawNow);
  };
  useImperativeHandle(ref, () => ({play}));

  return <canvas ref={canvas} style={style as React.CSSProperties} />;
}
