import {useRef} from 'react';

import {LottiePlayer} from '@/platform/lottiePlayer';
import type {LottiePlayerHandle} from '@/platform/lottiePlayer.types';

import {Button} from '../buttons/Button';
import {AmazingEmojiIcon} from '../illustrations/AmazingEmojiIcon';
import {BadEmojiIcon} from '../illustrations/BadEmojiIcon';
import {ErrorIllustration} from '../illustrations/ErrorIllustration';
import {FlameEmojiIcon} from '../illustrations/FlameEmojiIcon';
import {GoodEmojiIcon} from '../illustrations/GoodEmojiIcon';
import {Illustration, illustrationNames} from '../illustrations/Illustration';
import {MealErrorIllustration} from '../illustrations/MealErrorIllustration';
import {OkayEmojiIcon} from '../illustrations/OkayEmojiIcon';
import {PoweredByVexiaIcon} from '../illustrations/PoweredByVexiaIcon';
import {StarEmojiIcon} from '../illustrations/StarEmojiIcon';
import {TerribleEmojiIcon} from '../illustrations/TerribleEmojiIcon';
import {VexiaMark} from '../illustrations/VexiaMark';
import {VexiaWordIcon} from '../illustrations/VexiaWordIcon';
import {VideoPlayIcon} from '../illustrations/VideoPlayIcon';
import {Stack, XStack} from '../layout/Stack';
import {risingBar} from './risingBar';

const faces = [TerribleEmojiIcon, BadEmojiIcon, OkayEmojiIcon, GoodEmojiIcon, AmazingEmojiIcon];

export default function IllustrationsPage() {
  return (
    <>
      <Animations />
      {illustrationNames.map(name => (
        <Illustration key={name} name={name} />
      ))}
      <ErrorIllustration />
      <MealErrorIllustration />
      {[false, true].map(disabled => (
        <XStack key={String(disabled)} gap="$12">
          {faces.map(Face => (
            <Face key={Face.name} disabled={disabled} />
          ))}
          <StarEmojiIcon disabled={disabled} />
          <FlameEmojiIcon disabled={disabled} color="#EB8C00" />
          <FlameEmojiIcon disabled={disabled} color="#E55B43" size={14} />
        </XStack>
      ))}
      <PoweredByVexiaIcon />
      <Stack bg="$surfaceInvert" p="$24" gap="$12" ai="center">
        <VexiaMark height={82} color="#fff" />
        <VexiaWordIcon height={17} />
        <VideoPlayIcon size="16" />
      </Stack>
    </>
  );
}

function Animations() {
  const waiting = useRef<LottiePlayerHandle>(null);
  return (
    <XStack gap="$12" alignItems="center">
      <Stack testID="waiting">
        <LottiePlayer ref={waiting} source={risingBar} style={{height: 80}} />
      </Stack>
      <Stack testID="covering" flex={1}>
        <LottiePlayer source={risingBar} isLooping autoPlay isCovering style={{width: '100%', height: 80}} />
      </Stack>
      <Button text="Play" onPress={() => waiting.current?.play()} />
    </XStack>
  );
}
