import {useStorageContext} from '@/core/storage/StorageContext';

import {useBenefits} from './useBenefits';
import {toReadableDocument, useReferrals} from './useReferrals';

/** Whether there is a benefit or referral programme that the client hasn't opened yet. */
export function useHasNewOffers() {
  const {getHasUnreadDocuments} = useStorageContext();
  const {benefits} = useBenefits();
  const {referralPrograms} = useReferrals();
  return getHasUnreadDocuments([...(benefits ?? []), ...(referralPrograms ?? []).map(toReadableDocument)]);
}
