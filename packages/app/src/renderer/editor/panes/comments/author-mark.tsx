/** Who wrote a comment: a letter in the author's colour. */
import { segmenter } from '@velmora/core/base/text/segmenter';
import type { CommentAuthor } from '@velmora/core/presentation/file/records';

export function AuthorMark({ author }: { readonly author: CommentAuthor }) {
  return (
    <i className="scene-thumbnail-presence-marker" style={{ '--vq-presence-color': colorOf(author) }} aria-hidden>
      {initialOf(author)}
    </i>
  );
}

export function initialOf({ name }: CommentAuthor): string {
  const [first] = segmenter(undefined, 'grapheme').segment(name.trim());
  return first?.segment.toLocaleUpperCase() ?? '';
}

/** White letters can be read on all of them. None is a colour that means something in this application. */
const COLORS = ['#7a5cff', '#0b7f86', '#a8457f', '#7a6420', '#4f6b8f', '#557a35'];

/** The same for an author everywhere. */
function colorOf({ id, name }: CommentAuthor): string {
  let sum = 0;
  for (const unit of id ?? name) sum = (sum * 31 + unit.codePointAt(0)!) % 65521;
  return COLORS[sum % COLORS.length]!;
}
