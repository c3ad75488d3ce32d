/*
 * Resolves the heading texts of a form block and renders them in two styles: a plain header, and a
 * question next to the coach's avatar. A block's own texts come first, then the translations for
 * its type. Both styles put the client's first name into the title.
 */
import type {FormBlockType} from '@/api/schemaTypes.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {Avatar, avatarSizeMap, getInitialsFromName, Skeleton, Text, XStack, YStack} from '@/ui';

import {useCoachFormContext} from '../model/CoachFormContext';
import type {FormBlock} from '../model/form.types';

const DYNAMIC_COACH_FORM_VARIABLES = {FIRST_NAME: '{{firstName}}'};

/**
 * The name is passed through a function, so that a "$&" in it is inserted as it is and not read as
 * a replacement pattern. Only the first placeholder is replaced: "Hi {{firstName}}" becomes "Hi
 * Ann", or "Hi " without a name.
 */
export const fillInFirstName = (title: string, firstName = '') =>
  title.replace(DYNAMIC_COACH_FORM_VARIABLES.FIRST_NAME, () => firstName);

/** Translation keys that differ from the server's type names. */
const translationKeys: Partial<Record<FormBlockType, string>> = {
  eatingDisorders: 'eatingDisorder',
  excludeIngredientsGroup: 'excludeIngredientGroups',
};

export function useBlockTexts({type, title, description}: FormBlock) {
  const {t, i18n} = useMobileTranslation({keyPrefix: 'onboarding.blocks'});
  // i18next returns the key itself for a missing translation, so the key is checked first. The
  // empty text then lets callers leave out the description.
  const translate = (key: string) => (i18n.exists(`mobile:onboarding.blocks.${key}`) ? t(key) : '');
  return {
    title: title || translate(`${(type && translationKeys[type]) ?? type}.title`),
    description: description || translate(`${type}.description`),
  };
}

/**
 * The name in the form's own profile wins over the one in the stored profile.
 */
export function CoachFormBlockHeader({block}: {block: FormBlock}) {
  const {profile} = useCoachFormContext();
  const {firstName} = useProfile();
  const {title, description} = useBlockTexts(block);
  return (
    <YStack gap="$8" mb="$24">
      <Text variant="title1" accessibilityRole="header">
        {fillInFirstName(title, profile?.firstName ?? firstName)}
      </Text>
      {Boolean(description) && <Text>{description}</Text>}
    </YStack>
  );
}

interface CoachFormQuestionProps {
  title: string;
  subtitle: string;
}

export function CoachFormQuestion({title, subtitle}: CoachFormQuestionProps) {
  const {stepper} = useCoachFormContext();
  const {firstName} = useProfile();
  // The completion texts use this component too, so they only show while the stepper still has a
  // block.
  if (!stepper.block) return null;
  return (
    <XStack gap="$12" mb="$24">
      <CoachAvatar />
      <YStack f={1} gap="$4" jc="center">
        <Text variant="title2" accessibilityRole="header">
          {fillInFirstName(title, firstName)}
        </Text>
        {Boolean(subtitle) && (
          <Text variant="subtitle1" color="$textSecondary">
            {subtitle}
          </Text>
        )}
      </YStack>
    </XStack>
  );
}

/**
 * The placeholder takes its size and radius from the avatar's, so the heading doesn't shift once
 * the profile has loaded.
 */
function CoachAvatar() {
  const {loaded, coachAvatarPath, coachName} = useProfile();
  const {avatarSize, borderRadius} = avatarSizeMap.lg;
  return loaded ? (
    <Avatar size="lg" src={coachAvatarPath} initials={getInitialsFromName(coachName)} />
  ) : (
    <Skeleton size={avatarSize} borderRadius={borderRadius} />
  );
}
