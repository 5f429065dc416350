/** Opening, making and closing presentations. Each names the presentation by its folder. */
import { type AgentMethod, type RequestPlace, toolHints } from '../agent-method.ts';
import { assertKeys, fieldRefusal, optionalField, readAbsolutePath, readRecord, readText } from '../field-checks.ts';
import { requestSchema, resultSchema, textSchema } from '../schemas.ts';

/**
 * The part that requests and answers share. In a request that has passed its check, the path is
 * absolute.
 */
export interface NamedPresentation {
  readonly presentation: string;
}

export interface OpenedPresentationAnswer extends NamedPresentation {
  readonly window: 'focused' | 'opened';
}

/**
 * After check, at most one of theme and from is there. Neither is allowed too, and check puts no
 * default in their place.
 */
export interface CreateRequest extends NamedPresentation {
  readonly theme?: string;
  readonly from?: string;
}

/**
 * Its theme isn't the key that was asked for: a request may say "catalog:basic", while the answer
 * gives the name of the theme's folder inside the new presentation.
 */
export interface CreatedPresentation extends NamedPresentation {
  readonly theme: string;
  readonly themeName: string;
}

/**
 * Describes the folder in what goes in and in what comes out, so a change of its words shows in
 * all three methods below.
 */
const ROOT = textSchema('The folder of the presentation, as an absolute path.');

/**
 * Its check is a function declared at the end of the module, which works because declarations are
 * hoisted. As a const arrow function it would have no value yet when this object is built, and
 * loading the module would fail.
 */
export const OPEN_PRESENTATION = {
  kind: 'application',
  title: 'Open a presentation',
  description:
    'Opens a presentation in a window of VelMora, and answers when it can be read and changed. One that is open already ' +
    'stays in its window. The window comes forward, unless a slideshow plays.',
  hints: toolHints(true, false, true, false),
  inputSchema: requestSchema({ presentation: ROOT }, ['presentation']),
  resultSchema: resultSchema('The presentation that a window now shows.', {
    presentation: ROOT,
    window: { enum: ['focused', 'opened'], description: '"opened" when a new window shows it.' },
  }),
  check: namedPresentation,
} satisfies AgentMethod;

export const CREATE_PRESENTATION = {
  kind: 'application',
  title: 'Make a presentation',
  description:
    'Makes a new presentation: a folder with presentation.velc, slides.md and a theme. It takes one of the themes that ' +
    'come with VelMora, or the theme of another presentation. A running VelMora opens it, too; otherwise do so with ' +
    'presentations_open.',
  hints: toolHints(true, false, false, false),
  inputSchema: requestSchema(
    {
      presentation: textSchema('The folder, as an absolute path: a new one, or one that holds no presentation yet.'),
      theme: textSchema(
        'The key of a theme that comes with VelMora, such as "catalog:basic". Not together with "from".',
      ),
      from: textSchema('Another presentation, as an absolute path: the new one takes its theme.'),
    },
    ['presentation'],
  ),
  resultSchema: resultSchema('The new presentation.', {
    presentation: ROOT,
    theme: textSchema('The key of its theme: the name of the theme’s folder in it.'),
    themeName: textSchema('The name of its theme.'),
  }),
  appNote: 'It runs without the app. When VelMora runs, it opens the new presentation.',
  check(params, { at, isAbsolute }): CreateRequest {
    const request = readRecord(params, at, 'takes { presentation, theme?, from? }.');
    assertKeys(request, at, ['presentation'], ['theme', 'from']);
    const folder = 'must be the absolute path of a folder.';
    // What counts as absolute is decided by isAbsolute, which comes with the place of the request,
    // so this code holds no path rules of a platform itself.
    const presentation = readAbsolutePath(request.presentation, `${at}.presentation`, isAbsolute, folder);
    // Both keys are optional for assertKeys, so that they exclude each other needs a test of its
    // own. It goes by the presence of the keys and not by their values, and the refusal names the
    // whole request, since neither key is wrong by itself.
    if (Object.hasOwn(request, 'theme') && Object.hasOwn(request, 'from')) {
      throw fieldRefusal(at, 'takes "theme" or "from", not both.');
    }
    const key = 'must be the key of a theme VelMora ships, such as "catalog:basic".';
    const source = 'must be the absolute path of another presentation’s folder or a file at its root.';
    // An absent theme or from adds no key to the result. The words for from also allow a file at
    // the root of the other presentation, so whoever uses the path can't take it for a folder.
    return {
      presentation,
      ...optionalField(request, 'theme', at, (value, place) => readText(value, place, key)),
      ...optionalField(request, 'from', at, (value, place) => readAbsolutePath(value, place, isAbsolute, source)),
    };
  },
} satisfies AgentMethod;

/**
 * Takes the same request as OPEN_PRESENTATION, a folder and nothing else, and so shares its check.
 */
export const CLOSE_PRESENTATION = {
  kind: 'application',
  title: 'Close a presentation',
  description:
    'Saves a presentation and closes its window. One that can’t be saved stays open, and the answer says why.',
  hints: toolHints(true, false, true, false),
  inputSchema: requestSchema({ presentation: ROOT }, ['presentation']),
  resultSchema: resultSchema('The presentation whose window closed.', { presentation: ROOT }),
  check: namedPresentation,
} satisfies AgentMethod;

/**
 * Stands for the methods whose request is just a folder. It takes the place from its caller, so
 * that each method's refusals carry that method's own name for the field.
 */
function namedPresentation(params: unknown, { at, isAbsolute }: RequestPlace): NamedPresentation {
  const request = readRecord(params, at, 'takes { presentation }.');
  assertKeys(request, at, ['presentation']);
  const words = 'must be the absolute path of a presentation’s folder.';
  return { presentation: readAbsolutePath(request.presentation, `${at}.presentation`, isAbsolute, words) };
}
