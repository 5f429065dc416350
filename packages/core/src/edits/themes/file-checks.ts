/**
 * Whether a theme is still whole after some of its files were edited. All slides stand on them, so an edit may not take
 * away what they need or bring a problem that the theme didn't have. What was wrong before keeps nobody from working.
 */
import type { KeyPath } from '../../messages/any-message.ts';
import { authorMessageOf } from '../../messages/author-message.ts';
import type { Issue } from '../../issues/issue.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import type { PresentationRecord, SlideRecord } from '../../presentation/file/records.ts';
import { resolveSlide } from '../../scene/resolve-slide.ts';
import { MASTER_FILE } from '../../base/names/member-paths.ts';
import { parseThemeLayout } from '../../themes/layout-file.ts';
import { parseThemeMaster, type ThemeMasterReading } from '../../themes/master-file.ts';
import { layoutFileName, themeFileKey } from '../../themes/names.ts';
import { EMPTY_THEME_SCENE, type LayoutRecord, type ThemeMaster, type ThemeScene } from '../../themes/records.ts';
import { FORMAT_VERSION } from '../../values/format-version.ts';
import { worsenedIssue } from '../worsened-issues.ts';

export interface LayoutFile {
  readonly key: string;
  readonly text: string;
  /** Absent when the text can't be read. */
  readonly layout?: LayoutRecord;
  readonly unread?: unknown;
}

export interface ThemeFiles {
  readonly masterText: string;
  readonly parsed: Pick<ThemeMasterReading, 'record' | 'master'>;
  /** By key. */
  readonly layouts: ReadonlyMap<string, LayoutFile>;
}

/** A theme file by its name, with the text that it gets; null deletes it. */
export interface ThemeFileEdit {
  readonly file: string;
  readonly text: string | null;
}

export interface ThemeFileProblem {
  readonly file: string;
  readonly code: string;
  readonly reason: AuthorMessage | string;
  /** Where in the file. */
  readonly at?: KeyPath;
}

export function readLayoutFile(text: string, key: string): LayoutFile {
  try {
    return { key, text, layout: parseThemeLayout(text, key) };
  } catch (error) {
    if (!authorMessageOf(error)) throw error;
    return { key, text, unread: error };
  }
}

/** The theme as the edits leave it. Refuses a file that can't be read, in the words of its reader. */
export function mergeThemeEdits(theme: ThemeFiles, edits: readonly ThemeFileEdit[]): ThemeFiles {
  let { masterText, parsed } = theme;
  const layouts = new Map(theme.layouts);
  for (const { file, text } of edits) {
    const key = themeFileKey(file);
    if (file === MASTER_FILE) {
      if (text === null) throw new TypeError('A theme needs its master');
      parsed = parseThemeMaster(text, { themeKey: parsed.record.themeKey });
      masterText = text;
    } else if (text === null) layouts.delete(key);
    else layouts.set(key, { key, text, layout: parseThemeLayout(text, key) });
  }
  return { masterText, parsed, layouts };
}

/** @param reservedIds what no new object of the theme may be called, since slides have objects of these names */
export function themeFilesCheck(
  theme: ThemeFiles,
  edited: ThemeFiles,
  reservedIds: ReadonlySet<string> = new Set(),
): ThemeFileProblem | undefined {
  const [before, after] = [theme.parsed.record, edited.parsed.record];
  const inMaster = (code: string, reason: AuthorMessage, at: KeyPath) => ({ file: MASTER_FILE, code, reason, at });
  if (before.id !== after.id) {
    return inMaster('id-mismatch', { code: 'theme-file.id-kept' }, ['id']);
  }
  const known = new Set(before.layoutOrder?.filter((key) => !theme.layouts.has(key)));
  const name = after.layoutOrder?.find((key) => !edited.layouts.has(key) && !known.has(key));
  if (name !== undefined) {
    const at = ['layout-order'];
    return inMaster('unknown-layout', { code: 'theme-file.order-unknown', values: { at, name } }, at);
  }
  return takenId(theme, edited, reservedIds) ?? themeEditProblem(theme, edited);
}

