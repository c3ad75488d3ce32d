import {useState} from 'react';

import {useAnalyticsTracker} from '@/core/analytics/useAnalyticsTracker';
import {createDocumentKey, useStorageContext} from '@/core/storage/StorageContext';
import {Card, Icon, ListItem} from '@/ui';

import {asDocument, type ReferralProgram} from './useReferrals';
import {YouScreenReferralModal} from './YouScreenReferralModal';

interface ReferralBannerProps {
  /** The coach's picture. */
  avatarUri: string;
  referral: ReferralProgram;
}

/** A referral programme. A press opens it. */
export function ReferralBanner({avatarUri, referral}: ReferralBannerProps) {
  const {trackEvent} = useAnalyticsTracker();
  const {markDocumentAsRead} = useStorageContext();
  const [isOpen, setIsOpen] = useState(false);

  const open = () => {
    markDocumentAsRead(createDocumentKey(asDocument(referral)));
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
