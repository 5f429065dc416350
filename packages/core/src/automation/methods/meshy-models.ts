/** 3D models that Meshy makes for a program, step by step. The author pays for each with credits. */
import { isPresentationFilePath, mediaFileType } from '../../base/names/member-paths.ts';
import type { PlainRecord } from '../../base/data/plain-data.ts';
import { type AgentMethod, toolHints } from '../agent-method.ts';
import {
  assertKeys,
  fieldRefusal,
  optionalField,
  readList,
  readNumber,
  readOneOf,
  readRecord,
  readText,
  readWholeNumber,
} from '../field-checks.ts';
import { requestSchema, resultSchema, textSchema } from '../schemas.ts';
import { MODEL_FILE, readModelFile } from './model-files.ts';

/** A character stands with its arms out, so that it can get a rig. */
const MODEL_TYPES = ['character', 'object'] as const;
/**
 * Drawn from the array, which also feeds the schema and the check at run time. A word added there
 * reaches all three at once.
 */
type ModelType = (typeof MODEL_TYPES)[number];

export interface GenerateModelImageRequest {
  readonly prompt: string;
  readonly type: ModelType;
}

/**
 * The union makes a caller hand over one source with the name and type. `check` has to enforce the
 * same at run time, where the type no longer helps.
 */
export type GenerateModelRequest = { readonly name: string; readonly type: ModelType } & (
  | { readonly imageId: string }
  | { readonly file: string }
);

export interface RigModelRequest {
  readonly file: string;
  readonly heightMeters: number;
  readonly name?: string;
}

export interface AnimateModelRequest {
  readonly file: string;
  /**
   * A missing `loop` leaves the Action as it is, so there is no second word for that. The order of
   * the list is kept by `check`.
   */
  readonly actions: readonly { readonly id: number; readonly loop?: 'repeat' }[];
  readonly name?: string;
}

/**
 * Spread first into the four methods that cost credits, so a field written after it wins. These
 * requests carry no token that ties a second call to the first, as a picture's does. That is why
 * `afterLostAnswer` sends the caller to the media folder before it asks again and perhaps pays
 * twice.
 */
const PAID = {
  kind: 'presentation',
  ai: true,
  cost: 'credits',
  hints: toolHints(true, false, false, true),
  unhurried: true,
  afterLostAnswer:
    'Meshy may still be at work, and the model is then saved in the presentation’s media folder. Look there before you ask again.',
} as const;

/**
 * The spread makes an ordinary array from the readonly list.
 */
const TYPE = { enum: [...MODEL_TYPES], description: 'A character can get a rig, and then Actions.' };
const NAME = textSchema('What the new file is called, without ".glb".');

/**
 * Replaces the `afterLostAnswer` of `PAID`: this call hands back an image and an id and saves no
 * model, so looking in the media folder would lead nowhere.
 */
export const GENERATE_MODEL_IMAGE = {
  ...PAID,
  title: 'Draw what a 3D model will look like',
  description:
    'Has Meshy draw the front of a 3D model from a description, for about 9 credits. Look at the image, then hand its ' +
    'imageId to models_generate. Describe one thing: its form, material and colors, not its surroundings.',
  afterLostAnswer: 'Meshy may have drawn the image, and the credits for it are then spent.',
  inputSchema: requestSchema({ prompt: textSchema('What the model shows.'), type: TYPE }, ['prompt', 'type']),
  pictureField: 'image',
  check(params, { at }): GenerateModelImageRequest {
    const request = readRecord(params, at, 'takes { prompt, type }.');
    assertKeys(request, at, ['prompt', 'type']);
    return {
      prompt: readText(request.prompt, `${at}.prompt`),
      type: readOneOf(request.type, `${at}.type`, MODEL_TYPES),
    };
  },
} satisfies AgentMethod;

/**
 * The schema requires `name` and `type` and leaves both sources optional. That exactly one must be
 * given is said in their descriptions and enforced in `check`.
 */
