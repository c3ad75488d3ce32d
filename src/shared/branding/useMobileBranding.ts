import type {MobileBrandingBannerType} from '@/api/schemaTypes.generated';
import {useProfile} from '@/core/profile/useProfile';

/** The coach's texts for the app's banners, one per type and language. */
export function useMobileBranding() {
  const {mobileBranding, locale} = useProfile();
  return {
    getMobileBrandingBanner: (type: MobileBrandingBannerType) =>
      mobileBranding?.banners?.find(banner => banner.type === type && banner.locale === locale),
  };
}
