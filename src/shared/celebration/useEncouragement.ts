import {useState} from 'react';

/** One of the texts for the encouraging button, drawn anew for each celebration: `celebration` tells them apart. */
export function useEncouragement<Text extends string>(
  celebration: string | undefined,
  texts: readonly [Text, ...Text[]],
) {
  const draw = () => ({celebration, text: texts[Math.floor(Math.random() * texts.length)] ?? texts[0]});
  const [drawn, setDrawn] = useState(draw);
  // A sheet that closes keeps its text.
  if (celebration && celebration !== drawn.celebration) setDrawn(draw());
  return drawn.text;
}
