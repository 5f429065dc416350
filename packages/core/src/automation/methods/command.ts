/** Commands of the editor that programs may run on an open presentation. */
import { appendTo } from '../../base/data/lists.ts';
import type { SlideSize } from '../../themes/records.ts';
import { SLIDE_SIDE } from '../../themes/slide-sizes.ts';
import { type AgentMethod, type RequestPlace, toolHints } from '../agent-method.ts';
import {
  assertKeys,
  fieldRefusal,
  readAbsolutePath,
  readId,
  readList,
  readOneOf,
  readRecord,
  readText,
  readWholeNumber,
} from '../field-checks.ts';
import { requestSchema, resultSchema, textSchema } from '../schemas.ts';
import { UNSAVED } from './file-results.ts';

/**
 * A command's fields by name, each with the function that checks its raw value. A reader gets the
 * field's place for its refusals, and the request's place for what depends on the caller, such as
 * isAbsolute.
 */
type Readers = Readonly<Record<string, (value: unknown, at: string, place: RequestPlace) => unknown>>;
/**
 * Turns readers into the record that they produce, so the type of a command's params follows from
 * its row and isn't written twice.
 */
type Read<Fields extends Readers> = { readonly [Name in keyof Fields]: ReturnType<Fields[Name]> };

interface CommandRow<Needed extends Readers, Optional extends Readers> {
  /** What it does, for agents. */
  readonly does: string;
  /**
   * Fields that must be given. Their order shows in the description for agents and decides which
   * commands are told together.
   */
  readonly needed: Needed;
  /**
   * Fields that may be left out. In the params they are then absent, and no reader is called for
   * them.
   */
  readonly optional: Optional;
}

/**
 * Exists for its type parameters: each row keeps the exact readers it was given, from which
 * CommandParams is derived. Without a third argument the row has no optional fields, and the cast
 * only tells the compiler so.
 */
function command<Needed extends Readers, Optional extends Readers = Readonly<Record<never, never>>>(
  does: string,
  needed: Needed,
  optional = {} as Optional,
): CommandRow<Needed, Optional> {
  return { does, needed, optional };
}

/**
 * An empty list is refused, and ids given twice count once, at their first place. The order can
 * matter, since match-width may follow the last object: ['a', 'b', 'a'] becomes ['a', 'b'], whose
 * last one is b.
 */
const readObjectIds = (value: unknown, at: string): readonly string[] => {
  const ids = readList(value, at, readId);
  if (ids.length === 0) throw fieldRefusal(at, 'must list ids of objects.');
  return [...new Set(ids)];
};
/**
 * Outer blanks go, so " Sunset " becomes "Sunset". Keys, read by readKey, keep theirs, since they
 * have to match something that exists.
 */
const readName = (value: unknown, at: string) => readText(value, at).trim();
/**
 * The wrapper passes on two arguments only. Readers are called with the request's place as a
 * third, which readText would take for the words of its refusal.
 */
const readKey = (value: unknown, at: string) => readText(value, at);
/**
 * What counts as an absolute path is decided by the caller's isAbsolute, not here.
 */
const readPath = (value: unknown, at: string, { isAbsolute }: RequestPlace) =>
  readAbsolutePath(value, at, isAbsolute, 'must be the absolute path of a theme package or a presentation.');
const readRescale = (value: unknown, at: string) => readOneOf(value, at, ['fit', 'fill']);

/**
 * Both sides are needed and other keys are refused. Width is read before height, so when both are
 * wrong the refusal names the width.
 */
function readSlideSize(value: unknown, at: string): SlideSize {
  // The defaults apply where SLIDE_SIDE sets no bound of its own. The same two numbers go into the
  // check and into the words of the refusal, so the two can't disagree.
  const { minimum = 1, maximum = Infinity } = SLIDE_SIDE;
  const size = readRecord(value, at, 'must be { width, height }.');
  assertKeys(size, at, ['width', 'height']);
  const side = (name: 'width' | 'height') => {
    const words = `must be a whole number of pixels from ${minimum} to ${maximum}.`;
    return readWholeNumber(size[name], `${at}.${name}`, { minimum, maximum, words });
  };
  return { width: side('width'), height: side('height') };
}

