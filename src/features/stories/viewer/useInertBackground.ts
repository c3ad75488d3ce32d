import type {RefObject} from 'react';
import type {View} from 'react-native';

/** For a screen through which the one below shows: nobody reaches that by keyboard or screen reader. The phone sees to it itself. */
export const useInertBackground = (_screen: RefObject<View | null>) => undefined;
