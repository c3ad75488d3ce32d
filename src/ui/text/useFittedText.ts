import type {TextProps} from './Text';

const fitted: TextProps = {numberOfLines: 1, adjustsFontSizeToFit: true};

/** Shrinks a single-line text until it fits: `<Text {...useFittedText()}>`. */
export const useFittedText = () => fitted;
