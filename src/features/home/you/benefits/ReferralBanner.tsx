/*
 * Shows one referral programme as a card and holds the open state of its details sheet. A tap
 * marks the programme as read, sends an analytics event and opens the sheet, which reports back
 * through onClose.
 */
import {useState} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {createDocumentKey, useStorageContext} from '@/core/storage/StorageContext';
import {Card, Icon, ListItem} from '@/ui';

import {type ReferralProgram, toReadableDocument} from './useReferrals';
import {YouScreenReferralModal} from './YouScreenReferralModal';

interface ReferralBannerProps {
  avatarUri: string;
  referral: ReferralProgram;
}

export function ReferralBanner({avatarUri, referral}: ReferralBannerProps) {
  const {trackEvent} = useAnalyticsTracker();
  const {markDocumentAsRead} = useStorageContext();
  const [isOpen, setIsOpen] = useState(false);

  const open = () => {
    // useHasNewOffers converts programmes with the same function. With a different key here, the
    // benefits tab would still count this programme as unread after it was opened.
    markDocumentAsRead(createDocumentKey(toReadableDocument(referral)));
    trackEvent({feature: 'BenefitsReferrals', action: 'ReferralCardOpened', pageOrScreen: 'YouScreen'});
    setIsOpen(true);
  };

  return (
    <>
      <Card p={0} onPress={open}>
        <ListItem
          size="fit"
          showDivider={false}
          title={referral.title}
          subtitle={referral.description}
          startComponent={<ListItem.Avatar size="lg" src={avatarUri} />}
          endComponent={<Icon name="ChevronRightIcon" />}
        />
      </Card>
      <YouScreenReferralModal referralProgram={referral} open={isOpen} onClose={() => setIsOpen(false)} />
    </>
  );
}
