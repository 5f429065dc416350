/** 3D models that programs make for a presentation, and what they are told of those that it has. */
import { isModelFilePath, isPresentationFilePath } from '../../base/names/member-paths.ts';
import { type AgentMethod, toolHints } from '../agent-method.ts';
import { assertKeys, fieldRefusal, optionalField, readId, readList, readRecord, readText } from '../field-checks.ts';
import { requestSchema, resultSchema, textSchema } from '../schemas.ts';
import { MODEL_FILE, readModelFile } from './model-files.ts';
import { MODEL_REPORT_DEFINITIONS } from './model-report.ts';

/**
 * What check hands on. slideId and objectId come together or not at all, and when they are there,
 * data is a record or left out.
 */
export interface BuildModelRequest {
  readonly name: string;
  readonly module: string;
  readonly data?: unknown;
  readonly modelFiles?: readonly string[];
  /** The text whose letters the code gets as `data.words`. */
  readonly slideId?: string;
  readonly objectId?: string;
}

/**
 * One wording for two refusals of modelFiles: a value that isn't a list, and an entry that isn't
 * such a path.
 */
const LISTED = 'must list models of the presentation, media/ or generated/ paths ending in .glb.';

/**
 * `satisfies` tests the shape but keeps the exact type, so check still returns a BuildModelRequest
 * to its callers. The list after the result's properties names those that an answer may lack. The
 * picture isn't among the properties; pictureField names it instead.
 */
export const BUILD_MODEL = {
  kind: 'presentation',
  title: 'Build a 3D model with code',
  description:
    'Runs an ES module whose default export is build(kit, data), and saves the model it returns as a GLB of the ' +
    'presentation. kit.three is the 3D library three, kit.physics the physics library cannon-es, and ' +
    'await kit.model(path) loads one of modelFiles. Return { model, actions }: a three.Object3D with its ' +
    'AnimationClips, or the bytes of a GLB. Use meters, with y up and the model standing on y = 0. Name a material ' +
    '"color:accent" to draw it in that color of the slide’s scheme. The code reaches no network and has a minute. ' +
    'Then write a model object with the file into the presentation. With slideId and objectId of a text, data.words holds its letters, and ' +
    'await kit.letters(data.words, { depth, bevel }) gives them in 3D: return them, animated or changed, as the model. ' +
    'Then set the text’s model to { type: "file", file, "built-from" } with what the answer tells.',
  hints: toolHints(true, false, false, false),
  inputSchema: requestSchema(
    {
      name: textSchema('What the file is called, without ".glb".'),
      module: textSchema('The text of the module.'),
      data: { description: 'Handed to build as its second argument.' },
      modelFiles: { type: 'array', items: { type: 'string' }, description: 'Models of the presentation it loads.' },
      slideId: textSchema('The slide of the text that the model is built of.'),
      objectId: textSchema('That text.'),
    },
    ['name', 'module'],
  ),
  resultSchema: resultSchema(
    'The model that was built.',
    {
      file: textSchema('Its path in the presentation.'),
      changes: { type: 'array', items: { type: 'string' }, description: 'What the import changed.' },
      report: { type: 'object', description: 'Its size, nodes and Actions, in its own units.' },
      'built-from': textSchema('Which words, in which look, a text’s model shows.'),
      violations: { type: 'array', items: { type: 'string' }, description: 'What the code tried and wasn’t allowed.' },
    },
    ['violations', 'built-from'],
  ),
  pictureField: 'image',
  unhurried: true,
  check(params, { at }): BuildModelRequest {
    const request = readRecord(params, at, 'takes { name, module, data?, slideId and objectId?, modelFiles? }.');
    // One of the two ids makes both required: { name, module, slideId } is refused for want of
    // objectId. With neither, the list is empty and the request needs just name and module.
    const ofText = request.slideId !== undefined || request.objectId !== undefined ? ['slideId', 'objectId'] : [];
    assertKeys(request, at, ['name', 'module', ...ofText], ['data', 'modelFiles']);
    // The letters are added under a key of data, which takes a record. Without a text, data can be
    // something else, such as a list of numbers. What readRecord returns is dropped here, as the
    // call is made for its refusal.
    if (ofText.length > 0 && request.data !== undefined) {
      const words = 'must be a record when "objectId" is given. VelMora adds the text’s letters as "data.words".';
      readRecord(request.data, `${at}.data`, words);
    }
    // Gives a record that holds modelFiles, or one without that key when the request leaves it
    // out, so that it can be spread into the result. As it is read first, a wrong list is refused
    // before a wrong name or module.
    const files = optionalField(request, 'modelFiles', at, (value, place) => {
      if (!Array.isArray(value)) throw fieldRefusal(place, LISTED);
      // A wrong entry is refused at the place of the whole list, because LISTED speaks of the list
      // and not of one entry.
      return readList(value, place, (file): string => {
        if (typeof file === 'string' && isPresentationFilePath(file) && isModelFilePath(file)) return file;
        throw fieldRefusal(place, LISTED);
      });
    });
    // Keys that were left out stay out of the result instead of standing there as undefined;
    // spreading false adds nothing. data is compared with undefined and not tested for truth, so
    // 0, false or null still reach the result when no text is named.
    return {
      name: readText(request.name, `${at}.name`),
      module: readText(
        request.module,
        `${at}.module`,
        'must be an ES module whose default export is build(kit, data).',
      ),
      ...(request.data !== undefined && { data: request.data }),
      ...files,
      ...optionalField(request, 'slideId', at, readId),
      ...optionalField(request, 'objectId', at, readId),
    };
  },
} satisfies AgentMethod;

/**
 * The answer is the report itself and not a record around it: GlbReport is spread last, so its
 * description and properties replace those from resultSchema. The definitions have to go along,
 * because the report refers to them by name.
 */
export const INSPECT_MODEL = {
  kind: 'presentation',
  title: 'Look into a 3D model',
  description:
    'Tells how large a 3D model of the presentation is, and of each Action how long it takes, how far its steps carry ' +
    'and whether it repeats. Read it before you place a model or let it walk.',
  hints: toolHints(false, false, true, false),
  inputSchema: requestSchema({ file: MODEL_FILE }, ['file']),
  resultSchema: { ...resultSchema('', {}, [], MODEL_REPORT_DEFINITIONS), ...MODEL_REPORT_DEFINITIONS.GlbReport },
  check(params, { at }): { readonly file: string } {
    const request = readRecord(params, at, 'takes { file }.');
    assertKeys(request, at, ['file']);
    // The longer place makes a refusal name the field: with "m" as `at`, it speaks of "m.file".
    return { file: readModelFile(request.file, `${at}.file`) };
  },
} satisfies AgentMethod;
