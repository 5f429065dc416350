/**
 * The format reference: one Markdown document about the files of a presentation. People wrote its words; which keys there
 * are, what they take and what their absence means is read off the grammar by which files are read.
 */
import { englishMeasure } from '../messages/english/words.ts';
import { presentationAnimationBackBezier } from '../objects/motion-defaults.ts';
import { PRESENTATION_OBJECT_TYPES, type ObjectType } from '../objects/object-types.ts';
import { DEFAULT_TABLE_MARKDOWN, tableShape } from '../objects/tables/table-words.ts';
import { collectReferenceEntries, type DescribedEntry, describedEntries, fileGrammars } from './entries.ts';
import { fallbackFontsParagraph } from './fonts.ts';
import type { KeyFacts, KeyTable } from './key-table.ts';
import { animatedParameters, neededKeys, type ObjectKeyFacts, objectPropertyRow } from './object-properties.ts';
import { referenceRangeWords } from './phrases.ts';
import { OBJECT_KEY_GROUPS } from './texts/object-keys.ts';
import { EXPORTS, MARKDOWN, OBJECTS, OPENING, PLACEHOLDERS, WRITE_SLIDES } from './texts/prose.ts';
import { RECORD_GROUPS, type RecordGroup } from './texts/records.ts';

/**
 * Puts the document together in reading order, with a blank line between parts and one line break
 * at the end. The order here is free of the order in which the grammars or the record groups are
 * listed.
 */
export function formatReference(): string {
  const entries = describedEntries();
  // The groups are taken apart by position, so these names must stand in the order of
  // `RECORD_GROUPS`. Swapping two groups there would swap their sections here without any error.
  const [presentation, slides, values, animation, comments, themes] = RECORD_GROUPS.map((group) =>
    groupSection(group, entries),
  );
  return `${[
    OPENING,
    WRITE_SLIDES,
    PLACEHOLDERS,
    MARKDOWN,
    slides,
    OBJECTS,
    objectTypes(),
    ...objectKeys(entries.get('Object')!.keys),
    values,
    animation,
    interpolations(),
    animatedValues(),
    presentation,
    comments,
    themes,
    `## Fonts\n\n${fallbackFontsParagraph()}`,
    EXPORTS,
    otherFiles(),
  ].join('\n\n')}\n`;
}

/**
 * The lookup can't miss: `describedEntries` makes an entry for each record of the same groups,
 * under the same id.
 */
function groupSection({ heading, text, records }: RecordGroup, entries: ReadonlyMap<string, DescribedEntry>): string {
  const told = records.map(({ id }) => {
    const { text: words, keys } = entries.get(id)!;
    return `### ${anchored(id)}\n\n${words}\n\n${keyLines(keys)}`;
  });
  return [`## ${heading}\n\n${text}`, ...told].join('\n\n');
}

/**
 * The anchor gives links a fixed target: an id such as "Image style" gets the anchor
 * "image-style".
 */
function anchored(id: string): string {
  return `${id} <a id="${id.toLowerCase().replaceAll(' ', '-')}"></a>`;
}

function keyLines(keys: KeyTable): string {
  return Array.from(keys, ([key, facts]) => `- ${keyWords(key, facts)}: ${facts.text}${takesWords(facts)}`).join('\n');
}

/**
 * `required` is either true or a condition in words. "with type text and chart" becomes "(required
 * with type text and chart)".
 */
function keyWords(key: string, { required }: KeyFacts): string {
  if (required === undefined) return `\`${key}\``;
  return `\`${key}\` (${required === true ? 'required' : `required ${required}`})`;
}

/**
 * Starts with a space, because it is put right after the key's text. A range that allows any
 * number says nothing and is dropped, but only when it stands alone; "any number of degrees"
 * stays, as it tells the unit.
 */
function takesWords({ range, values = [], forms = [] }: KeyFacts): string {
  const words = [...values, ...forms, ...(range ? [referenceRangeWords(range)] : [])];
  return words.length > 0 && words[0] !== 'any number' ? ` Takes ${words.join(', ')}.` : '';
}

// Objects

const HOLDS: Readonly<Record<ObjectType, string>> = {
  text: 'words',
  table: 'a table of words',
  image: 'a picture, a formula or a diagram',
  video: 'a video file',
  audio: 'a sound, shown as an icon only to its author',
  'web-video': 'a video of a web site',
  shape: 'a rectangle, an arrow, a star…, with words if you like',
  path: 'any outline',
  icon: 'an icon',
  line: 'a line or an arrow, which can hold on to objects',
  group: 'objects that name it as their parent',
  chart: 'a diagram of figures',
  camera: 'the view of the 3D objects; every slide inherits one',
  model: 'a 3D model',
  light: 'a light on the 3D objects',
  'shadow-catcher': 'a plane that shows the shadows of 3D objects',
  floor: 'an endless ground for 3D objects',
  world: 'the light from all around; every slide inherits one',
};