/**
 * These three are shared by many rows, which then have equal field lists and are described
 * together. new-slide takes ON_SLIDE as its optional part, so there the slideId may be missing.
 */
const ON_SLIDE = { slideId: readId };
const ON_OBJECT = { slideId: readId, objectId: readId };
const ON_OBJECTS = { slideId: readId, objectIds: readObjectIds };

/** Those that the application plans as it does for an author who has the objects selected. */
const OBJECT_COMMANDS = {
  'align-left': 'lines up left edges (of one object alone with the slide, as the other align commands do)',
  'align-center': 'lines up centers',
  'align-right': 'lines up right edges',
  'align-top': 'lines up top edges',
  'align-middle': 'lines up middles',
  'align-bottom': 'lines up bottom edges',
  'distribute-horizontally': 'makes the gaps between three or more objects equal',
  'distribute-vertically': 'does so from top to bottom',
  'match-width': 'makes the others as wide as primaryObjectId, or as the last object',
  'match-height': 'makes them as high',
  'match-width-and-height': 'makes them as large',
  'fit-to-slide': 'fills the slide with each object',
  'bring-to-front': 'puts the objects before all others',
  'bring-forward': 'moves them forward by one place',
  'send-backward': 'moves them back by one place',
  'send-to-back': 'puts them behind all others',
  'flip-horizontally': 'mirrors the objects, left to right',
  'flip-vertically': 'mirrors them, top to bottom',
  'unite-shapes': 'makes one path of all that the shapes cover, in the look of primaryObjectId or the first one',
  'subtract-shapes': 'cuts the front shapes out of the one at the back',
  'intersect-shapes': 'keeps what all shapes cover',
  'exclude-shapes': 'keeps what only one of them covers',
  'use-as-mask': 'has shapes of a group clip what stands above them there, or stops that',
  'mask-with-selection': 'cuts a picture to the outline of a shape, which goes',
};

/**
 * Taken from the keys of OBJECT_COMMANDS, so a command added there belongs to this type at once.
 */
export type ObjectCommandId = keyof typeof OBJECT_COMMANDS;

/**
 * All commands of OBJECT_COMMANDS take the same fields, so for agents they fall under one heading,
 * and a new one needs only its id and its words.
 */
const objectCommand = (does: string) => command(does, ON_OBJECTS, { primaryObjectId: readId });

/** One that enters here needs its row in the application, too. */
const COMMANDS = {
  ...(Object.fromEntries(Object.entries(OBJECT_COMMANDS).map(([id, does]) => [id, objectCommand(does)])) as Readonly<
    Record<ObjectCommandId, ReturnType<typeof objectCommand>>
  >),
  'new-slide': command(
    'makes a slide with that layout, after slideId or at the end, and tells its id',
    { layout: readKey },
    ON_SLIDE,
  ),
  'delete-slide': command('deletes the slide with everything on it', ON_SLIDE),
  'change-layout': command('gives the slide another layout, and its words their places', {
    ...ON_SLIDE,
    layout: readKey,
  }),
  'reset-slide-to-layout': command('puts the slide’s placeholders back to how the layout has them', ON_SLIDE),
  'group-objects': command('groups the objects, and tells the group’s id', ON_OBJECTS),
  'ungroup-objects': command('dissolves the groups', ON_OBJECTS),
  'render-picture': command(
    'draws the images whose source has LaTeX or Mermaid code, where their pictures don’t show it',
    ON_OBJECTS,
  ),
  'change-theme': command(
    'gives the presentation another theme, by a key of the themes that files_read tells',
    { theme: readKey },
    { rescale: readRescale },
  ),
  'import-theme': command(
    'adds the theme of a .vlqtheme file or of another presentation to those of this one, and tells its key',
    { path: readPath },
  ),
  'change-slide-size': command(
    'makes all slides as large as size says',
    { size: readSlideSize },
    { rescale: readRescale },
  ),
  'save-slide-as-layout': command('makes a layout of the slide, and tells its key', { ...ON_SLIDE, name: readName }),
  'add-to-layout-as-artwork': command(
    'moves the object to its slide’s layout, whose slides all show it then',
    ON_OBJECT,
  ),
  'add-to-layout-as-placeholder': command('makes a placeholder of the layout of it', ON_OBJECT),
  'apply-background-to-all-slides': command('gives all slides the background of this one', ON_SLIDE),
  'use-computer-font': command('copies a font family of this computer into the theme, and gives it the role', {
    role: readKey,
    family: readName,
  }),
};

