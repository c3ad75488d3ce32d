import type {MobileBrandingBannerType} from '@/api/schemaTypes.generated';
import {useProfile} from '@/core/profile/useProfile';

/** What the coach has written for the app's banners: one for each kind and language. */
export function useMobileBranding() {
  const {mobileBranding, locale} = useProfile();
  return {
    getMobileBrandingBanner: (type: MobileBrandingBannerType) =>
      mobileBranding?.banners?.find(banner => banner.type === type && banner.locale === locale),
  };
}
