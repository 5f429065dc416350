/**
 * The methods by which programs work with the application. One enters here together with what answers it: whatever is
 * listed is served.
 */
import { type AgentMethod, toolNameOf } from './agent-method.ts';
import type { IsAbsolutePath } from './field-checks.ts';
import { CAPABILITIES } from './methods/application.ts';
import { RUN_COMMAND } from './methods/command.ts';
import { RUN_EXPORT } from './methods/exports.ts';
import { EDIT_FILES, READ_FILES } from './methods/files.ts';
import { GENERATE_IMAGE, PREPARE_IMAGE } from './methods/images.ts';
import { IMPORT_MEDIA } from './methods/media.ts';
import { MEASURE_MODELS } from './methods/measure-models.ts';
import { MEASURE_CONTRAST, SAMPLE_SLIDE } from './methods/measures.ts';
import {
  ANIMATE_MODEL,
  GENERATE_MODEL,
  GENERATE_MODEL_IMAGE,
  LIST_LIBRARY_ACTIONS,
  RIG_MODEL,
} from './methods/meshy-models.ts';
import { BUILD_MODEL, INSPECT_MODEL } from './methods/models.ts';
import { CLOSE_PRESENTATION, CREATE_PRESENTATION, OPEN_PRESENTATION } from './methods/presentations.ts';
import { READ_REFERENCE } from './methods/reference.ts';
import { RENDER_SLIDE } from './methods/slides.ts';

/**
 * "satisfies" checks each entry against AgentMethod and still keeps the literal keys and each
 * method's own check type. With an annotation in its place, MethodName would widen to string and
 * ParamsOf would lose what the single methods return.
 */
const TABLE = {
  capabilities: CAPABILITIES,
  reference: READ_REFERENCE,
  'presentations.open': OPEN_PRESENTATION,
  'presentations.create': CREATE_PRESENTATION,
  'presentations.close': CLOSE_PRESENTATION,
  command: RUN_COMMAND,
  'files.read': READ_FILES,
  'files.edit': EDIT_FILES,
  'media.import': IMPORT_MEDIA,
  'images.prepare': PREPARE_IMAGE,
  'images.generate': GENERATE_IMAGE,
  'models.build': BUILD_MODEL,
  'models.inspect': INSPECT_MODEL,
  'models.generateImage': GENERATE_MODEL_IMAGE,
  'models.generate': GENERATE_MODEL,
  'models.rig': RIG_MODEL,
  'models.animate': ANIMATE_MODEL,
  'models.libraryActions.list': LIST_LIBRARY_ACTIONS,
  'slides.render': RENDER_SLIDE,
  'slides.measure3D': MEASURE_MODELS,
  'slides.measureContrast': MEASURE_CONTRAST,
  'slides.sample': SAMPLE_SLIDE,
  'exports.run': RUN_EXPORT,
} satisfies Record<string, AgentMethod>;

type Table = typeof TABLE;

export type MethodName = keyof Table;

/**
 * Maps each name to itself or to never, then indexes with all names, so the never entries vanish
 * from the union. MethodsOf<'application'> keeps 'capabilities' and drops 'files.read', whose kind
 * is 'presentation'.
 */
export type MethodsOf<Kind extends AgentMethod['kind']> = {
  [Name in MethodName]: Table[Name]['kind'] extends Kind ? Name : never;
}[MethodName];

/** What the method's check gives. */
export type ParamsOf<Name extends MethodName> = ReturnType<Table[Name]['check']>;

/**
 * The same object as TABLE under a wider type, so that a lookup by a name known only at run time
 * gives a plain AgentMethod. The exact types stay with Table.
 */
export const METHODS: Readonly<Record<MethodName, AgentMethod>> = TABLE;

/**
 * Object.keys is typed as string[]. The cast holds because the object is the literal above, which
 * has no other keys.
 */
export const METHOD_NAMES = Object.keys(METHODS) as readonly MethodName[];

/**
 * Asks for an own key, so names that objects inherit, such as "constructor", are no methods.
 */
export function isMethodName(name: string): name is MethodName {
  return Object.hasOwn(METHODS, name);
}

export function checkedParams<Name extends MethodName>(
  name: Name,
  params: unknown,
  isAbsolute: IsAbsolutePath,
): ParamsOf<Name> {
  // The tool's name starts the place that a refusal tells. Through METHODS, check has only its
  // general return type, hence the cast back to what Table says of this name.
  return METHODS[name].check(params, { at: toolNameOf(name), isAbsolute }) as ParamsOf<Name>;
}
