/**
 * Formats whole texts without opening them, as if all of their words were selected. What the object itself can say, such
 * as its weight, is written there, and the words give up what they had of their own.
 */
import { Memo } from '@velmora/core/base/caches/carried';
import { joinOperations, type ObjectPropertyChange, type OperationRecord } from '@velmora/core/edits/operations';
import { BOLD_BLOCK_WEIGHTS, boldBlockWeight, SCENE_BOLD_WEIGHT } from '@velmora/core/objects/paint/type-sizes';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { ownWords } from '@velmora/core/scene/words/plain-text';
import type { CodeFence } from '@velmora/core/words/markdown/code-fence';
import { editorDocumentToMarkdown, markdownToEditorDocument } from '@velmora/core/words/rich-text/editor-document';
import type { EditorNode } from '@velmora/core/words/rich-text/editor-lists';
import { MarkdownTableError } from '@velmora/core/words/rich-text/table-issue';
import { BARE_TABLE, type TableLook, type WordLook } from '../../rich-text-editor/editor-options.ts';
import type { TextFormat } from '../../rich-text-editor/formatting/toggle-format.ts';
import { SlideTextEditor } from '../../rich-text-editor/slide-text-editor.ts';
import { objectsBesideKeptWords } from '../plans/kept-words.ts';
import { fallbackValue, type StyleContext } from '../plans/object-values.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import {
  givenLook,
  isFormattedObject,
  type TextFacts,
  textFacts,
  type TextList,
  wordsLook,
} from '../plans/text-facts.ts';

/**
 * A mark names the state that is wanted, not a switch. A null weight gives the weight back to the
 * style, and fields missing from fence leave that part of the code block alone.
 */
export type TextsRequest =
  | { readonly kind: 'mark'; readonly mark: TextFormat; readonly on: boolean }
  | { readonly kind: 'weight'; readonly weight: number | null }
  /** Null gives the colour back. */
  | { readonly kind: 'color'; readonly color: string | null }
  /** Whatever was added to their named style goes. */
  | { readonly kind: 'plain' }
  | { readonly kind: 'list'; readonly list: TextList }
  | { readonly kind: 'code'; readonly fence: Partial<CodeFence> };

/**
 * Runs in an editor in which everything is selected already. The look is the one the object will
 * have after its property changes.
 */
type FormatWords = (editor: SlideTextEditor, look: WordLook) => void;

/**
 * Properties go to the object and words run in an editor. With neither, the request plans nothing
 * for this object.
 */
interface TextChange {
  readonly properties?: readonly ObjectPropertyChange[];
  readonly words?: FormatWords | undefined;
}

/** Null when everything is as asked for already. Locked objects stay as they are. */
export function formatTextsOperation(
  slide: ResolvedSlide,
  objectIds: readonly string[],
  request: TextsRequest,
  style: StyleContext,
): OperationRecord | null {
  // Ids that are unknown, locked, beside kept words or of no formatted kind drop out silently, and
  // the rest are still formatted.
  const hierarchy = slideHierarchy(slide);
  const beside = objectsBesideKeptWords(slide);
  const free = objectIds.flatMap((id) => {
    const object = hierarchy.get(id);
    const isFree = object && !hierarchy.hasFlag(id, 'locked') && !beside.has(id);
    return isFree && isFormattedObject(object) ? [object] : [];
  });
  const plan = (object: SlideObject) => textOperations(slide, object, request, style);
  // The plans of all objects are flattened before they are joined, so one request over several
  // texts becomes one operation.
  return joinOperations(
    free.flatMap((object) => planned.get<readonly unknown[]>(object, plan, slide.provenance, request, style)),
  );
}

/** An edit is planned twice, for the canvas at once and again when its turn comes. */
const planned = new Memo<SlideObject, readonly OperationRecord[]>();

