/*
 * Lets the user pick one of the two tracker modes, each shown as a radio button with a preview.
 * The selection belongs to the parent: a press is reported through onChange, and the highlight and
 * the preview's animation move when the new value comes back as a prop.
 */
import type {ComponentType} from 'react';

import {TrainingTrackerMode} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {Stack, Text, XStack} from '@/ui';
import {lightImpact} from '@/ui/controls/lightImpact';

import {DetailedModePreview} from './DetailedModePreview';
import {ListModePreview} from './ListModePreview';

interface TrainingSettingsModeSelectorProps {
  value: TrainingTrackerMode;
  onChange: (mode: TrainingTrackerMode) => void;
}

const {Detailed, List} = TrainingTrackerMode;

/**
 * At most one option is selected, as both compare themselves with the same value.
 */
export const TrainingSettingsModeSelector = ({value, onChange}: TrainingSettingsModeSelectorProps) => (
  <XStack gap={20} accessibilityRole="radiogroup">
    <ModeOption mode={Detailed} Preview={DetailedModePreview} isSelected={value === Detailed} onChange={onChange} />
    <ModeOption mode={List} Preview={ListModePreview} isSelected={value === List} onChange={onChange} />
  </XStack>
);

interface ModeOptionProps {
  mode: TrainingTrackerMode;
  /** Animated while its mode is selected. */
  Preview: ComponentType<{isSelected: boolean}>;
  isSelected: boolean;
  onChange: (mode: TrainingTrackerMode) => void;
}

/**
 * The preview is hidden from screen readers, which get the mode's name as label instead. That name
 * is looked up by the enum's value, so a new mode needs a matching translation.
 */
function ModeOption({mode, Preview, isSelected, onChange}: ModeOptionProps) {
  const {t} = useMobileTranslation({keyPrefix: 'training_tracker_settings'});
  // Also runs when the selected mode is pressed again, so onChange can be called with the current
  // value.
  const select = () => {
    lightImpact();
    onChange(mode);
  };
  return (
    <Stack
      f={1}
      gap="$4"
      role="radio"
      aria-checked={isSelected}
      aria-label={t(`mode_${mode}`)}
      opacity={isSelected ? 1 : 0.7}
      onPress={select}
    >
      <Stack
        aria-hidden
        height={120}
        overflow="hidden"
        bg="$surfaceTertiary"
        borderRadius="$12"
        borderWidth={1}
        borderColor={isSelected ? '$controlsSelected' : '$controlsUnselected'}
      >
        <Preview isSelected={isSelected} />
      </Stack>
      <Text variant="subtitle2Bold" textAlign="center" color={isSelected ? '$textPrimary' : '$textSecondary'}>
        {t(`mode_${mode}`)}
      </Text>
    </Stack>
  );
}
