import type {FormBlockType} from '@/api/schemaTypes.generated';
import {useProfile} from '@/core/profile/useProfile';
import {useMobileTranslation} from '@/i18n';
import {Avatar, avatarSizeMap, getInitialsFromName, Skeleton, Text, XStack, YStack} from '@/ui';

import {useCoachFormContext} from '../model/CoachFormContext';
import type {FormBlock} from '../model/form.types';

/** What a coach may write into a block's title. */
const DYNAMIC_COACH_FORM_VARIABLES = {FIRST_NAME: '{{firstName}}'};

export const fillInFirstName = (title: string, firstName = '') =>
  title.replace(DYNAMIC_COACH_FORM_VARIABLES.FIRST_NAME, () => firstName);

/** Where the texts name a type otherwise than the server does. */
const otherNames: Partial<Record<FormBlockType, string>> = {
  eatingDisorders: 'eatingDisorder',
  excludeIngredientsGroup: 'excludeIngredientGroups',
};

/** The coach's own heading for a block, or the app's, where it has one for the type. */
export function useBlockTexts({type, title, description}: FormBlock) {
  const {t, i18n} = useMobileTranslation({keyPrefix: 'onboarding.blocks'});
  const read = (key: string) => (i18n.exists(`mobile:onboarding.blocks.${key}`) ? t(key) : '');
  return {
    title: title || read(`${(type && otherNames[type]) ?? type}.title`),
    description: description || read(`${type}.description`),
  };
}

/** The heading of a step in the onboarding questionnaire. */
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

/** The coach asks: the heading of a step, and of the page after the last one. */
export function CoachFormQuestion({title, subtitle}: CoachFormQuestionProps) {
  const {stepper} = useCoachFormContext();
  const {firstName} = useProfile();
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

function CoachAvatar() {
  const {loaded, coachAvatarPath, coachName} = useProfile();
  const {avatarSize, borderRadius} = avatarSizeMap.lg;
  return loaded ? (
    <Avatar size="lg" src={coachAvatarPath} initials={getInitialsFromName(coachName)} />
  ) : (
    <Skeleton size={avatarSize} borderRadius={borderRadius} />
  );
}
