/*
 * Runs formatTextsOperation on a slide with a single object and compares the planned operation
 * with a table of cases. Each case puts its text and extra fields on that object, sends one
 * request, and has the resulting members sorted into property changes and new words. The two are
 * checked apart, because a request may change the object, its words, both or neither.
 */
import { batchMembers } from '@velmora/core/edits/operations';
import { expect, it } from 'vitest';
import { madeSlide } from '../plans/made-slide.ts';
import { NO_STYLE, type StyleContext } from '../plans/object-values.ts';
import { formatTextsOperation, type TextsRequest } from './whole-texts.ts';

/**
 * The heading weighs 600, so its fallback differs from the regular 400. That is why taking bold
 * away from it has to write 400, while asking for 600 writes null.
 */
const STYLE: StyleContext = { ...NO_STYLE, textStyles: { heading: { properties: { fontWeight: 600 } } } };
const mark = (name: 'bold' | 'italic' | 'highlight', on = true): TextsRequest => ({ kind: 'mark', mark: name, on });

/**
 * What a case leaves out is expected not to happen: no properties means no property change, no
 * words means no setText.
 */
interface Case {
  readonly text: string;
  readonly object?: object;
  readonly request: TextsRequest;
  readonly properties?: object;
  readonly words?: string;
}

it.each<Case>([
  { text: 'a b', request: mark('bold'), properties: { fontWeight: 700 } },
  { text: 'a **b**', request: mark('bold'), properties: { fontWeight: 700 }, words: 'a b' },
  { text: '**a**', request: mark('bold', false), words: 'a' },
  { text: 'a', object: { textStyle: 'heading' }, request: mark('bold', false), properties: { fontWeight: 400 } },
  // Its style makes it bold again.
  {
    text: 'a',
    object: { textStyle: 'heading', fontWeight: 400 },
    request: { kind: 'weight', weight: 600 },
    properties: { fontWeight: null },
  },
  { text: 'a *b*', request: mark('italic'), words: '*a b*' },
  { text: 'a ==b==', request: mark('highlight'), words: '==a b==' },
  {
    text: '| a | b |\n| --- | --- |\n| c | |',
    object: { type: 'table' },
    request: mark('italic'),
    words: '| *a* | *b* |\n| --- | --- |\n| *c* | |',
  },
  { text: '==a==', request: mark('highlight') },
  {
    text: '[a]{font-weight=300} b',
    request: { kind: 'weight', weight: 500 },
    properties: { fontWeight: 500 },
    words: 'a b',
  },
  {
    text: '[a]{color=accent} b',
    request: { kind: 'color', color: '#FF0000' },
    properties: { color: '#FF0000' },
    words: 'a b',
  },
  { text: 'a\n\n1. b', request: { kind: 'list', list: 'bullet' }, words: '- a\n- b' },
  { text: '- a\n  - b', request: { kind: 'list', list: 'none' }, words: 'a\n\nb' },
  {
    text: '```js {lines:true}\na\n```\n\n```\nb\n```',
    request: { kind: 'code', fence: { language: 'rust' } },
    words: '```rust {lines:true}\na\n```\n\n```rust\nb\n```',
  },
  {
    text: '```js {lines:true}\na\n```',
    request: { kind: 'code', fence: { lineNumbers: false } },
    words: '```js\na\n```',
  },
  {
    text: '**a** [b](https://b.c)',
    object: { textStyle: 'heading', fontSize: 80, color: '#FF0000' },
    request: { kind: 'plain' },
    properties: { fontSize: null, color: null },
    words: 'a [b](https://b.c)',
  },
  { text: 'a', object: { locked: true }, request: mark('bold') },
])('$text, $request', ({ text, object, request, properties, words }) => {
  const frame = { x: 0, y: 0, width: 100, height: 100 };
  // The case's own fields come last, so they can replace the defaults, as the table case does with
  // type.
  const slide = madeSlide([{ id: 'text', type: 'text', frame, text, ...object }]);
  const operation = formatTextsOperation(slide, ['text'], request, STYLE);
  // No operation counts as an empty list. The highlighted text that is to be highlighted and the
  // locked one both end here.
  const members = operation ? batchMembers(operation) : [];
  const changes = members.flatMap((each) => (each.type === 'updateObjectProperties' ? each.changes : []));
  // A null value stays in the object and toEqual tells it from a missing key, so giving a property
  // back has to be planned explicitly.
  expect(Object.fromEntries(changes.map(({ property, value }) => [property, value]))).toEqual(properties ?? {});
  expect(members.find((each) => each.type === 'setText')?.value).toBe(words);
});
