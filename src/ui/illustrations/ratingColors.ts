/** The disc and the features of a face that is lit, and of one that is not. */
export const emojiColors = {
  active: {circle: '#F9C863', path: '#1E2F2F'},
  disabled: {circle: '#E8EAEA', path: '#D2D5D5'},
};

export const emojiDisabledColors = emojiColors.disabled;

/** A flame or a star that is not lit. */
export const disabledEmojiColor = '#E8EAEA';
