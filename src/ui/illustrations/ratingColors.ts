/** Circle and face colours of selected and unselected ratings. */
export const emojiColors = {
  active: {circle: '#F9C863', path: '#1E2F2F'},
  disabled: {circle: '#E8EAEA', path: '#D2D5D5'},
};

export const emojiDisabledColors = emojiColors.disabled;

/** For unselected flames and stars. */
export const disabledEmojiColor = '#E8EAEA';
