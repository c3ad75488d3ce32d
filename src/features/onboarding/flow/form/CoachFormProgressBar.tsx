/*
 * Shows the name of the current section above a progress bar, with a dot at each boundary between
 * sections. All values come from the form's stepper, so the bar must be rendered inside the form's
 * provider.
 */
import {CoachFormSectionType} from '@/api/schemaTypes.generated';
import {
  type FormSection,
  getWeightedSectionProgress,
  MERGED_HEALTH_ASSESSMENT_SECTION_TYPE,
  useCoachFormContext,
} from '@/features/coach-forms/engine';
import {useMobileTranslation} from '@/i18n';
import {Circle, MaterialIcons, ProgressBar, Stack, Text, YStack} from '@/ui';

/**
 * Types without an entry are allowed and give an empty label.
 */
const labelKeys: {[Type in NonNullable<FormSection['type']>]?: string} = {
  [CoachFormSectionType.Activity]: 'activity',
  [CoachFormSectionType.CheckIn]: 'check_in',
  [CoachFormSectionType.Custom]: 'custom',
  [CoachFormSectionType.LifeStyle]: 'lifestyle',
  [CoachFormSectionType.Nutrition]: 'nutrition',
  [CoachFormSectionType.Physiology]: 'physiology',
  [MERGED_HEALTH_ASSESSMENT_SECTION_TYPE]: 'healthAssessment',
};

export function CoachFormProgressBar() {
  const {t} = useMobileTranslation({keyPrefix: 'questionnaire.section'});
  const {totalSteps, currentSection, progress, sections} = useCoachFormContext().stepper;
  // A single step has no progress to show.
  if (totalSteps === 1) return null;
  const labelKey = currentSection?.type && labelKeys[currentSection.type];
  const label = labelKey ? t(labelKey) : '';
  return (
    <YStack px="$16" pt="$8" pb="$16" gap="$16">
      <Text ta="center">{label.toUpperCase()}</Text>
      <Stack>
        <ProgressBar progress={progress * 100} accessibilityLabel={label || undefined} />
        {sections.slice(1).map((section, index) => {
          // `slice(1)` skips the first section, so `index + 1` is the section's real position.
          // Four sections give three dots, for positions 1, 2 and 3.
          const boundary = getWeightedSectionProgress(index + 1, sections.length);
          return <Dot key={section.id} boundary={boundary} isReached={boundary < progress} />;
        })}
      </Stack>
    </YStack>
  );
}

/** Vertical centre of the bar, in pixels. */
const CENTER_Y = 4;

interface DotProps {
  /** Position between two sections, from 0 to 1. */
  boundary: number;
  /**
   * False when progress is exactly on the boundary, because the comparison is strict.
   */
  isReached: boolean;
}

function Dot({boundary, isReached}: DotProps) {
  // Half of this is subtracted to centre the dot on its point. A reached dot of 20 gets a left
  // margin of -10 and a top of 4 - 10 = -6; one of 12 gets -6 and -2.
  const diameter = isReached ? 20 : 12;
  return (
    <Circle
      size={diameter}
      bg={isReached ? '$iconSquareGrey' : '$badgeInactive'}
      position="absolute"
      left={`${boundary * 100}%`}
      ml={-diameter / 2}
      top={CENTER_Y - diameter / 2}
    >
      {isReached && <MaterialIcons name="check" size={18} color="white" />}
    </Circle>
  );
}
