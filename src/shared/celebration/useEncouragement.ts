import {useState} from 'react';

/** Picks a random button text for each celebration, identified by `celebration`. */
export function useEncouragement<Text extends string>(
  celebration: string | undefined,
  texts: readonly [Text, ...Text[]],
) {
  const pickText = () => ({celebration, text: texts[Math.floor(Math.random() * texts.length)] ?? texts[0]});
  const [picked, setPicked] = useState(pickText);
  // Keep the text while the sheet closes.
  if (celebration && celebration !== picked.celebration) setPicked(pickText());
  return picked.text;
}