type Commands = typeof COMMANDS;
export type AgentCommandId = keyof Commands;
/**
 * One record type for each id, joined to a union that can be narrowed by id. For 'new-slide' it is
 * the id with a layout, and a slideId that may be missing; for 'delete-slide' the slideId is
 * needed.
 */
export type CommandParams<Id extends AgentCommandId = AgentCommandId> = {
  [Each in Id]: { readonly id: Each } & Read<Commands[Each]['needed']> & Partial<Read<Commands[Each]['optional']>>;
}[Id];

/**
 * The fields go by the same names as the properties in the resultSchema of RUN_COMMAND. A new one
 * belongs in both, and in the list of optional ones there unless each answer has it.
 */
export interface CommandAnswer {
  readonly status: 'applied' | 'unchanged';
  /** Locked objects, which stay as they are. */
  readonly skipped?: readonly string[];
  /**
   * Of a slide that the command made, as new-slide does.
   */
  readonly slideId?: string;
  /**
   * Of objects that the command made, such as the group of group-objects.
   */
  readonly objectIds?: readonly string[];
  /** Objects whose ids another layout took for its own. */
  readonly moved?: readonly { readonly slideId: string; readonly id: string; readonly to: string }[];
  /**
   * The key of a layout that the command made, as save-slide-as-layout does.
   */
  readonly layout?: string;
  /**
   * The key of a theme that is new to the presentation, as import-theme tells it.
   */
  readonly theme?: string;
  /** Why the change isn't in the files yet. */
  readonly unsaved?: string;
}

/**
 * In the order in which COMMANDS lists them, which is also the order of the enum and of the
 * description. It has to stand before RUN_COMMAND, whose commandTool(IDS) runs while the module
 * loads.
 */
const IDS = Object.keys(COMMANDS) as AgentCommandId[];

/**
 * Its description and inputSchema come from commandTool, built from the rows of COMMANDS. The
 * schema can't say which fields go with which command, so check decides that from the row of the
 * id.
 */
export const RUN_COMMAND = {
  kind: 'presentation',
  title: 'Run a command',
  ...commandTool(IDS),
  hints: toolHints(true, true, false, false),
  resultSchema: resultSchema(
    'What the command did.',
    {
      status: { enum: ['applied', 'unchanged'], description: '"unchanged" when there was nothing to do.' },
      skipped: { type: 'array', items: { type: 'string' }, description: 'Objects that stayed since they are locked.' },
      slideId: textSchema('The new slide.'),
      objectIds: { type: 'array', items: { type: 'string' }, description: 'The new objects.' },
      moved: {
        type: 'array',
        items: requestSchema(
          { slideId: textSchema('Its slide.'), id: textSchema('The id before.'), to: textSchema('The id now.') },
          ['slideId', 'id', 'to'],
        ),
        description: 'Objects that go by another id now, since the layout needs theirs.',
      },
      layout: textSchema('The key of the new layout.'),
      theme: textSchema('The key of the new theme.'),
      unsaved: UNSAVED,
    },
    ['skipped', 'slideId', 'objectIds', 'moved', 'layout', 'theme', 'unsaved'],
  ),
  // Reads the id first, then lets that command's row say which other keys are needed or allowed
  // and how each is read.
  check(params, place): CommandParams {
    const { at } = place;
    const request = readRecord(params, at, 'takes { id, … }: the command’s id and what it takes.');
    // Only ids of COMMANDS get past this, so the lookup in the next step finds a row.
    const id = readOneOf(request.id, `${at}.id`, IDS);
    // The row's exact type depends on the id, which is known only at run time. The cast widens it
    // so that its readers can be called by name.
    const { needed, optional } = COMMANDS[id] as CommandRow<Readers, Readers>;
    // Fields of other commands are refused even though the inputSchema lists them: change-theme
    // needs theme and may have rescale, but a slideId given with it is one key too many.
    assertKeys(request, at, ['id', ...Object.keys(needed)], Object.keys(optional));
    // Walks the row's fields, not the request's, and skips those that weren't given. An optional
    // field that is missing so stays absent, and its reader never sees undefined in its place.
    const given = Object.entries({ ...needed, ...optional }).filter(([name]) => Object.hasOwn(request, name));
    // Each reader gets the place of its own field, so a refusal names, say, the objectIds and not
    // the request as a whole.
    const read = given.map(([name, reader]) => [name, reader(request[name], `${at}.${name}`, place)]);
    // Built from what the readers returned, not from the request. { id: 'group-objects', slideId:
    // 's1', objectIds: ['a', 'b', 'a'] } comes out with objectIds ['a', 'b'].
    return { id, ...Object.fromEntries(read) } as CommandParams;
  },
} satisfies AgentMethod;

