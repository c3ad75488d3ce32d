/*
 * Shows the group's photo or, without a URI, a drawing of people in theme colors. Both variants
 * have the same 2:1 shape and the same accessible name, so the layout around them does not depend
 * on the photo.
 */
import {Path, Svg} from 'react-native-svg';

import {Image, Stack, useTheme} from '@/ui';
import {getAccessibleName} from '@/ui/getAccessibilityProps';

/** Falls back to an illustration in the brand color. */
export const GroupCover = ({uri}: {uri: string | null | undefined}) =>
  uri ? (
    <Image
      source={uri}
      alt={getAccessibleName('Group cover photo')}
      width="100%"
      aspectRatio={2}
      bg="$surfaceTertiary"
    />
  ) : (
    <Stack width="100%" aspectRatio={2} accessibilityRole="image" aria-label={getAccessibleName('Group cover photo')}>
      <DefaultCover />
    </Stack>
  );

function DefaultCover() {
  const {coachPrimary, surfaceTertiary} = useTheme().color;
  // The 400 by 200 view box has the same ratio as the cover, so `slice` fills it without cropping.
  return (
    <Svg width="100%" height="100%" viewBox="0 0 400 200" preserveAspectRatio="xMidYMid slice">
      <Path d="M0 0h400v200H0z" fill={surfaceTertiary.val} />
      {PEOPLE.map(({x, size, opacity}) => (
        <Path key={x} d={drawPerson(x, size)} fill={coachPrimary.val} opacity={opacity} />
      ))}
    </Svg>
  );
}

/**
 * Painted in this order, from the pale outer people to the strong one in the center, who overlaps
 * the neighbors. `x` is also the React key, so it must be unique.
 */
const PEOPLE = [
  {x: 60, size: 0.8, opacity: 0.25},
  {x: 340, size: 0.8, opacity: 0.25},
  {x: 130, size: 1, opacity: 0.45},
  {x: 270, size: 1, opacity: 0.45},
  {x: 200, size: 1.2, opacity: 0.8},
];

/** Head and shoulders. */
function drawPerson(x: number, size: number) {
  // At size 1, `height` is 58, so the shoulders peak at y = 142. The head has radius 24 and its
  // center at 142 - 30 = 112, so it ends at 136 and leaves a gap of 6.
  const [head, shoulder, height] = [24 * size, 50 * size, 58 * size];
  const top = 200 - height;
  const neck = top - head * 1.25;
  return [
    `M${x - head} ${neck}a${head} ${head} 0 1 1 ${2 * head} 0a${head} ${head} 0 1 1 ${-2 * head} 0z`,
    `M${x - shoulder} 200v${-height / 3}a${shoulder} ${(height * 2) / 3} 0 0 1 ${2 * shoulder} 0v${height / 3}z`,
  ].join('');
}
