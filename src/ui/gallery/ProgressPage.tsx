/*
 * Drives bars, circles and a stepper from one slider, so that their progress can be compared at
 * the same value. The inverted stepper at the end is fixed and does not follow.
 */
import {Slider} from '../controls/Slider';
import {Stack, XStack} from '../layout/Stack';
import {ProgressBar} from '../progress/ProgressBar';
import {ProgressCircle} from '../progress/ProgressCircle';
import {Stepper} from '../progress/Stepper';
import {Text} from '../text/Text';
import {WithState} from './samples';

export default function ProgressPage() {
  // Bars and circles take percent, the stepper a fraction. At 7 tenths the bars and the first
  // circle get 70, the second circle gets the remaining 30, and the current step gets 0.7.
  return (
    <WithState start={5}>
      {(tenths, setTenths) => (
        <>
          <Slider value={tenths} onChange={setTenths} accessibilityLabel="Progress" />
          <ProgressBar progress={tenths * 10} />
          <ProgressBar progress={tenths * 10} progressColor="$dataVisPrimary" />
          <XStack gap="$16" alignItems="center">
            <ProgressCircle size={73} width={6} progress={tenths * 10}>
              <Text variant="subtitle2Bold">{`${tenths * 10} %`}</Text>
            </ProgressCircle>
            <ProgressCircle size={48} width={4} progress={100 - tenths * 10} />
          </XStack>
          <Stepper steps={4} currentStep={2} currentStepProgress={tenths / 10} />
          <Stack padding="$16" borderRadius="$12" backgroundColor="$surfaceInvert">
            <Stepper inverted steps={3} currentStep={1} />
          </Stack>
        </>
      )}
    </WithState>
  );
}