function textOperations(
  slide: ResolvedSlide,
  object: SlideObject,
  request: TextsRequest,
  style: StyleContext,
): OperationRecord[] {
  const on = { slideId: slide.id, objectId: object.id } as const;
  // Null for an object without words of its own. It can still get property changes, but no
  // setText.
  const before = ownWords(object, slide);
  if (request.kind === 'code') {
    // Code requests need no editor and touch no properties: the fences are rewritten in the
    // document, and an equal result plans nothing.
    const value = before === null ? null : withCodeFences(before, request.fence);
    return value === null || value === before ? [] : [{ type: 'setText', ...on, value }];
  }
  const { properties = [], words } = textChange(slide, object, request, style, before !== null);
  // The look after the change overrides the present one, so the editor judges the words by the
  // weight they are about to have.
  const look = { ...wordsLook(object, style), ...lookAfter(properties, object, style, slide) };
  const after = before === null || !words ? before : formattedWords(before, object, look, words);
  // Each part is left out when it changes nothing. Taking bold from "**a**" in a regular text
  // gives only a setText with "a".
  return [
    ...(properties.length > 0 ? [{ type: 'updateObjectProperties', ...on, changes: properties } as const] : []),
    ...(after !== null && after !== before ? [{ type: 'setText', ...on, value: after } as const] : []),
  ];
}

function textChange(
  slide: ResolvedSlide,
  object: SlideObject,
  request: Exclude<TextsRequest, { readonly kind: 'code' }>,
  style: StyleContext,
  hasWords: boolean,
): TextChange {
  const facts = textFacts(object, style);
  const fallback = (property: 'fontWeight' | 'fontStyle') => fallbackValue(object, property, style, slide.provenance);
  // A value that equals the fallback is written as null, so the object goes on following its
  // style. For a heading of 600, asking for 600 gives null and asking for 400 gives 400.
  const changed = (property: 'fontWeight' | 'fontStyle', value: unknown): readonly ObjectPropertyChange[] => [
    { property, value: value === fallback(property) ? null : value },
  ];
  switch (request.kind) {
    case 'weight':
      return {
        properties: changed('fontWeight', request.weight ?? fallback('fontWeight')),
        // Words with a weight of their own would otherwise keep it: "[a]{font-weight=300} b"
        // becomes "a b" while the object takes the weight.
        words: (editor) => editor.followWeight(),
      };
    case 'color':
      return {
        properties: [{ property: 'color', value: request.color }],
        words: (editor) => editor.setWordColor(null),
      };
    case 'plain':
      // Only properties that givenLook reports are reset, each to null. In the words, links
      // outlast clearStyle while bold goes.
      return {
        properties: givenLook(object, slide).map((property) => ({ property, value: null })),
        words: (editor) => editor.clearStyle(),
      };
    case 'list':
      return { words: listChange(facts, request.list) };
    case 'mark': {
      const { mark, on } = request;
      // Without this a text that is highlighted throughout would be planned again for nothing.
      if (facts.marks[mark] === on) return {};
      const { weights, isItalic } = wordsLook(object, style);
      const toggle: FormatWords = (editor) => editor.toggleFormat(mark, on);
      if (mark === 'bold') {
        const isHeavy = weights.text >= SCENE_BOLD_WEIGHT;
        // The object's weight fits the request already, so just the words differ and the object is
        // left alone.
        if (isHeavy === on) return { words: toggle };
        // Takes the text's own bold weight, or else one derived from its present weight, but never
        // less than the least bold block weight.
        const bold = Math.max(weights.bold ?? boldBlockWeight(weights.text), BOLD_BLOCK_WEIGHTS.least);
        // Bold words in a bold text would be heavier still.
        const plain: FormatWords = (editor, look) => {
          // The order matters. Under a regular look, words with their own bold lose it; then the
          // coming look returns and the wanted state is set against that. For "a **b**" made bold,
          // the object gets 700 and the words end as "a b".
          editor.update({ look: { ...look, weights: { text: REGULAR_WEIGHT } } });
          editor.toggleFormat('bold', false);
          editor.update({ look });
          toggle(editor, look);
        };
        return { properties: changed('fontWeight', on ? bold : REGULAR_WEIGHT), words: plain };
      }
      if (mark === 'italic') {
        // Turning italic on reaches the object only if its fallback is italic, where null is
        // written, or if it has no words to carry the mark; otherwise "a *b*" becomes "*a b*".
        // Turning it off reaches the object only when the text is italic now.
        const isOwn = on ? fallback('fontStyle') === 'italic' || !hasWords : isItalic;
        return { properties: isOwn ? changed('fontStyle', on ? 'italic' : 'normal') : [], words: toggle };
      }
      // Other marks, such as highlight, are written in the words alone.
      return { words: toggle };
    }
  }
}

