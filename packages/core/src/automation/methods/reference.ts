/** Documents that explain presentations to agents. */
import { type AgentMethod, toolHints } from '../agent-method.ts';
import { assertKeys, optionalField, readOneOf, readRecord, readText } from '../field-checks.ts';
import { requestSchema, textSchema, unionSchema } from '../schemas.ts';

/**
 * The type, the enum of the schemas and the check all draw on this list, so a document added here
 * is known to the three at once. The description of READ_REFERENCE lists the documents by hand and
 * has to be changed with it.
 */
export const REFERENCE_DOCS = ['format', 'motion', '3d', 'meshy'] as const;
export type ReferenceDoc = (typeof REFERENCE_DOCS)[number];

export interface ReferenceRequest {
  /**
   * Stays undefined when the request names no document: check doesn't fill in "format", which the
   * schema promises for that case.
   */
  readonly doc?: ReferenceDoc;
  readonly heading?: string;
}

/**
 * Copied before it is sorted, since sort changes an array in place. The enum reads 3d, format,
 * meshy, motion.
 */
const DOC = { enum: [...REFERENCE_DOCS].sort(), description: 'The document.' };
const HEADING = textSchema('The heading, as the list of headings spells it.');

/**
 * In the request, the description after `...DOC` replaces the shared one, while answers keep it.
 * The two kinds of answer are told apart by their keys: text for a section, headings for the list.
 */
export const READ_REFERENCE = {
  kind: 'application',
  title: 'Explain how presentations are written',
  description:
    'Explains how presentations are written. Begin with {"heading": "Write slides"}: it is short, and enough for most decks. ' +
    'Without a heading, it lists the headings of a document; with one, it gives that section. The documents are format ' +
    '(the files, key by key), motion (steps and effects), 3d (models, lights, cameras) and meshy (3D models made from words or images).',
  hints: toolHints(false, false, true, false),
  inputSchema: requestSchema({
    doc: { ...DOC, description: 'The document; format when left out.' },
    heading: HEADING,
  }),
  resultSchema: unionSchema('The headings of a document, or one of its sections.', [
    {
      description: 'A section.',
      properties: { doc: DOC, heading: HEADING, text: textSchema('The section in Markdown.') },
    },
    {
      description: 'The headings.',
      properties: {
        doc: DOC,
        headings: {
          type: 'array',
          description: 'The headings in their order.',
          items: requestSchema(
            { heading: HEADING, level: { type: 'integer', minimum: 1, maximum: 6, description: '1 is the title.' } },
            ['heading', 'level'],
          ),
        },
      },
    },
  ]),
  appNote: 'It runs without the app.',
  // The default stands in for undefined alone: a call without params works like {}, while null
  // still goes to readRecord.
  check(params = {}, { at }): ReferenceRequest {
    const request = readRecord(params, at, 'takes { doc?, heading? }.');
    assertKeys(request, at, [], ['doc', 'heading']);
    const words = 'must be a heading its list gives.';
    // doc is held against REFERENCE_DOCS, whereas heading is read as text, without the headings of
    // the document at hand.
    return {
      ...optionalField(request, 'doc', at, (value, place) => readOneOf(value, place, REFERENCE_DOCS)),
      ...optionalField(request, 'heading', at, (value, place) => readText(value, place, words)),
    };
  },
} satisfies AgentMethod;
