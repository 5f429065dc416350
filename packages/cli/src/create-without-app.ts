/** `velc presentations_create`: a new presentation made by the tool itself, while the application may not run. */
import { realpath } from 'node:fs/promises';
import { basename, dirname, isAbsolute, resolve } from 'node:path';
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import { canonicalLocale } from '@velmora/core/base/locales/locale-tags';
import { listWords } from '@velmora/core/base/locales/list-words';
import { classifyOpenPath } from '@velmora/storage/files/open-paths';
import {
  createPresentationFolder,
  presentationThemeOf,
  type ThemeChoice,
} from '@velmora/storage/new-presentations/create';
import { DEFAULT_THEME_KEY, listBundledThemes } from '@velmora/storage/new-presentations/shipped-themes';
import { readTheme } from '@velmora/storage/themes/folder';
import type { CommandContext, CommandIo, Failure } from './context.ts';
import { readRequest } from './request.ts';

/**
 * Makes a presentation folder from a JSON request without asking the application. The request is
 * checked field by field, then a theme is chosen, either a shipped one or that of another
 * presentation, and the folder is created with it. Expected failures travel as values, a string
 * for a malformed request and a Failure for a theme that can't be had, and are told apart from
 * results by their shape. Errors that the storage functions throw mostly pass through to the
 * caller.
 */
const COMMAND = 'presentations_create';

export async function createPresentation({ operands, io, fail, tell }: CommandContext): Promise<number> {
  const request = await readRequest(operands[0]!, io, COMMAND);
  // A string is a message about what is wrong, from reading or from checking; both end as a usage
  // failure.
  const checked = typeof request === 'string' ? request : checkedRequest(request);
  if (typeof checked === 'string') return fail({ code: 'usage', message: checked });
  const outcome = await createWithoutApp(checked, io);
  // A created presentation has no field "code", so its presence marks a Failure. Adding such a
  // field to the result would break this.
  if ('code' in outcome) return fail(outcome);
  // The line for people is the same JSON, so the output doesn't depend on the json flag.
  tell(outcome, [JSON.stringify(outcome)]);
  return 0;
}

interface CreateRequest {
  readonly presentation: string;
  readonly theme?: string;
  readonly from?: string;
}

/**
 * Gives the request with its types established, or a sentence that says what is wrong. Unknown
 * fields are refused rather than ignored, so a misspelled "form" doesn't quietly lead to the
 * default theme.
 */
function checkedRequest(request: PlainRecord): CreateRequest | string {
  const { presentation, theme, from, ...others } = request;
  const [unknown] = Object.keys(others);
  if (unknown !== undefined) return `"${COMMAND}" has no field "${unknown}". It takes { presentation, theme?, from? }.`;
  if (!isAbsolutePath(presentation)) return `"${COMMAND}".presentation must be the absolute path of a folder.`;
  if (theme !== undefined && from !== undefined) return `"${COMMAND}" takes "theme" or "from", not both.`;
  if (theme !== undefined && (typeof theme !== 'string' || theme === '')) {
    return `"${COMMAND}".theme must be the key of a theme VelMora ships, such as "${DEFAULT_THEME_KEY}".`;
  }
  if (from !== undefined && !isAbsolutePath(from)) {
    return `"${COMMAND}".from must be the absolute path of another presentation’s folder or a file at its root.`;
  }
  // Absent fields are left out instead of being set to undefined.
  return { presentation, ...(theme !== undefined && { theme }), ...(from !== undefined && { from }) };
}

/**
 * What counts as absolute depends on the platform on which the tool runs. A NUL character is
 * refused here because Node's file functions throw on it.
 */
function isAbsolutePath(value: unknown): value is string {
  return typeof value === 'string' && isAbsolute(value) && !value.includes('\0');
}

export interface CreatedPresentation {
  readonly presentation: string;
  /** The name of the theme's folder in it. */
  readonly theme: string;
  readonly themeName: string;
}

export async function createWithoutApp(
  { presentation, theme: wanted, from }: CreateRequest,
  io: Pick<CommandIo, 'bundledRoot' | 'systemFolderOf'>,
): Promise<CreatedPresentation | Failure> {
  // Without "from" and "theme", the parameter default of shippedChoice picks the theme.
  const choice = from === undefined ? await shippedChoice(io.bundledRoot, wanted) : await choiceFrom(from);
  if ('code' in choice) return choice;
  const { theme, themeKey, themeName } = choice;
  // Normalizes before the path is split: "/talks/old/../Plan/" becomes "/talks/Plan", with the
  // parent "/talks" and the name "Plan".
  const target = resolve(presentation);
  const locale = canonicalLocale(Intl.DateTimeFormat().resolvedOptions().locale) ?? undefined;
  const { systemFolderOf } = io;
  const options = { theme, locale, systemFolderOf };
  const folder = await createPresentationFolder(dirname(target), basename(target), io.bundledRoot, options);
  // The path told is that of the folder as created, with symbolic links resolved, so it can differ
  // from the one requested.
  return { presentation: await realpath(folder), theme: themeKey, themeName };
}

interface FoundTheme {
  readonly theme: ThemeChoice;
  readonly themeKey: string;
  readonly themeName: string;
}

async function shippedChoice(bundledRoot: string, wanted = DEFAULT_THEME_KEY): Promise<FoundTheme | Failure> {
  // A list that can't be read counts as an empty one, and both end in the advice to start the
  // application.
  const themes = await listBundledThemes(bundledRoot).catch(() => []);
  if (themes.length === 0) {
    const message =
      'VelMora isn’t running, and this velc has no themes of its own to make a presentation from. Start VelMora and try again.';
    return { code: 'unavailable', message };
  }
  const key = wanted.replace(/^catalog:/, ''); // as the application's own list of themes spells it
  const theme = themes.find(({ themeKey }) => themeKey === key);
  if (theme) return { theme: { themeKey: key }, themeKey: key, themeName: theme.name };
  const keys = listWords(
    themes.map(({ themeKey }) => `"${themeKey}"`),
    'en',
  );
  // Quotes the key as it was given, with its prefix if it had one.
  return { code: 'unknown-target', message: `VelMora ships no theme "${wanted}". It ships ${keys}.` };
}

async function choiceFrom(from: string): Promise<FoundTheme | Failure> {
  const found = await classifyOpenPath(from);
  if (!found) return { code: 'unknown-target', message: `There is nothing at "${from}".` };
  // The path may lead to a theme's package instead of a presentation; that exists but can't serve
  // as a source here.
  if ('package' in found) {
    return { code: 'refused', message: `"${from}" is a theme. Name a presentation whose theme the new one takes.` };
  }
  const source = await presentationThemeOf(await realpath(found.presentation));
  if (!source) return { code: 'unknown-target', message: `There is no presentation in "${found.presentation}".` };
  const { themeRoot, themeKey } = source;
  // The theme is handed on by its root folder, since it need not be among the shipped ones; the
  // key only goes into the result.
  return { theme: { themeSource: { themeRoot } }, themeKey, themeName: (await readTheme(themeRoot)).name };
}