const REGULAR_WEIGHT = 400;

/** The editor's command takes a list away where it is one of the kind already. */
function listChange({ list }: TextFacts, wanted: TextList): FormatWords | undefined {
  // Undefined means that no editor is opened and the words stay as they are.
  return list === wanted ? undefined : (editor) => editor.formatList(wanted);
}

/** The words are formatted for the object as it will be. */
function lookAfter(
  changes: readonly ObjectPropertyChange[],
  object: SlideObject,
  style: StyleContext,
  slide: ResolvedSlide,
): Partial<WordLook> {
  if (changes.length === 0) return {};
  const given = changes.map(({ property, value }) => {
    // Null stands for the fallback, so it is resolved before the look is worked out: a heading
    // that gives its weight back is measured with the heading's 600.
    return [property, value ?? fallbackValue(object, property, style, slide.provenance)];
  });
  const { weights, isItalic } = wordsLook({ ...object, ...Object.fromEntries(given) }, style);
  return { weights, isItalic };
}

/** The words after one change of all of them, by an editor that stands on no page. */
function formattedWords(markdown: string, object: SlideObject, look: WordLook, format: FormatWords): string {
  const isTable = object.type === 'table';
  let editor: SlideTextEditor | undefined;
  try {
    // Built inside the try, since a table can be refused as early as here. The editor is then
    // still undefined, which the finally block allows for.
    editor = new SlideTextEditor({
      schema: isTable ? 'table' : 'rich-text',
      markdown,
      objectId: object.id,
      objectLabel: '',
      look,
      ...(isTable && { table: { ...BARE_TABLE, ...headersOf(object) } }),
      onBlur: () => undefined,
      onEscape: () => undefined,
    });
    // Has to come before the format, whose commands work on what is selected.
    editor.selectAll(true);
    format(editor, look);
    return editor.markdown();
  } catch (error) {
    // Returning the markdown unchanged means that no setText is planned, while property changes
    // for the table are still made.
    if (error instanceof MarkdownTableError) return markdown; // too large to be edited at once
    throw error;
  } finally {
    editor?.destroy();
  }
}

const headersOf = (table: Extract<SlideObject, { readonly type: 'table' }>): Partial<TableLook> => ({
  headerRow: table.headerRow === true,
  headerColumn: table.headerColumn === true,
});

// Code

/** All code blocks in one language, or all with the numbers of their lines. */
function withCodeFences(markdown: string, fence: Partial<CodeFence>): string {
  const changed = (node: EditorNode): EditorNode => {
    if (node.type === 'codeBlock') {
      // The language attribute holds everything behind the fence, options included, so withFence
      // gets the whole of it.
      return { ...node, attrs: { ...node.attrs, language: withFence(String(node.attrs?.language ?? ''), fence) } };
    }
    // Goes down through all children, so code blocks inside other nodes are reached too.
    return node.content ? { ...node, content: node.content.map(changed) } : node;
  };
  return editorDocumentToMarkdown(changed(markdownToEditorDocument(markdown)));
}

const LINES_OPTION = /^\s*lines\s*:/;

/** Whatever else stands behind the fence stays there. */
function withFence(info: string, { language, lineNumbers }: Partial<CodeFence>): string {
  let changed = info.trim();
  // Replaces what stands before the first space or brace: "js {lines:true}" with rust becomes
  // "rust {lines:true}", and an empty info becomes "rust". The function keeps a $ in the language
  // from being read as a replacement pattern.
  if (language !== undefined) changed = changed.replace(/^[^\s{]*/, () => language);
  if (lineNumbers === undefined) return changed.trim();
  // Every lines option is taken out first and added anew below if wanted, so it can't stand there
  // twice. "js {lines:true, x:1}" becomes "js {x:1}" without numbers and "js {x:1} {lines:true}"
  // with them. A group left empty disappears with its braces.
  const kept = changed.replace(/\s*\{([^{}]*)\}/g, (_, group: string) => {
    const options = group.split(',').filter((option) => !LINES_OPTION.test(option));
    return options.join('').trim() === '' ? '' : ` {${options.join(',').trim()}}`;
  });
  return (lineNumbers ? `${kept} {lines:true}` : kept).trim();
}
