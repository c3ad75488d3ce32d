/*
 * Shows the lead list under a horizontal row of filter chips. A press sets the filter state at
 * once, while the list gets a deferred copy, so chip and list can differ for a moment. The screen
 * also records the coach's visit and requests the code of the screen that a pressed lead opens.
 */
import {useDeferredValue, useEffect, useState} from 'react';

import {LeadState} from '@/api/schemaTypes.generated';
import {useMobileTranslation} from '@/i18n';
import {ScrollView, Tag, XStack, YStack} from '@/ui';

import {getLeadScreen} from '../screens';
import {LeadListScreenList} from './LeadListScreenList';
import {useLeadListScreenRefresh} from './leadListVisit';
import type {LeadStateFilter} from './useLeads';

export function LeadListScreen() {
  const [filter, setFilter] = useState<LeadStateFilter>('all');
  // Deferred so that the pressed chip responds immediately.
  const deferredFilter = useDeferredValue(filter);
  useLeadListScreenRefresh();
  // The void matters: React would take a value returned from the effect for a cleanup function.
  useEffect(() => void getLeadScreen.preload(), []);
  return (
    <YStack f={1} bg="$surfaceSecondary">
      <LeadListScreenListFilter filter={filter} onChange={setFilter} />
      {/* Remount to start at the top when the filter changes. */}
      <LeadListScreenList key={deferredFilter} filter={deferredFilter} />
    </YStack>
  );
}

/**
 * The chips appear in this order. Each value is also the React key of its chip, so it may occur
 * only once.
 */
const FILTERS: LeadStateFilter[] = [
  'all',
  LeadState.NewLead,
  LeadState.Contacted,
  LeadState.InDialogue,
  LeadState.FirstMeeting,
  LeadState.OfferSent,
  LeadState.Won,
  LeadState.OnHold,
  LeadState.Lost,
];

interface LeadListScreenListFilterProps {
  filter: LeadStateFilter;
  onChange: (filter: LeadStateFilter) => void;
}

/**
 * Keeps no state of its own. 'all' is not a LeadState, so it has its own translation key.
 */
function LeadListScreenListFilter({filter: selected, onChange}: LeadListScreenListFilterProps) {
  const {t} = useMobileTranslation();
  return (
    <ScrollView
      horizontal
      showsHorizontalScrollIndicator={false}
      flexGrow={0}
      contentContainerStyle={{px: '$16', pt: '$4', pb: '$12'}}
    >
      <XStack gap="$8">
        {FILTERS.map(filter => (
          <Tag
            key={filter}
            text={filter === 'all' ? t('common.all') : t(`leads.lead_state.${filter}`)}
            selected={filter === selected}
            onPress={() => onChange(filter)}
          />
        ))}
      </XStack>
    </ScrollView>
  );
}
