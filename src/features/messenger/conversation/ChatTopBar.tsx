import {useNavigation} from '@react-navigation/native';
import type {ReactNode} from 'react';

import {useUser} from '@/core/login/UserContext';
import {useProfile} from '@/core/profile/useProfile';
import {Avatar, getInitialsFromName, Icon, Stack, Text, XStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

import {IconButton} from '../IconButton';

/** Of the icons at its ends. */
const BUTTON_SIZE = 20;

/** The bar over a conversation. */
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

/** A tab has no way back. */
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
  /** Names the screen, for a screen reader too. Inside a button it can't. */
  isTitle?: boolean;
}

/** Who one writes with. */
export const Person = ({name, avatarPath, isTitle = false}: PersonProps) => (
  <>
    <Avatar size="sm" src={avatarPath} initials={getInitialsFromName(name)} />
    <Text variant="headline" fs={1} numberOfLines={1} accessibilityRole={isTitle ? 'header' : undefined}>
      {name}
    </Text>
  </>
);

/** The coach, for a client: in the middle of what the way back and the button at the end leave. */
export const Coach = (coach: PersonProps) => (
  <XStack f={1} ai="center" jc="center" gap="$8">
    <Person {...coach} isTitle />
  </XStack>
);

/** While the conversation is awaited. A client's coach is known. */
export function WaitingTopBar() {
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