// Ids

/** One id for two objects would have slides change both. */
function takenId(theme: ThemeFiles, edited: ThemeFiles, reserved: ReadonlySet<string>): ThemeFileProblem | undefined {
  const problem = (file: string, id: string): ThemeFileProblem => ({
    file,
    code: 'inherited-id-collision',
    reason: { code: 'edit.id-taken', values: { at: ['objects'], id } },
    at: ['objects', id],
  });
  const masterIds = ownIds(edited.parsed.record.scene);
  const layouts = [...edited.layouts.values()];
  const inLayouts = new Set(layouts.flatMap(({ layout }) => (layout ? [...ownIds(layout.scene)] : [])));
  const before = ownIds(theme.parsed.record.scene);
  for (const id of masterIds) {
    if (!before.has(id) && (inLayouts.has(id) || reserved.has(id))) return problem(MASTER_FILE, id);
  }
  for (const { key, text, layout } of layouts) {
    const current = theme.layouts.get(key);
    if (!layout || current?.text === text) continue;
    const had = ownIds(current?.layout?.scene);
    for (const id of ownIds(layout.scene)) {
      const entry = layout.scene.objects[id];
      const isPlaceholder = entry?.type === 'own' && entry.placeholder !== undefined;
      const isTaken = masterIds.has(id) || (reserved.has(id) && !isPlaceholder);
      if (!had.has(id) && isTaken) return problem(layoutFileName(key), id);
    }
  }
  return undefined;
}

function ownIds({ objects }: ThemeScene = EMPTY_THEME_SCENE): ReadonlySet<string> {
  return new Set(Object.entries(objects).flatMap(([id, { type }]) => (type === 'own' ? [id] : [])));
}

// Problems of slides that use the theme

/** The first problem that a slide without anything of its own has now and hadn't before. */
export function themeEditProblem(theme: ThemeFiles, edited: ThemeFiles): ThemeFileProblem | undefined {
  const [before, after] = [theme.parsed.master, edited.parsed.master];
  const isNewMaster = theme.masterText !== edited.masterText;
  if (isNewMaster) {
    const found = newProblem(MASTER_FILE, slideIssues(after), slideIssues(before));
    if (found) return found;
  }
  for (const { key, text, layout } of edited.layouts.values()) {
    const current = theme.layouts.get(key);
    if (!layout || (!isNewMaster && current?.text === text)) continue;
    const known = current?.layout ? slideIssues(before, current.layout) : [];
    const found = newProblem(layoutFileName(key), slideIssues(after, layout), known);
    if (found) return found;
  }
  return undefined;
}

function newProblem(file: string, after: readonly Issue[], before: readonly Issue[]): ThemeFileProblem | undefined {
  const issue = worsenedIssue(after, before);
  if (!issue) return undefined;
  const { code, message, authorMessage, location, at = [] } = issue;
  const isInTheme = location?.fileScope === 'theme';
  const path = isInTheme ? at : at.slice(2); // "slides" and the slide's id stand before it
  return {
    file: isInTheme ? location.file : file,
    code,
    reason: authorMessage ?? message,
    ...(path.length > 0 && { at: path }),
  };
}

const BARE_LAYOUT: LayoutRecord = { type: 'layout', format: FORMAT_VERSION, key: 'blank', scene: EMPTY_THEME_SCENE };

/** What is wrong with an empty slide, as far as it keeps something from being shown. */
export function slideIssues(
  master: ThemeMaster,
  layout: LayoutRecord = BARE_LAYOUT,
  scheme = layout.scheme ?? 'light',
): readonly Issue[] {
  const slide: SlideRecord = { id: 'slide', layout: layout.key, scheme, skipped: false, objects: {}, text: {} };
  const presentation: PresentationRecord = {
    type: 'presentation',
    format: FORMAT_VERSION,
    id: master.id,
    theme: master.themeKey,
    slides: [slide],
  };
  const { issues } = resolveSlide(presentation, slide, { master, layouts: new Map([[layout.key, layout]]) });
  return issues.filter(({ severity }) => severity === 'error');
}