/**
 * `HOLDS` is typed by `ObjectType`, so a new type without words there doesn't compile. What a type
 * needs comes from the grammar instead.
 */
function objectTypes(): string {
  const lines = PRESENTATION_OBJECT_TYPES.map((type) => `- \`${type}\`: ${HOLDS[type]}. Needs ${neededKeys(type)}.`);
  return `## Types of objects\n\n${lines.join('\n')}`;
}

function objectKeys(facts: ReadonlyMap<string, ObjectKeyFacts>): string[] {
  return OBJECT_KEY_GROUPS.map(({ heading, text, keys }) => {
    const lines = Object.keys(keys).map((key) => objectKeyLine(key, facts.get(key)!));
    // The sentence on new tables goes only to the group that has `column-widths`. For the others
    // the test gives false, which the filter drops like a missing text, and a group with neither
    // goes from its heading straight to its keys.
    const opening = [text, 'column-widths' in keys && newTableWords()].filter(Boolean).join(' ');
    return [`## ${heading}`, ...(opening === '' ? [] : [opening]), lines.join('\n')].join('\n\n');
  });
}

/**
 * Counts the rows and columns of the default table itself, so the sentence follows when that table
 * changes. If its words no longer read as a table, the whole reference fails rather than print
 * "undefined rows".
 */
function newTableWords(): string {
  const { rows, columns } = tableShape(DEFAULT_TABLE_MARKDOWN);
  if (rows === undefined) throw new Error("A new table's words must read as a table");
  return `Without words, it has ${rows} rows and ${columns} columns.`;
}

/**
 * Builds one list item from sentences that appear only if there is something to tell; the types
 * that have the key always come last. A key that animates a parameter of its own name reads "Can
 * be animated.", any other names its parameters.
 */
function objectKeyLine(key: string, facts: ObjectKeyFacts): string {
  const { on, takes, default: absent, animates } = objectPropertyRow(key, facts);
  const told = [
    facts.text,
    ...(takes === '' ? [] : [`Takes ${takes}.`]),
    ...(absent === '' ? [] : [`Absent: ${absent}.`]),
    ...(animates === 'none' ? [] : [animates === key ? 'Can be animated.' : `Animates ${animates}.`]),
    `On ${on}.`,
  ];
  return `- ${keyWords(key, facts)}: ${told.join(' ')}`;
}

// Animation

/** The parameters of each kind, beside those that the keys of objects name. */
function animatedValues(): string {
  const lines = PRESENTATION_OBJECT_TYPES.flatMap((type) => {
    // Types without such a parameter get no line at all, instead of an empty one.
    const moves = animatedParameters(type).filter((parameter) => MOVES.test(parameter));
    return moves.length > 0 ? [`- \`${type}\`: ${moves.join(', ')}`] : [];
  });
  const text =
    'Object keys say which parameters they have: what can be animated, is one itself. These move an object. `translation` moves it from where it ' +
    'stands, `frame.position` and `position` to a place; each takes a record such as {"x": 100, "y": 0}.';
  return `## What moves objects\n\n${text}\n\n${lines.join('\n')}`;
}

/**
 * The name must end after the word or go on with a dot: `position` and `position.x` match,
 * `positions` doesn't. `frame.position` matches through `frame`.
 */
const MOVES = /^(?:frame|translation|position|rotation|scale|start|end)(?:\.|$)/;

function interpolations(): string {
  // A Bezier curve is given as x1, y1, x2, y2. The first and third numbers are the times of its
  // control points; the y between them is skipped.
  const [x, , back] = presentationAnimationBackBezier('anticipate');
  return (
    '## Interpolations\n\nA word says how a value changes: `linear` evenly, `ease-out` ever slower (things that arrive), `ease-in` ever ' +
    'faster (things that leave), `ease-in-out` both (things that move), `hold` at once at the end. `anticipate` first pulls back ' +
    `(its curve has its control points at ${percentage(x)} and ${percentage(back)} of the time), \`overshoot\` goes too far and comes back.`
  );
}

function percentage(fraction: number): string {
  // Rounds after multiplying, as 0.07 * 100 gives 7.000000000000001 in floating point.
  return `${englishMeasure(Math.round(fraction * 100))}%`;
}

/**
 * Tells the records that hold their words in the grammar. `describedEntries` passes over those, so
 * no record is told both here and in the groups above. Each grammar is walked on its own, and one
 * without such records adds nothing.
 */
function otherFiles(): string {
  const entries = fileGrammars().flatMap(collectReferenceEntries);
  const told = entries.map(
    ({ id, file, at, text, keys }) => `### ${anchored(id)}\n\n\`${file}\`, ${at}. ${text}\n\n${keyLines(keys)}`,
  );
  return ['## Other files\n\nVelMora writes these. You rarely need them.', ...told].join('\n\n');
}
