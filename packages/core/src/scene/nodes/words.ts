/**
 * What texts and the words of shapes have in common: their motion, the colours that their scheme lacks, and the fields
 * that still wait for their values.
 */
import { textPiecesWipe } from '../../animation/text-motion/piece-looks.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import { DEFAULT_WIPE } from '../../objects/catalogue/common.ts';
import { resolvePresentationFieldTree } from '../../words/fields/field-text.ts';
import { mayWriteField } from '../../words/markdown/field-syntax.ts';
import { wordColorMarks } from '../../words/rich-text/marks.ts';
import type { RichTextNode } from '../../words/rich-text/record.ts';
import { drawnSemanticTree } from '../../words/rich-text/semantic-tree.ts';
import type { TextNode } from '../node-types.ts';
import {
  pushWarning,
  type NodeFrame,
  type ObjectMeasures,
  type ShownObject,
  type ShownObjectOf,
} from './node-input.ts';
import { IN_WORDS, unsupportedMarkdownIssues } from './unsupported-markdown.ts';

type Extras = Pick<TextNode, 'unknownRoles' | 'enter' | 'exit' | 'paragraphEnters' | 'pieceWipe'>;

/** Records the fields that the words use, and tells what of the Markdown shows as it is written. */
export function textExtrasOf(object: ShownObjectOf<'text' | 'shape'>, text: string, frame: NodeFrame): Extras {
  const { enter, exit, wipe, paragraphEnters } = object;
  const tree = () => drawnSemanticTree(text);
  if (mayWriteField(text)) bindFields(object, tree(), frame);
  const unknownRoles = MAY_HOLD_COLOR.test(text) ? undeclaredRoles(object, tree(), frame) : [];
  unsupportedMarkdownIssues(object, text, frame);

  const { locale } = frame.context;
  const { angle, feather } = wipe ?? DEFAULT_WIPE;
  return {
    ...(unknownRoles.length > 0 && { unknownRoles }),
    ...(enter && { enter: { ...enter, locale } }),
    ...(exit && { exit: { ...exit, locale } }),
    ...(paragraphEnters && { paragraphEnters }),
    ...(textPiecesWipe({ enter, exit }) && { pieceWipe: { angle, feather } }),
  };
}

const MAY_HOLD_COLOR = /color/;

/** The roles that words are coloured with and that the scheme lacks. Their author is told. */
export function undeclaredRoles(object: ShownObject, tree: RichTextNode, frame: NodeFrame): string[] {
  const { colorRoles } = frame.context;
  const roles = [...new Set(wordColorMarks(tree))];
  const lacking = roles.filter((role) => !role.startsWith('#') && ownEntry(colorRoles, role) === undefined);
  for (const role of lacking) {
    const message = { code: 'scene.role-undeclared', values: { role } } as const;
    pushWarning(frame, 'unknown-color-role', message, { object }, IN_WORDS);
  }
  return lacking;
}

function bindFields({ id, original }: ShownObject, tree: RichTextNode, { bindings, issues }: NodeFrame): void {
  const { used, unresolved } = resolvePresentationFieldTree(tree);
  if (!used) return;
  bindings.set(id, { names: unresolved, issueAt: issues.length, ...(original !== undefined && { original }) });
}

/** How high the words stand, where a page has measured it. */
export function measuredWords({ need }: ObjectMeasures): { readonly wordsHeight?: number } {
  return need && 'height' in need ? { wordsHeight: need.height } : {};
}
