/**
 * What reading and editing the files answers, for agents. These records are open: what is added to an answer must not have
 * a client refuse it after an edit was made.
 */
import type { JsonSchema } from '../../values/json-schema.ts';
import { definedSchema, listSchema, textSchema } from '../schemas.ts';

type Properties = Readonly<Record<string, JsonSchema>>;

/**
 * What makes a record open is that it sets no additionalProperties: JSON Schema then accepts
 * properties that aren't listed. Without a third argument, none of the listed ones has to be
 * there.
 */
function openRecord(description: string, properties: Properties, required: readonly string[] = []): JsonSchema {
  return { type: 'object', description, properties, required };
}

/**
 * For records whose keys are ids or file names and can't be listed beforehand. The default {} is a
 * schema that accepts whatever value stands under a key.
 */
const byId = (description: string, values: JsonSchema = {}): JsonSchema => ({
  type: 'object',
  description,
  additionalProperties: values,
});

/**
 * Refers to the definition by its name. A schema that uses ISSUE or ISSUES must therefore carry
 * ISSUE_DEFINITIONS, as openResult adds them and RUN_EXPORT passes them along.
 */
const ISSUE = definedSchema('AgentIssue');
export const ISSUES: JsonSchema = { type: 'array', items: ISSUE };

/**
 * The key has to stay the name given to definedSchema above. Only severity and message are
 * required, so an issue can do without a slide or an object.
 */
export const ISSUE_DEFINITIONS: Properties = {
  AgentIssue: openRecord(
    'A problem. An error keeps something from showing.',
    {
      severity: { enum: ['error', 'warning'] },
      code: textSchema('The kind of problem.'),
      message: textSchema('What is wrong, and often what to do.'),
      slideId: textSchema('The slide.'),
      objectId: textSchema('The object.'),
      path: textSchema('Where in the file’s data.'),
    },
    ['severity', 'message'],
  ),
};

/**
 * The outermost schema of an answer: an open record with the schema's draft and the issue
 * definition added. Both belong at the top, not in the records nested inside.
 */
function openResult(description: string, properties: Properties, required: readonly string[]): JsonSchema {
  // Draft-07 keeps shared schemas under "definitions", where later drafts use "$defs", so this and
  // the key below go together.
  const draft = { $schema: 'http://json-schema.org/draft-07/schema#' };
  return { ...draft, ...openRecord(description, properties, required), definitions: ISSUE_DEFINITIONS };
}

/**
 * Shared by the parts that reading gives and those that an edit gives back, so both are described
 * in the same words.
 */
const MD = textSchema('Its words in Markdown.');
const VELC = textSchema('Its record in JSON.');

/**
 * Only the issues are required, because the rest depends on the request: the deck and the themes
 * come without slideIds, the slides with them, and the theme's files when theme is true.
 */
export const READ_FILES_RESULT = openResult(
  'The parts that were asked for, as they stand now.',
  {
    issues: listSchema('What is wrong with them.', ISSUE),
    unreadFiles: openRecord('Why the files on disk aren’t what is given here.', { message: textSchema('The reason.') }),
    deck: openRecord('The deck’s own part.', {
      md: textSchema('The markers of all slides, in their order.'),
      velc: textSchema('What holds for the whole presentation, in JSON.'),
    }),
    themes: listSchema(
      'Beside the deck’s part: the themes that the command change-theme takes.',
      openRecord('A theme.', {
        key: textSchema('What the command takes.'),
        name: textSchema('Its name.'),
        size: openRecord('Of its slides.', { width: { type: 'number' }, height: { type: 'number' } }),
      }),
    ),
    slides: {
      ...byId('The slides’ parts, by id.'),
      additionalProperties: openRecord('A slide.', {
        md: MD,
        velc: VELC,
        drawnFrames: byId('Where its objects stand as drawn, by id. Texts are as high as their words.'),
        drawnEnds: byId('Where its lines begin and end as drawn, by id.'),
        clickSteps: listSchema('For each click, the ids of the steps that it plays.', { type: 'array' }),
        clips: byId('When models play their Actions, by step and cue.'),
        pointFractions: byId('How far along each path its points lie, from 0 to 1.'),
      }),
    },
    theme: openRecord('The theme.', {
      key: textSchema('The name of its folder.'),
      files: byId('The texts of its master and its layouts, by the names of the files.', { type: 'string' }),
      unread: byId('Why a layout can’t be used, by the name of its file.', { type: 'string' }),
    }),
  },
  ['issues'],
);

/** Of whatever changes an open presentation. */
export const UNSAVED = textSchema(
  'The change stands in VelMora, but not in the files yet. This is why, in words for the author. VelMora goes on trying.',
);

/**
 * Neither half is required, so a part may hold its md alone or its velc alone.
 */
const PART = openRecord('A part.', { md: MD, velc: VELC });

/**
 * Here issues lists only what the edits newly brought about, while in READ_FILES_RESULT it lists
 * what is wrong with the parts read. What the edits put right stands in cleared.
 */
export const EDIT_FILES_RESULT = openResult(
  'What became of the edits.',
  {
    status: { enum: ['applied', 'unchanged'], description: '"unchanged" when everything stood there already.' },
    issues: listSchema('What is wrong now and wasn’t before.', ISSUE),
    cleared: listSchema('What was wrong before and isn’t any more.', ISSUE),
    slideIds: listSchema('The slides that changed.', { type: 'string' }),
    parts: openRecord('Parts that stand there otherwise than they were written. Quote the next edits from them.', {
      deck: PART,
      slides: { ...byId('By slide id.'), additionalProperties: PART },
    }),
    unsaved: UNSAVED,
  },
  ['status', 'issues'],
);
