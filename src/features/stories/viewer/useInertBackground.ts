import type {RefObject} from 'react';
import type {View} from 'react-native';

/** Makes the screen below a transparent one unreachable for keyboards and screen readers. Phones do this natively. */
export const useInertBackground = (_screen: RefObject<View | null>) => undefined;
