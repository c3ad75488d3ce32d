import {PixelRatio} from 'react-native';

/** The system's text size, at least 1: layouts don't shrink for smaller text. */
export const getTextScale = () => Math.max(1, PixelRatio.getFontScale());

/** For the `flexWrap` of rows that only fit on one line at the default text size. */
export const getScaledFlexWrap = () => (getTextScale() > 1 ? 'wrap' : undefined);

/** Increases `numberOfLines` with the text size, where the layout can grow. */
export const getScaledLineCount = (lines: number) => Math.ceil(lines * getTextScale());
