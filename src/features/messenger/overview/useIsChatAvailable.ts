import {CoachProductType} from '@/api/schemaTypes.generated';
import {useProfile} from '@/core/profile/useProfile';

/** Also true for clients who are offered an upgrade instead of a chat. */
export function useIsChatAvailable() {
  const {productType, settings} = useProfile();
  return Boolean((productType === CoachProductType.Basic && settings.enableUpsellInApp) || settings.chatEnabled);
}
