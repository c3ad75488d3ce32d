import {useStorageContext} from '@/core/storage/StorageContext';

import {useBenefits} from './useBenefits';
import {asDocument, useReferrals} from './useReferrals';

/** Whether the coach offers something that the client hasn't opened yet. */
export function useHasNewOffers() {
  const {getHasUnreadDocuments} = useStorageContext();
  const {benefits} = useBenefits();
  const {referralPrograms} = useReferrals();
  return getHasUnreadDocuments([...(benefits ?? []), ...(referralPrograms ?? []).map(asDocument)]);
}
