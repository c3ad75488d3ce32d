import {writeNumber} from '@/i18n';
import {Icon, Text, XStack} from '@/ui';

export const LiveSessionScreenMembers = ({members}: {members: number}) => (
  <XStack ai="center" gap="$4" bg="$white" br="$8" px="$8" py="$4">
    <Icon name="ViewersIcon" size={16} color="$black" />
    <Text variant="subtitle2Bold" color="$black">
      {writeNumber(members)}
    </Text>
  </XStack>
);
