import {Linkify, RichText} from '@/shared/text';
import {Text} from '@/ui';

/** Also a lone "<" with a ">" somewhere behind it. */
const containsHTML = (text: string) => {
  const start = text.indexOf('<');
  return start >= 0 && text.includes('>', start);
};

interface MessageTextProps {
  text: string;
  /** The server has written it: its markup is drawn. What people type is shown as they typed it. */
  mayBeHTML?: boolean;
}

/** The words of a message. Links in them can be pressed. */
export const MessageText = ({text, mayBeHTML = false}: MessageTextProps) =>
  mayBeHTML && containsHTML(text) ? (
    <RichText text={text} />
  ) : (
    <Text>
      <Linkify>{text}</Linkify>
    </Text>
  );
