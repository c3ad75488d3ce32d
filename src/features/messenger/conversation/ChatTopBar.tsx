/*
 * Lays out the bar above the chat: a back button followed by whatever the caller passes as
 * children. Person is shared by both sides, Coach centers it for clients, and LoadingTopBar fills
 * the bar from the user's own profile until the conversation is there.
 */
import {useNavigation} from '@react-navigation/native';
import type {ReactNode} from 'react';

import {useUser} from '@/core/login/UserContext';
import {useProfile} from '@/core/profile/useProfile';
import {Avatar, getInitialsFromName, Icon, Stack, Text, XStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

import {IconButton} from '../IconButton';

/**
 * Width of the gap after the coach while loading. It takes the place of the button that follows
 * later, so the centered name moves less when that appears.
 */
const BUTTON_SIZE = 20;

export function ChatTopBar({children}: {children?: ReactNode}) {
  return (
    <XStack
      h={56}
      ai="center"
      gap="$12"
      px="$16"
      bg="$surfacePrimary"
      borderBottomWidth={1}
      borderColor="$borderPrimary"
    >
      <BackButton />
      {children}
    </XStack>
  );
}

/** Hidden in a tab. */
function BackButton() {
  const navigation = useNavigation();
  if (navigation.getState()?.type !== 'stack') return null;
  return (
    <IconButton
      icon={<Icon name="ChevronLeftIcon" size="$20" />}
      onPress={() => navigation.goBack()}
      {...getAccessibilityProps('button', 'back')}
    />
  );
}

interface PersonProps {
  name: string;
  avatarPath?: string | null;
  /** Marks the name as the screen's heading. Not possible inside a button. */
  isTitle?: boolean;
}

/**
 * A fragment, so the parent's row sets the spacing: the centered one in Coach or the pressable one
 * in the coach's bar.
 */
export const Person = ({name, avatarPath, isTitle = false}: PersonProps) => (
  <>
    <Avatar size="sm" src={avatarPath} initials={getInitialsFromName(name)} />
    <Text variant="headline" fs={1} numberOfLines={1} accessibilityRole={isTitle ? 'header' : undefined}>
      {name}
    </Text>
  </>
);

/** Centered between the back button and the filter button. */
export const Coach = (coach: PersonProps) => (
  <XStack f={1} ai="center" jc="center" gap="$8">
    <Person {...coach} isTitle />
  </XStack>
);

/** Displayed while loading. A client's coach is already known from the profile. */
export function LoadingTopBar() {
  const {isClient} = useUser();
  const {coachName, coachAvatarPath} = useProfile();
  return (
    <ChatTopBar>
      {isClient && (
        <>
          <Coach name={coachName} avatarPath={coachAvatarPath} />
          <Stack w={BUTTON_SIZE} />
        </>
      )}
    </ChatTopBar>
  );
}
