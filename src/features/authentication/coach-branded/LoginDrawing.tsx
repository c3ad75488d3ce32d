import {SvgXml} from 'react-native-svg';

import {AppEnv} from '@/core/env';
import {WINDOW_HEIGHT} from '@/platform/windowSize';
import {Circle, Illustration, Square, Stack} from '@/ui';

const SIDE = WINDOW_HEIGHT / 2.75;
/** Below this the shoes, which have a size of their own, would outgrow their circle. */
const SIDE_FOR_SHOES = 280;

/** The coach's own drawing, or the one that comes with the app. */
export function LoginDrawing() {
  if (AppEnv.loginSvgXml) return <SvgXml xml={AppEnv.loginSvgXml} width={SIDE} height={SIDE} />;
  return (
    <Square size={SIDE}>
      <Circle size={SIDE * 0.72} position="absolute" backgroundColor="$coachPrimary" opacity={0.12} />
      <Stack style={{transform: [{scale: Math.min(SIDE / SIDE_FOR_SHOES, 1)}]}}>
        <Illustration name="ShoesIllustration" />
      </Stack>
    </Square>
  );
}
