/*
 * Renders one line per key of textVariants, labelled with that key, so added variants appear by
 * themselves. Two italic samples follow.
 */
import {Text, type TextVariant, textVariants} from '../text/Text';

export default function TextPage() {
  return (
    <>
      {(Object.keys(textVariants) as TextVariant[]).map(variant => (
        <Text key={variant} variant={variant} numberOfLines={1}>
          {variant}
        </Text>
      ))}
      <Text style={{fontStyle: 'italic'}}>italic</Text>
      <Text fontWeight="$bold" style={{fontStyle: 'italic'}}>
        bold italic
      </Text>
    </>
  );
}
