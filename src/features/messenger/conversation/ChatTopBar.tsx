import {useNavigation} from '@react-navigation/native';
import type {ReactNode} from 'react';

import {Avatar, getInitialsFromName, Icon, Text, XStack} from '@/ui';
import {getAccessibilityProps} from '@/ui/getAccessibilityProps';

import {IconButton} from './IconButton';

/** The bar over a conversation; while that is awaited, only the way back. */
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
}

/** Who one writes with. */
export const Person = ({name, avatarPath}: PersonProps) => (
  <>
    <Avatar size="sm" src={avatarPath} initials={getInitialsFromName(name)} />
    <Text variant="headline" fs={1} numberOfLines={1}>
      {name}
    </Text>
  </>
);
