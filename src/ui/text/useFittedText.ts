import type {TextProps} from './Text';

const fitted: TextProps = {numberOfLines: 1, adjustsFontSizeToFit: true};

/** For a text of one line that shrinks until it fits: `<Text {...useFittedText()}>`. */
export const useFittedText = () => fitted;
