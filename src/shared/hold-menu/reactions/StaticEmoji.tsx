/*
 * Renders an emoji without motion: as an SVG with the still shapes behind the moving ones, or as
 * text. `toPath` turns each outline into the path data for that SVG.
 */
import Svg, {Path} from 'react-native-svg';

import {Text} from '@/ui';

import {emojiDrawings, type Outline, SIDE} from './emojiDrawings';

/**
 * Writes each segment as a cubic curve, even a straight one: `M44 35 L55 35` comes back as `M44
 * 35C44 35 55 35 55 35`.
 */
function toPath({points, before, after, isClosed}: Outline) {
  // Wraps around, because the last curve of a closed outline ends at point 0.
  const at = (index: number) => points[index % points.length]!;
  const curve = (index: number) => {
    const [[fromX, fromY], [x, y]] = [at(index - 1), at(index)];
    const [[outX, outY], [inX, inY]] = [after[index - 1]!, before[index % points.length]!];
    return `C${fromX + outX} ${fromY + outY} ${x + inX} ${y + inY} ${x} ${y}`;
  };
  // An open outline has one curve fewer than points, as nothing leads back to the start.
  const curves = Array.from({length: points.length - (isClosed ? 0 : 1)}, (_, index) => curve(index + 1));
  return `M${at(0).join(' ')}${curves.join('')}${isClosed ? 'Z' : ''}`;
}

/** Falls back to the system's emoji if we have no drawing. */
export function StaticEmoji({emoji, size}: {emoji: string; size: number}) {
  const drawing = emojiDrawings[emoji];
  if (!drawing) return <Text style={{fontSize: size * 0.8, lineHeight: size}}>{emoji}</Text>;
  return (
    <Svg width={size} height={size} viewBox={`0 0 ${SIDE} ${SIDE}`}>
      {[...drawing.still, ...drawing.moving].map(({outline, color, lineWidth}, index) => (
        <Path
          key={index}
          d={toPath(outline)}
          fill={lineWidth ? 'none' : color}
          stroke={lineWidth ? color : undefined}
          strokeWidth={lineWidth}
          strokeLinecap="round"
        />
      ))}
    </Svg>
  );
}
