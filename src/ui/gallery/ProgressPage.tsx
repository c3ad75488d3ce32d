import {useState} from 'react';

import {Button} from '../buttons/Button';
import {Stack, XStack} from '../layout/Stack';
import {ProgressBar} from '../progress/ProgressBar';
import {ProgressCircle} from '../progress/ProgressCircle';
import {Stepper} from '../progress/Stepper';
import {Text} from '../text/Text';

export default function ProgressPage() {
  const [progress, setProgress] = useState(50);
  const move = (by: number) => () => setProgress(Math.min(Math.max(progress + by, 0), 100));
  return (
    <>
      <XStack gap="$8">
        <Button size="md" colorVariant="secondary" text="Less" onPress={move(-25)} />
        <Button size="md" colorVariant="secondary" text="More" onPress={move(25)} />
      </XStack>
      <Text variant="title2">ProgressBar</Text>
      <ProgressBar progress={progress} accessibilityLabel="Weight goal" />
      <ProgressBar progress={progress} progressColor="$dataVisPrimary" accessibilityLabel="In the coach’s colour" />
      <Text variant="title2">ProgressCircle</Text>
      <XStack gap="$16" alignItems="center">
        <ProgressCircle size={73} width={6} progress={progress} accessibilityLabel="Tasks">
          <Text variant="subtitle2Bold">{`${progress} %`}</Text>
        </ProgressCircle>
        <ProgressCircle size={48} width={4} progress={100 - progress} accessibilityLabel="Left" />
      </XStack>
      <Text variant="title2">Stepper</Text>
      <Stepper steps={4} currentStep={2} currentStepProgress={progress / 100} accessibilityLabel="Sets" />
      <Stack padding="$16" borderRadius="$12" backgroundColor="$surfaceInvert">
        <Stepper inverted steps={3} currentStep={1} accessibilityLabel="Steps" />
      </Stack>
    </>
  );
}
