/*
 * Draws one row of the lead list: name and phone number first, state chip and relative creation
 * time at the end, and a press opens that lead's screen. Missing profile data leaves the title
 * empty, and a missing state or date leaves out its element.
 */
import {useNavigation} from '@react-navigation/native';
import {memo} from 'react';

import {ListItem, Text, YStack} from '@/ui';
import {useFormatRelativeDate} from '@/ui/display/useFormatRelativeDate';

import {LeadStateChip} from '../LeadStateChip';
import {prettyPhone} from '../phone';
import type {ListedLead} from './useLeads';

interface LeadListItemProps {
  lead: ListedLead;
}

/**
 * The memo skips a row when the list around it renders again with the same lead object.
 */
export const LeadListItem = memo(function LeadListItem({lead: {id, state, createdAt, profile}}: LeadListItemProps) {
  const navigation = useNavigation();
  const {formatRelativeDate} = useFormatRelativeDate();
  return (
    <ListItem
      size="md"
      title={profile?.fullName ?? ''}
      subtitle={prettyPhone(profile?.phone)}
      endComponent={
        <YStack fs={1} ai="flex-end" gap="$4">
          {state && <LeadStateChip leadState={state} size="compact" />}
          {createdAt && (
            <Text variant="caption1" color="$textSecondary">
              {formatRelativeDate(new Date(createdAt))}
            </Text>
          )}
        </YStack>
      }
      onPress={() => navigation.navigate('LeadScreen', {leadId: id})}
    />
  );
});