export const GENERATE_MODEL = {
  ...PAID,
  title: 'Generate a 3D model',
  description:
    'Has Meshy build a 3D model from an image, and saves it in the presentation’s media, for about 30 credits and some ' +
    'minutes. Give the imageId of models_generate_image, or the file of an image of the presentation. Then write a model ' +
    'object with the file into the presentation.',
  inputSchema: requestSchema(
    {
      name: NAME,
      type: TYPE,
      imageId: textSchema('What models_generate_image returned. Give this or "file".'),
      file: textSchema('A PNG, JPEG or WebP image of the presentation.'),
    },
    ['name', 'type'],
  ),
  check(params, { at }): GenerateModelRequest {
    const request = readRecord(params, at, 'takes { name, type, imageId or file }.');
    assertKeys(request, at, ['name', 'type'], ['imageId', 'file']);
    const { imageId, file } = request;
    // Compares whether each is missing, which catches two mistakes at once. Both given is false
    // against false, neither given is true against true, and both are refused; with just one the
    // sides differ and the request goes on. A key set to undefined counts as missing.
    if ((imageId === undefined) === (file === undefined)) {
      const words = `takes exactly one of "imageId" and "file". "imageId" comes from models_generate_image, and "file" is an image of the presentation.`;
      throw fieldRefusal(at, words);
    }
    // From here exactly one source is known to be given, so testing `imageId` is enough to choose.
    // The source is read before name and type, so a bad source is the one reported when several
    // fields are wrong.
    const source =
      imageId === undefined
        ? { file: readSourceImage(file, `${at}.file`) }
        : { imageId: readText(imageId, `${at}.imageId`, 'must be the "imageId" models_generate_image returned.') };
    return {
      name: readText(request.name, `${at}.name`),
      type: readOneOf(request.type, `${at}.type`, MODEL_TYPES),
      ...source,
    };
  },
} satisfies AgentMethod;

export const RIG_MODEL = {
  ...PAID,
  title: 'Rig a 3D character',
  description:
    'Has Meshy give a character a skeleton, and saves it as another model with the Actions "Walk" and "Run", for about 5 ' +
    'credits. It works for figures on two legs whose arms stand out from the body.',
  inputSchema: requestSchema(
    {
      file: MODEL_FILE,
      heightMeters: { type: 'number', exclusiveMinimum: 0, description: 'How tall the character is, such as 1.2.' },
      name: NAME,
    },
    ['file', 'heightMeters'],
  ),
  // The height is read before the file, so it is reported first when both are wrong. Whether the
  // figure is fit for a rig isn't tested here.
  check(params, { at }): RigModelRequest {
    const request = readRecord(params, at, 'takes { file, heightMeters, name? }.');
    assertKeys(request, at, ['file', 'heightMeters'], ['name']);
    const words = 'must be the character’s height in meters, such as 1.2.';
    // The smallest number above 0 serves as the minimum, so a height of 0 is refused, in step with
    // `exclusiveMinimum: 0` in the schema.
    const heightMeters = readNumber(request.heightMeters, `${at}.heightMeters`, { minimum: Number.MIN_VALUE, words });
    return {
      file: readModelFile(request.file, `${at}.file`),
      heightMeters,
      ...optionalField(request, 'name', at, readText),
    };
  },
} satisfies AgentMethod;

/**
 * Used by the schema, the test and the words of the refusal, so the limit changes in one place.
 * The schema is built while the module loads, so this must stand above it.
 */
const MOST_ACTIONS = 10;

