/*
 * Shows the training tracker's settings and saves each change by a mutation. The full variant has
 * the default mode, the switch that remembers it and the timer sounds; the other has just the mode
 * and that switch. No value is kept in local state: the controls read the profile, and
 * updateTrackerSettings writes to the Apollo cache optimistically, which brings the new value back
 * to them.
 */
import {useMutation} from '@apollo/client/react';
import type {ReactNode} from 'react';

import {TrainingSettings_ProfileUpdateSettingsDocument as UpdateDocument} from '@/api/operations/training/TrainingSettings.generated';
import {TrainingTrackerMode, type TrainingTrackerSettingsInput} from '@/api/schemaTypes.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {Card, ListItem, Separator, Text, YStack} from '@/ui';

import {TrainingSettingsModeSelector} from './TrainingSettingsModeSelector';

interface TrainingSettingsProps {
  /** "select-mode" is displayed before a session starts. */
  variant: 'full' | 'select-mode';
}

/**
 * Each name is at once a field of the settings, the translation key of its title and, with
 * "Subtitle" appended, that of its subtitle. A new sound needs all three.
 */
const SOUNDS = ['setTimerCountdownSound', 'setTimerEndSound', 'restTimerEndSound'] as const;

/** Each change is saved immediately. */
export function TrainingSettings({variant}: TrainingSettingsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'training_tracker_settings'});
  const {trackerSettings, updateTrackerSettings} = useTrackerSettings();
  const isFull = variant === 'full';
  // Built once for both variants, which place it differently: as a plain row or in a card.
  const remember = (
    <SwitchItem
      title={t('remember_my_choice')}
      subtitle={t('remember_my_choice_subtitle')}
      checked={trackerSettings?.rememberTrackerMode}
      onChange={rememberTrackerMode => updateTrackerSettings({rememberTrackerMode})}
    />
  );

  return (
    <YStack gap="$16">
      <YStack gap="$4">
        <Text variant={isFull ? 'subtitle1Bold' : 'title1'} accessibilityRole="header">
          {t(isFull ? 'default_mode' : 'select_mode')}
        </Text>
        <Text variant="caption1" color="$textSecondary">
          {t('default_mode_subtitle')}
        </Text>
      </YStack>
      <TrainingSettingsModeSelector
        value={trackerSettings?.defaultTrackerMode ?? TrainingTrackerMode.Detailed}
        onChange={defaultTrackerMode => updateTrackerSettings({defaultTrackerMode})}
      />
      {isFull ? (
        <YStack>
          {remember}
          <Separator my="$8" />
          <SettingItem title={t('timer_sounds')} subtitle={t('timer_sounds_subtitle')} />
          {SOUNDS.map(sound => (
            <SwitchItem
              key={sound}
              title={t(sound)}
              subtitle={t(`${sound}Subtitle`)}
              checked={trackerSettings?.[sound]}
              onChange={isOn => updateTrackerSettings({[sound]: isOn})}
            />
          ))}
        </YStack>
      ) : (
        <Card py={0}>{remember}</Card>
      )}
    </YStack>
  );
}

function useTrackerSettings() {
  const {profileId, settings} = useProfile();
  const {trainingTrackerSettings} = settings;
  const [update] = useMutation(UpdateDocument, {context: {canRetry: true, queueKey: 'trainingTrackerSettings'}});

  // Sends just the changed fields, but the optimistic response needs the complete settings. With
  // {rememberTrackerMode: true}, the other fields are therefore copied from the current ones. A
  // rejected mutation is swallowed here, so callers needn't wait for it or handle errors, and the
  // user sees no message from this code.
  const updateTrackerSettings = (changes: TrainingTrackerSettingsInput) => {
    // The type names and the profile's id let Apollo find the cached profile and merge the new
    // settings into it. Without current settings there is nothing to complete the response from,
    // so the controls don't change until the server has answered.
    const optimisticResponse = trainingTrackerSettings
      ? {
          profileUpdateSettings: {
            __typename: 'UpdateSettingsPayload' as const,
            profile: {
              __typename: 'Profile' as const,
              id: profileId,
              settings: {
                __typename: 'ProfileSettings' as const,
                trainingTrackerSettings: {...trainingTrackerSettings, ...changes},
              },
            },
          },
        }
      : undefined;
    // If the update fails, Apollo restores the saved value.
    update({variables: {settings: {trainingTrackerSettings: changes}}, optimisticResponse}).catch(() => undefined);
  };
  return {trackerSettings: trainingTrackerSettings, updateTrackerSettings};
}

/**
 * Without an endComponent the item is plain text, as in the heading above the sounds.
 */
interface SettingItemProps {
  title: string;
  subtitle: string;
  endComponent?: ReactNode;
}

const SettingItem = ({title, subtitle, endComponent}: SettingItemProps) => (
  <ListItem
    px={0}
    title={<ListItem.Title variant="subtitle1">{title}</ListItem.Title>}
    subtitle={<ListItem.Subtitle numberOfLines={4}>{subtitle}</ListItem.Subtitle>}
    endComponent={endComponent}
    showDivider={false}
  />
);

/**
 * The switch takes the place of endComponent, so callers can't pass one.
 */
interface SwitchItemProps extends Omit<SettingItemProps, 'endComponent'> {
  checked: boolean | null | undefined;
  onChange: (isOn: boolean) => void;
}

/**
 * A setting that is null or not loaded shows as off. The title is repeated as the switch's label,
 * since the switch has no text of its own for screen readers.
 */
const SwitchItem = ({checked, onChange, ...item}: SwitchItemProps) => (
  <SettingItem
    {...item}
    endComponent={<ListItem.Switch checked={checked ?? false} aria-label={item.title} onCheckedChange={onChange} />}
  />
);
