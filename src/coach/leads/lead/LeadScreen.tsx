/*
 * Shows one lead: its name and status, quick contact actions, and a card with three tabs for
 * profile, data and comments. LeadScreen loads the lead and leaves loading, missing and failed
 * states to QueryContent, while LeadContent draws what arrived. A response can be partial, so each
 * tab decides for itself whether to offer a retry. The card's content is keyed by tab, which
 * remounts it and plays the entering animation on a change, but not on the first display.
 */
import {useQuery} from '@apollo/client/react';
import {useState} from 'react';
import Animated, {FadeInRight, LayoutAnimationConfig} from 'react-native-reanimated';
import {useSafeAreaInsets} from 'react-native-safe-area-context';

import {LeadScreenQueryDocument} from '@/api/operations/leads/Lead.generated';
import {useMobileTranslation} from '@/i18n';
import {NotFoundScreen, RetryAlert} from '@/shared/errors';
import type {Lead} from '@/shared/leads';
import {useParams, useRefreshOnReturn} from '@/shared/navigation';
import {KeyboardAvoidingScrollView, QueryContent} from '@/shared/screen';
import {Card, SegmentedControls, Text, YStack} from '@/ui';

import {LeadStateChip} from '../LeadStateChip';
import {LeadScreenActions} from './LeadScreenActions';
import {LeadScreenComments} from './LeadScreenComments';
import {LeadScreenPrimary} from './LeadScreenPrimary';
import {LeadScreenQuickActions} from './LeadScreenQuickActions';
import {LeadScreenSecondary} from './LeadScreenSecondary';
import {LeadScreenSkeleton} from './LeadScreenSkeleton';

export function LeadScreen() {
  const {leadId} = useParams('LeadScreen');
  // AddCommentDialog updates the cache under this same document and variables, so keep the two in
  // step.
  const query = useQuery(LeadScreenQueryDocument, {variables: {id: leadId}});
  // Picks up changes made on other screens, such as the edit form.
  useRefreshOnReturn(query.refetch);
  return (
    <YStack f={1} bg="$surfaceSecondary">
      <QueryContent
        query={query}
        select={({lead}) => lead}
        skeleton={<LeadScreenSkeleton />}
        whenMissing={<NotFoundScreen />}
        module="LeadScreen"
      >
        {lead => <LeadContent lead={lead} onRetry={query.error && query.refetch} />}
      </QueryContent>
    </YStack>
  );
}

/**
 * The values identify the segmented buttons, the animated content and the entries of `parts`
 * below, so a new tab needs all three.
 */
enum LeadScreenTab {
  Primary = 'primary',
  Secondary = 'secondary',
  Comments = 'comments',
}

interface LeadContentProps {
  lead: Lead;
  /** Set if part of the lead failed to load. */
  onRetry?: () => Promise<unknown>;
}

/**
 * Gets a lead that exists, so only its parts need checks for missing values.
 */
function LeadContent({lead, onRetry}: LeadContentProps) {
  const {t} = useMobileTranslation({keyPrefix: 'leads'});
  // Added to the bottom padding, so the card clears the home indicator: an inset of 34 gives 34 +
  // 32 = 66.
  const {bottom} = useSafeAreaInsets();
  // Kept across refetches, as long as this component stays mounted.
  const [tab, setTab] = useState(LeadScreenTab.Primary);
  const {id, state, profile, note, data, comments} = lead;
  // Names the field that each tab depends on, to tell which tab a partial failure affects.
  const parts = {[LeadScreenTab.Primary]: note, [LeadScreenTab.Secondary]: data, [LeadScreenTab.Comments]: comments};
  // Needs both a null part and a query error. If the comments are null after an error, the
  // Comments tab shows the alert in place of its list, while the other tabs look normal. A null
  // note without an error is just an empty note, and an empty list of comments is not null. The
  // primary tab keeps its content below the alert, because it shows more of the lead than the
  // note.
  const retry = parts[tab] === null ? onRetry : undefined;
  return (
    <KeyboardAvoidingScrollView showsVerticalScrollIndicator={false} keyboardShouldPersistTaps="handled">
      <LeadScreenActions lead={lead} />
      <YStack px="$16" pt="$8" pb={bottom + 32} gap="$24">
        <YStack ai="center" gap="$8">
          <Text variant="title2" ta="center" accessibilityRole="header">
            {profile?.fullName}
          </Text>
          {state && <LeadStateChip leadState={state} size="regular" />}
        </YStack>
        <LeadScreenQuickActions phone={profile?.phone} email={profile?.email} />
        <Card px={0} pb="$8" gap="$8" overflow="hidden">
          <SegmentedControls value={tab} onChange={setTab} mx="$8">
            <SegmentedControls.Button value={LeadScreenTab.Primary} text={t('profile_info.header')} />
            <SegmentedControls.Button value={LeadScreenTab.Secondary} text={t('lead_data.header')} />
            <SegmentedControls.Button value={LeadScreenTab.Comments} text={t('comments.header_short')} />
          </SegmentedControls>
          {/* No exit animation: a browser would draw it over the screen below when the whole screen closes. */}
          <LayoutAnimationConfig skipEntering>
            <Animated.View key={tab} entering={FadeInRight.duration(200)}>
              {retry && <RetryAlert m="$16" onRetry={retry} />}
              {tab === LeadScreenTab.Primary && <LeadScreenPrimary lead={lead} />}
              {tab === LeadScreenTab.Secondary && !retry && <LeadScreenSecondary leadData={data} />}
              {tab === LeadScreenTab.Comments && !retry && <LeadScreenComments leadId={id} comments={comments} />}
            </Animated.View>
          </LayoutAnimationConfig>
        </Card>
      </YStack>
    </KeyboardAvoidingScrollView>
  );
}