export const ANIMATE_MODEL = {
  ...PAID,
  title: 'Give a rigged 3D character Actions',
  description:
    'Has Meshy add Actions of its library to a character that models_rig rigged, and saves it as another model that keeps ' +
    'its earlier Actions, for about 3 credits each. With "loop": "repeat" an Action ends as it begins and goes on.',
  inputSchema: requestSchema(
    {
      file: MODEL_FILE,
      actions: {
        type: 'array',
        minItems: 1,
        maxItems: MOST_ACTIONS,
        items: requestSchema(
          {
            id: { type: 'integer', minimum: 0, description: 'From models_library_actions_list.' },
            loop: { const: 'repeat', description: 'Closes the Action on its cycle.' },
          },
          ['id'],
        ),
      },
      name: NAME,
    },
    ['file', 'actions'],
  ),
  check(params, { at }): AnimateModelRequest {
    const request = readRecord(params, at, 'takes { file, actions, name? }.');
    assertKeys(request, at, ['file', 'actions'], ['name']);
    const { actions: given } = request;
    // Tested before the items are read, so a value that isn't a list, an empty one or one that is
    // too long gets a message with the limits. Ten actions pass and eleven don't, and a list that
    // is too long is turned down without looking at its items.
    if (!Array.isArray(given) || given.length === 0 || given.length > MOST_ACTIONS) {
      const words = `must list 1 to ${MOST_ACTIONS} actions from models_library_actions_list. Each is { id, loop? }.`;
      throw fieldRefusal(`${at}.actions`, words);
    }
    const actions = readList(given, `${at}.actions`, readAction);
    // A set keeps one of each id, so a smaller set means a repeat: ids 92, 5 and 92 leave two for
    // three actions and are refused. `loop` doesn't count, so the same Action can't be asked for
    // once plain and once repeating, and isn't paid for twice in one call.
    if (new Set(actions.map(({ id }) => id)).size < actions.length) {
      throw fieldRefusal(`${at}.actions`, 'must ask for each action id once.');
    }
    return {
      file: readModelFile(request.file, `${at}.file`),
      actions,
      ...optionalField(request, 'name', at, readText),
    };
  },
} satisfies AgentMethod;

/**
 * Where a program finds the ids that `models_animate` takes. It is built without `PAID`, as it
 * spends no credits and belongs to the application and not to one presentation.
 */
export const LIST_LIBRARY_ACTIONS = {
  kind: 'application',
  ai: true,
  title: 'List the Actions that Meshy has for characters',
  description: 'Lists the Actions that models_animate can give a rigged character. Costs nothing.',
  hints: toolHints(false, false, true, true),
  inputSchema: requestSchema({}),
  resultSchema: resultSchema('Meshy’s Action library.', {
    actions: {
      type: 'array',
      description: 'The Actions.',
      items: requestSchema(
        {
          id: { type: 'integer', description: 'What models_animate takes.' },
          name: textSchema('What it shows.'),
          category: textSchema('What it belongs to.'),
          subcategory: textSchema('What it belongs to, more closely.'),
        },
        ['id', 'name'],
      ),
    },
  }),
  // The default lets a caller leave the parameters out altogether. It steps in for undefined
  // alone, so null still goes to `readRecord` as it is.
  check(params = {}, { at }): PlainRecord {
    const request = readRecord(params, at, 'takes {}.');
    // With an empty list and no optional keys, whatever field is sent counts as unknown.
    assertKeys(request, at, []);
    return request;
  },
} satisfies AgentMethod;

/**
 * Reads one item for `readList`, which hands it the item's place for use in refusals. The result
 * is built anew from the fields that were read and isn't the caller's own record.
 */
function readAction(value: unknown, at: string): AnimateModelRequest['actions'][number] {
  const words =
    'must be { id, loop? }: an action id from models_library_actions_list, and whether its Action is made to repeat.';
  const action = readRecord(value, at, words);
  assertKeys(action, at, ['id'], ['loop']);
  const id = readWholeNumber(action.id, `${at}.id`, {
    words: 'must be an action id from models_library_actions_list, such as 92.',
  });
  // A missing `loop` and one set to undefined both give a record without the key. Other values
  // than `repeat`, `false` among them, fall through to the refusal.
  if (action.loop === undefined) return { id };
  if (action.loop === 'repeat') return { id, loop: 'repeat' };
  throw fieldRefusal(`${at}.loop`, 'must be "repeat" to close the Action on its cycle, or left out.');
}

/**
 * The type admits undefined so that the result of a failed lookup can be passed to `includes`. The
 * list itself holds no undefined, so a file of unknown type never matches.
 */
const BUILT_FROM: readonly (string | undefined)[] = ['image/png', 'image/jpeg', 'image/webp'];

/**
 * Both tests go by the path alone: it must lie within the presentation and its name must stand for
 * one of the three formats. A model's path such as `media/robot.glb` is refused. Whether the file
 * exists or holds what its name says isn't looked at here.
 */
function readSourceImage(value: unknown, at: string): string {
  if (isPresentationFilePath(value) && BUILT_FROM.includes(mediaFileType(value)?.mime)) return value;
  throw fieldRefusal(at, 'must be a PNG, JPEG, or WebP image of the presentation, a media/ or generated/ path.');
}
