/**
 * Quoted edits of a theme's files. All slides stand on them: the theme must stay whole, and a layout goes only once no
 * slide uses it.
 */
import { isThemeKey, MASTER_FILE } from '../../base/names/member-paths.ts';
import { withoutByteOrderMark } from '../../base/text/utf8.ts';
import { authorMessageOf, englishAuthorMessage } from '../../messages/author-message.ts';
import { englishList } from '../../messages/english/words.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import { AgentError } from '../../messages/request-errors.ts';
import type { PresentationRecord } from '../../presentation/file/records.ts';
import { layoutFileName, themeFileKey } from '../../themes/names.ts';
import { mergeThemeEdits, type ThemeFileEdit, type ThemeFiles, themeFilesCheck } from '../themes/file-checks.ts';
import { applyQuotedEdit, type QuotedEdit } from './quoted-edits.ts';

export interface ThemeQuote extends QuotedEdit {
  /** The name of a file in the theme's folder. */
  readonly themeFile: string;
}

/** The texts of a theme's files by their names. */
export function themeTexts({ masterText, layouts }: ThemeFiles): ReadonlyMap<string, string> {
  return new Map([
    [MASTER_FILE, masterText],
    ...Array.from(layouts.values(), ({ key, text }) => [layoutFileName(key), text] as const),
  ]);
}

/** Gives the files that the edits change. One that isn't there reads as empty, and one that is left empty goes. */
export function applyThemeEdits(
  theme: ThemeFiles,
  edits: readonly ThemeQuote[],
  { slides }: Pick<PresentationRecord, 'slides'>,
): readonly ThemeFileEdit[] {
  // Kept to tell at the end which files differ; the edits work on a copy.
  const before = themeTexts(theme);
  const texts = new Map(before);
  for (const [index, { themeFile: file, ...edit }] of edits.entries()) {
    if (!file.endsWith('.json') || !isThemeKey(themeFileKey(file))) {
      throw new AgentError('refused', `"${file}" can’t be a file of the theme: "${MASTER_FILE}" or "<layout>.json".`);
    }
    // Quotes the file as earlier edits of this call left it. A new layout begins with an empty
    // quote, which applyQuotedEdit accepts for an empty text.
    texts.set(file, applyQuotedEdit(texts.get(file) ?? '', edit, index, `the theme’s ${file}`));
  }
  // Compares the first texts with the last, so edits that undo one another give nothing, and
  // neither does a new file that is emptied again. A changed text of nothing but white space
  // becomes null, which stands for deletion.
  const changed = Array.from(texts).flatMap(([file, text]): ThemeFileEdit[] =>
    text === (before.get(file) ?? '') ? [] : [{ file, text: text.trim() === '' ? null : text }],
  );
  const deleted = changed.flatMap(({ file, text }) => (text === null ? [themeFileKey(file)] : []));
  if (deleted.includes(themeFileKey(MASTER_FILE))) throw new AgentError('refused', 'A theme needs its master.');
  const others = changed.flatMap(({ file, text }) => (text === null ? [] : [`the change of "${file}"`]));
  // Comes before the check of the theme, so whoever deletes a layout in use is told which slides
  // stand on it.
  const inUse = layoutEditRefusal(slides, deleted, others);
  if (inUse) throw inUse;

  const problem = themeProblem(theme, changed, slides);
  if (problem !== undefined) throw new AgentError('validation-failed', problem);
  return changed;
}

/**
 * Merges file by file, so that a failure can be told with the name of its file, then checks the
 * merged theme as a whole against the one before.
 */
function themeProblem(
  theme: ThemeFiles,
  changed: readonly ThemeFileEdit[],
  slides: PresentationRecord['slides'],
): string | undefined {
  const told = (file: string, reason: AuthorMessage | string) =>
    `The theme’s ${file} is refused: ${typeof reason === 'string' ? reason : englishAuthorMessage(reason)}`;
  let edited = theme;
  for (const { file, text } of changed) {
    try {
      // The null of a deleted file passes through as it is. The byte order mark is taken off for
      // the merge alone; applyThemeEdits returns the text as the edits left it.
      edited = mergeThemeEdits(edited, [{ file, text: text && withoutByteOrderMark(text) }]);
    } catch (error) {
      // An error that has no message for an author isn't a refusal and goes on to the caller.
      const message = authorMessageOf(error);
      if (!message) throw error;
      return told(file, message);
    }
  }
  // The ids of objects of type "own", gathered over all slides and not just those whose layout
  // changes.
  const reserved = slides.flatMap(({ objects }) =>
    Object.entries(objects).flatMap(([id, { type }]) => (type === 'own' ? [id] : [])),
  );
  const problem = themeFilesCheck(theme, edited, new Set(reserved));
  return problem && told(problem.file, problem.reason);
}

/**
 * Finds the slides on each deleted layout, numbered from 1, and gives nothing if there are none.
 * The other changes of the call are named because the refusal stops them too: applyThemeEdits
 * throws before it returns any.
 */
function layoutEditRefusal(
  slides: PresentationRecord['slides'],
  deleted: readonly string[],
  others: readonly string[],
): AgentError | undefined {
  const users = deleted.flatMap((key) => {
    const names = slides.flatMap(({ id, layout }, index) => (layout === key ? [`"${id}" (${index + 1})`] : []));
    return names.length > 0 ? [{ key, names }] : [];
  });
  if (users.length === 0) return undefined;
  // A slide names one layout, so none is counted twice: two deleted layouts with one slide each
  // make 2, and the advice says "those slides".
  const count = users.reduce((sum, { names }) => sum + names.length, 0);
  const files = englishList(users.map(({ key }) => `"${layoutFileName(key)}"`));
  const sentences = [
    ...users.map(({ key, names }) => {
      return `Layout "${key}" is used by ${names.length === 1 ? 'slide' : 'slides'} ${englishList(names)}.`;
    }),
    `Run the command change-layout on ${count === 1 ? 'that slide' : 'those slides'} before deleting ${files}.`,
    ...(others.length > 0
      ? [`Make ${englishList(others)} in a call of ${others.length === 1 ? 'its' : 'their'} own.`]
      : []),
  ];
  return new AgentError('refused', sentences.join(' '));
}
