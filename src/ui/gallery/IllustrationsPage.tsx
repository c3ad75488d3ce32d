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

const faces = [TerribleEmojiIcon, BadEmojiIcon, OkayEmojiIcon, GoodEmojiIcon, AmazingEmojiIcon];

export default function IllustrationsPage() {
  return (
    <>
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
