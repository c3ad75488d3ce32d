import {PixelRatio} from 'react-native';

/** How much larger than designed the phone shows texts: 1.3 for one of its larger sizes. Smaller texts need no less room. */
export const getTextScale = () => Math.max(1, PixelRatio.getFontScale());

/** For the `flexWrap` of a row whose parts fit beside each other as designed: enlarged, they may need a line each. */
export const getScaledFlexWrap = () => (getTextScale() > 1 ? 'wrap' : undefined);

/** The lines that hold in enlarged letters what `lines` hold in the usual ones: for `numberOfLines`, where a row can grow. */
export const getScaledLineCount = (lines: number) => Math.ceil(lines * getTextScale());
