import {useEffect, useImperativeHandle, useRef} from 'react';
import {StyleSheet, View} from 'react-native';

import {drawFrame, type LottieFile} from './lottieDrawing.web';
import type {LottiePlayerProps} from './lottiePlayer.types';
import {lottiePlayerStyle} from './lottiePlayerStyle';

/** The package's own player for browsers downloads more than the rest of the app; ours knows what our files use. */
export function LottiePlayer({
  ref,
  source,
  speed = 1,
  isLooping = false,
  autoPlay = false,
  isCovering = false,
  style,
}: LottiePlayerProps) {
  const file = source as LottieFile;
  const canvas = useRef<HTMLCanvasElement>(null);
  const request = useRef(0);
  const shown = useRef(file.ip);

  const show = (frame: number) => {
    shown.current = frame;
    if (canvas.current) drawFrame(canvas.current, file, frame);
  };
  const play = () => {
    const start = performance.now();
    const length = file.op - file.ip;
    const showNow = (now: number) => {
      const passed = (Math.max(now - start, 0) / 1000) * file.fr * speed;
      const isOver = !isLooping && passed >= length - 1;
      show(file.ip + (isOver ? length - 1 : passed % length));
      if (!isOver) request.current = requestAnimationFrame(showNow);
    };
    cancelAnimationFrame(request.current);
    request.current = requestAnimationFrame(showNow);
  };
  const reset = () => {
    cancelAnimationFrame(request.current);
    show(file.ip);
  };
  useImperativeHandle(ref, () => ({play, reset}));

  useEffect(() => {
    if (autoPlay) play();
    return () => cancelAnimationFrame(request.current);
    // oxlint-disable-next-line react/exhaustive-deps -- a player starts once
  }, []);

  // Gives the canvas the animation's proportions, and draws what it shows anew.
  useEffect(() => {
    const box = canvas.current?.parentElement;
    if (!box) return;
    const observer = new ResizeObserver(() => {
      const [across, down] = [box.clientWidth / file.w, box.clientHeight / file.h];
      const scale = isCovering ? Math.max(across, down) : Math.min(across, down);
      Object.assign(canvas.current?.style ?? {}, {width: `${file.w * scale}px`, height: `${file.h * scale}px`});
      show(shown.current);
    });
    observer.observe(box);
    return () => observer.disconnect();
    // oxlint-disable-next-line react/exhaustive-deps -- `show` only reads what is listed
  }, [file, isCovering]);

  return (
    <View style={[styles.box, lottiePlayerStyle(source, style)]}>
      <canvas ref={canvas} style={canvasStyle} />
    </View>
  );
}

const styles = StyleSheet.create({box: {alignItems: 'center', justifyContent: 'center', overflow: 'hidden'}});
const canvasStyle = {flexShrink: 0} as const;
