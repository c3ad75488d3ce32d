/*
 * Shows the animation player in two set-ups, followed by the illustrations and brand marks. One
 * animation waits for the Play button, which reaches it through a ref, while the other starts by
 * itself and loops. The named illustrations come from illustrationNames, so an addition to that
 * list shows up here without a change.
 */
import {useRef} from 'react';

import {LottiePlayer} from '@/platform/lottiePlayer';
import type {LottiePlayerHandle} from '@/platform/lottiePlayer.types';

import flame from '../../../assets/animations/flame.json';
import {Button} from '../buttons/Button';
import {ErrorIllustration} from '../illustrations/ErrorIllustration';
import {Illustration, illustrationNames} from '../illustrations/Illustration';
import {MealErrorIllustration} from '../illustrations/MealErrorIllustration';
import {PoweredByVexiaIcon} from '../illustrations/PoweredByVexiaIcon';
import {VexiaMark} from '../illustrations/VexiaMark';
import {VexiaWordIcon} from '../illustrations/VexiaWordIcon';
import {VideoPlayIcon} from '../illustrations/VideoPlayIcon';
import {Stack, XStack} from '../layout/Stack';

export default function IllustrationsPage() {
  // Holds null until the player has mounted, hence the optional call in the button's handler: a
  // press before that does nothing.
  const waiting = useRef<LottiePlayerHandle>(null);
  // The light marks stand on an inverted surface, as white would vanish on a light page.
  return (
    <>
      <XStack gap="$12" alignItems="center">
        <Stack testID="waiting">
          <LottiePlayer ref={waiting} source={flame} style={{height: 80}} />
        </Stack>
        <Stack testID="covering" flex={1}>
          <LottiePlayer source={flame} isLooping autoPlay coversContainer style={{width: '100%', height: 80}} />
        </Stack>
        <Button text="Play" onPress={() => waiting.current?.play()} />
      </XStack>
      {illustrationNames.map(name => (
        <Illustration key={name} name={name} />
      ))}
      <ErrorIllustration />
      <MealErrorIllustration />
      <PoweredByVexiaIcon />
      <Stack bg="$surfaceInvert" p="$24" gap="$12" ai="center">
        <VexiaMark height={82} color="#fff" />
        <VexiaWordIcon height={17} />
        <VideoPlayIcon size="16" />
      </Stack>
    </>
  );
}