/** For agents that know no place on this computer. */
export const COMMANDS_WITHOUT_PLACES = commandTool(IDS.filter((id) => id !== 'import-theme'));

/**
 * Makes the two parts of the tool that depend on which commands are offered. It is a function
 * declaration, so RUN_COMMAND can call it further up. Only id is required in the schema, since the
 * other fields differ by command. The path is left out when import-theme isn't among the ids, as
 * that command alone takes one; spreading false adds nothing.
 */
function commandTool(ids: readonly AgentCommandId[]): Pick<AgentMethod, 'description' | 'inputSchema'> {
  return {
    description:
      'Runs a command of the editor on the open presentation, as one step that the author can undo. Locked objects stay ' +
      `as they are. ${describedCommands(ids)}`,
    inputSchema: requestSchema(
      {
        id: { enum: [...ids], description: 'The command.' },
        slideId: textSchema('The slide.'),
        objectId: textSchema('An object of that slide.'),
        objectIds: { type: 'array', items: { type: 'string' }, description: 'Objects of that slide.' },
        primaryObjectId: textSchema('The one among them that the others follow.'),
        layout: textSchema('The key of a layout, which is the name of its file in the theme.'),
        theme: textSchema('The key of a theme.'),
        ...(ids.includes('import-theme') && { path: textSchema('Where the theme is, as an absolute path.') }),
        size: {
          ...requestSchema({ width: { type: 'integer' }, height: { type: 'integer' } }, ['width', 'height']),
          description: 'Of the slides, in pixels.',
        },
        rescale: {
          enum: ['fit', 'fill'],
          description: 'For slides of other proportions: "fit" keeps everything on the slide, "fill" covers all of it.',
        },
        name: textSchema('The name of the new layout.'),
        role: textSchema('The font role of the theme, such as "body".'),
        family: textSchema('The name of the font family.'),
      },
      ['id'],
    ),
  };
}

/** Commands that take the same are told together. */
function describedCommands(ids: readonly AgentCommandId[]): string {
  // From a list of fields to the commands that take just these. A Map keeps the order of first
  // entry, so a group stands where its first command stands in ids.
  const alike = new Map<string, string[]>();
  for (const id of ids) {
    // The annotation widens the row, whose type differs from id to id, to one that fieldList
    // takes.
    const { does, needed, optional }: CommandRow<Readers, Readers> = COMMANDS[id];
    // delete-slide, reset-slide-to-layout and apply-background-to-all-slides all give the key
    // "slideId" and so come under one heading.
    appendTo(alike, fieldList(needed, optional), `${id} ${does}`);
  }
  // A group reads "With slideId, layout: change-layout gives the slide another layout, and its
  // words their places."
  return Array.from(alike, ([fields, commands]) => `With ${fields}: ${commands.join('; ')}.`).join(' ');
}

/** `slideId, layout?` */
function fieldList(needed: Readers, optional: Readers): string {
  // The order counts, because the result is the key for grouping: new-slide gives "layout,
  // slideId?" and change-layout gives "slideId, layout".
  return [...Object.keys(needed), ...Object.keys(optional).map((name) => `${name}?`)].join(', ');
}
