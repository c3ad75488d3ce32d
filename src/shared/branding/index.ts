export {BannerCard, type BannerCardProps} from './BannerCard';
export {useMobileBranding} from './useMobileBranding';
