/*
 * Renders the settings step of story creation: a round preview of the media and the choice of a
 * highlight. It keeps no state of its own and reads and changes the choice through `highlight`.
 * The fields build on each other: the checkbox reveals the rest, the radio buttons pick the mode,
 * and the mode decides whether a text input or a select edits the same `name`.
 */
import {useMobileTranslation} from '@/i18n';
import {VideoView} from '@/platform/videoView';
import type {PickedMedia} from '@/shared/media';
import {Checkbox, Circle, ControlLabel, Image, Input, RadioGroup, Select, Text, YStack} from '@/ui';

import type {useHighlight} from './useHighlight';

interface StorySettingsProps {
  media: PickedMedia;
  highlight: ReturnType<typeof useHighlight>;
  /**
   * If empty, the radio buttons are left out and the mode stays 'new', so turning the highlight on
   * leads straight to the name input.
   */
  existingCategories: readonly string[];
}

/**
 * Shared by the circle and the media in it, so that the media fills the circle.
 */
const PREVIEW_SIZE = 120;

export function StorySettings({media, highlight, existingCategories}: StorySettingsProps) {
  const {t} = useMobileTranslation({keyPrefix: 'stories'});
  // `choose` replaces the name along with the mode. With ['Recipes', 'Workouts'], 'existing' sets
  // 'Recipes' and 'new' clears the name, so a typed name is lost on switching.
  const {isOn, mode, name, setName, toggle, choose} = highlight;
  return (
    <YStack gap="$16">
      <Circle size={PREVIEW_SIZE} overflow="hidden" alignSelf="center" bg="$surfaceTertiary">
        {media.type === 'image' ? (
          <Image source={media.uri} width={PREVIEW_SIZE} height={PREVIEW_SIZE} />
        ) : (
          <VideoView uri={media.uri} contentFit="cover" style={{width: PREVIEW_SIZE, height: PREVIEW_SIZE}} />
        )}
      </Circle>
      <Text variant="subtitle2" color="$textSecondary">
        {t('options')}
      </Text>
      <ControlLabel label={t('highlight')} isSelected={isOn} onPress={toggle}>
        <Checkbox checkState={isOn} colorVariant="black" onChange={toggle} />
      </ControlLabel>
      {isOn && existingCategories.length > 0 && (
        <RadioGroup value={mode} onChange={choose} accessibilityLabel={t('highlight')}>
          <RadioGroup.Item label={t('new_highlight')} value="new" />
          <RadioGroup.Item label={t('existing_highlight')} value="existing" />
        </RadioGroup>
      )}
      {isOn && mode === 'new' && (
        <Input autoFocus label={t('highlight_name')} value={name} onChangeText={setName} maxInputLength={16} />
      )}
      {isOn && mode === 'existing' && (
        <Select
          label={t('select_highlight')}
          value={name}
          onChange={setName}
          options={existingCategories.map(category => ({label: category, value: category}))}
        />
      )}
    </YStack>
  );
}
