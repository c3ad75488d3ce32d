/*
 * Draws placeholders in the shape of a lead: two centred bars, a row of four squares for the quick
 * actions, and a card with five list rows between two wide bars. The action names in the array
 * serve only as keys.
 */
import {Card, ListItem, Skeleton, XStack, YStack} from '@/ui';

export const LeadScreenSkeleton = () => (
  <YStack px="$16" pt="$8" gap="$24">
    <YStack ai="center" gap="$8">
      <Skeleton width={180} height={24} borderRadius="$4" />
      <Skeleton width={80} height={26} borderRadius="$8" />
    </YStack>
    <XStack jc="space-around">
      {['message', 'call', 'email', 'whatsapp'].map(action => (
        <Skeleton key={action} width={56} height={56} borderRadius="$12" />
      ))}
    </XStack>
    <Card px={0} gap="$8">
      <YStack mx="$16">
        <Skeleton height={40} borderRadius="$24" />
      </YStack>
      {Array.from({length: 5}, (_, index) => (
        <ListItem.Loading key={index} size="md" startSkeleton="none" />
      ))}
      <YStack mx="$16">
        <Skeleton height={48} borderRadius="$12" />
      </YStack>
    </Card>
  </YStack>
);
