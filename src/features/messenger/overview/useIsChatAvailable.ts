import {CoachProductType} from '@/api/schemaTypes.generated';
import {useProfile} from '@/core/profile/useProfile';

/** A client may write to the coach, or is invited to upgrade in the place of the conversation. */
export function useIsChatAvailable() {
  const {productType, settings} = useProfile();
  return Boolean((productType === CoachProductType.Basic && settings.enableUpsellInApp) || settings.chatEnabled);
}
