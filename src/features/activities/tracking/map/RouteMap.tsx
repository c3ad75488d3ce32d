import type {LocationMapProps} from '@/platform/locationMap.types';
import {ErrorBoundary} from '@/shared/errors';
import {lazyComponent} from '@/shared/navigation';
import {CenteredActivityIndicator} from '@/shared/screen';
import {Stack} from '@/ui';

const STYLE_URL = process.env.EXPO_PUBLIC_MAP_STYLE_URL;

/** Without map tiles, a position alone isn't worth showing, but a route still has a shape. */
export const HAS_MAP_STYLE = Boolean(STYLE_URL);

const LocationMap = lazyComponent(async () => (await import('@/platform/locationMap')).LocationMap, {
  placeholder: <CenteredActivityIndicator />,
});

/** A map with the style configured for the build. Stays empty if it can't load. */
export const RouteMap = (props: Omit<LocationMapProps, 'styleUrl'>) => (
  <ErrorBoundary level="warning" tags={{module: 'RouteMap'}} fallback={<Stack f={1} bg="$surfaceTertiary" />}>
    <LocationMap {...props} styleUrl={STYLE_URL} />
  </ErrorBoundary>
);
