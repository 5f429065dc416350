/**
 * Problems with the files of a drawing: one that is missing, can't be read or is spelled otherwise on the disk, and fonts
 * that nobody has. Each is told once for every place in the files that names it. The slides show without them.
 */
import { lazily } from '../base/caches/carried.ts';
import { appendTo } from '../base/data/lists.ts';
import { dataKey } from '../base/data/plain-data.ts';
import { MASTER_FILE } from '../base/names/member-paths.ts';
import { IN_PRESENTATION_FILE, inThemeFile } from '../issues/issue-places.ts';
import type { Issue } from '../issues/issue.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { issueMessage } from '../messages/author-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import type { FilePlace } from '../presentation/file/places.ts';
import { slideBackgroundPlace } from '../scene/slide-facts.ts';
import type { ResolvedSlide } from '../scene/resolution-types.ts';
import { schemeOfFile, themeDocumentFileUses, type NamedThemeFile } from '../themes/file-uses.ts';
import { selectableFontFamily } from '../themes/fonts.ts';
import type { ResolvedTheme, ThemeMaster } from '../themes/records.ts';
import { selectedScheme } from '../themes/schemes.ts';
import { RENDER_FONT_ROLES } from '../values/colors.ts';
import type { RenderDependencies, ResourceOccurrence, ResourceRecord } from './files.ts';
import { objectPlace } from './readiness.ts';

/** Finds where a use of a file is written. */
export type OccurrenceLocator = (record: ResourceRecord, occurrence: ResourceOccurrence) => FilePlace | undefined;

/** The issues of the theme's fonts, then those of the files in their order. */
export function resourceIssues(
  { records }: Pick<RenderDependencies, 'records'>,
  { fonts }: Pick<ThemeMaster, 'fonts'>,
  locate: OccurrenceLocator,
): Issue[] {
  // A role counts as missing its font when the theme gives no files for it and
  // `selectableFontFamily` doesn't accept the family either. Two roles with the same family give
  // two issues, as the key path names the role.
  const issues = RENDER_FONT_ROLES.flatMap((role): Issue[] => {
    const { family, files } = fonts[role];
    if (files.length > 0 || selectableFontFamily(family)) return [];
    const message: AuthorMessage = { code: 'theme.font-files-required', values: { family } };
    const place = { at: ['fonts', role], location: inThemeFile(MASTER_FILE) };
    return [{ ...warning('theme', 'missing-font', message), ...place }];
  });
  for (const record of records) {
    const { kind, status, verification, reference, refusal } = record;
    const { path, scope } = reference;
    // Pushes onto the list that already holds the font issues, so those stay in front. The path
    // and scope of the file go into the base, because an issue without any place must still say
    // which file it means.
    const tell = (code: string, message: AuthorMessage) => {
      const base = { ...warning('file', code, message), file: path, fileScope: scope };
      issues.push(...issuesPerOccurrence(record, locate, base));
    };
    // Told whatever the status is: a file that is available under another spelling still gets this
    // issue, and one that is also unavailable gets both.
    if (verification.state === 'file' && verification.listed !== undefined) {
      const { listed } = verification;
      tell('file-spelling-mismatch', { code: 'file.spelled-otherwise', values: { kind, path, listed } });
    }
    // Comes after the spelling check, so a file of the cache can still be told for its spelling,
    // but not for being unavailable.
    if (status === 'available' || scope === 'cache') continue;
    const isFont = kind === 'font'; // what is wrong with a font doesn't say with which one
    const values = { state: status, kind, path, ...(isFont && refusal && { reason: refusal }) };
    const unavailable: AuthorMessage = { code: 'file.unavailable', values };
    // A refusal is used in two ways: for a font it is only the reason inside the general message,
    // for other kinds it is the whole message. The kinds other than fonts share the ending
    // `media`, so a model and a picture differ in the values, not in the code.
    tell(`${status}-${isFont ? 'font' : 'media'}`, isFont ? unavailable : (refusal ?? unavailable));
  }
  return issues;
}

function warning(source: Issue['source'], code: string, message: AuthorMessage): Issue {
  return { severity: 'warning', source, code, ...issueMessage(message), disposition: 'show-presentation' };
}

/** The issue at each place that uses the file, or once without any. */
function issuesPerOccurrence(record: ResourceRecord, locate: OccurrenceLocator, base: Issue): Issue[] {
  // Occurrences that lead to the same place fall together, and the first one stays. A Map keeps
  // the order of insertion, so the issues follow the order of the occurrences.
  const issues = new Map<string, Issue>();
  for (const occurrence of record.occurrences) {
    const place = locate(record, occurrence);
    // A font's use has no slide or object to name, so without a place it would add nothing. Uses
    // in a scene are kept even then, as they still name their slide. If this skips all of them,
    // the base is told once at the end.
    if (occurrence.source === 'font' && !place) continue;
    const issue = { ...base, ...concerned(occurrence), ...place };
    const { slideId, objectId, property, location, at } = issue;
    // The file and the message aren't part of the key, since they are the same for all issues of
    // one call.
    const key = dataKey([slideId, objectId, property, location, at]);
    if (!issues.has(key)) issues.set(key, issue);
  }
  return issues.size > 0 ? [...issues.values()] : [base];
}

/**
 * Takes from an occurrence what an issue can hold. Its `source` has to go: spread over the base,
 * it would replace the issue's own source, `file`. An occurrence without a slide is cut down to
 * its property, which keeps its file index out of the issue.
 */
function concerned(occurrence: ResourceOccurrence): Partial<Issue> {
  if (occurrence.source === 'font') return {};
  const { source: _, ...target } = occurrence;
  return 'slideId' in target ? target : { property: target.property };
}

/**
 * The slides and the theme have to be those that the occurrences come from, because ids and roles
 * are looked up in them. With a `themeDocument`, no use gets a place, not even one in the
 * presentation. The maps of slides and of theme uses are shared by all calls of the returned
 * locator.
 */
export function occurrenceLocator(slides: readonly ResolvedSlide[], theme: ResolvedTheme): OccurrenceLocator {
  if (theme.themeDocument) return () => undefined;
  const { master } = theme;
  const slidesById = lazily(() => new Map(slides.map((slide) => [slide.id, slide])));
  const usesOf = themeFileUsesByFile(theme);

  return ({ reference }, occurrence) => {
    switch (occurrence.source) {
      case 'font': {
        // Without a place, `issuesPerOccurrence` leaves this use out.
        if (reference.scope !== 'theme') return undefined;
        const { role, family, fileIndex } = occurrence;
        const key = RENDER_FONT_ROLES.find((each) => each === role);
        // The role's `filesKey` goes first. Where the role is unknown or has no such key, the
        // family takes its place in the path.
        const at = ['font-files', (key && master.fonts[key].filesKey) ?? family, fileIndex];
        return { at, location: inThemeFile(MASTER_FILE) };
      }
      case 'presentation':
        return { at: ['soundtrack', 'files', occurrence.fileIndex], location: IN_PRESENTATION_FILE };
      case 'scene': {
        const slide = slidesById().get(occurrence.slideId);
        const place = slide && usePlace(slide, occurrence);
        const isInTheme = place?.location.fileScope === 'theme';
        // The place and the file must belong to the same side. If a place in the theme turns up
        // for a file of the presentation, or the other way round, nothing is returned rather than
        // a place that names something else.
        if (!place || isInTheme !== (reference.scope === 'theme')) return undefined;
        return isInTheme ? themeUsePlace(place, usesOf(place.location.file), slide, master, reference.path) : place;
      }
    }
  };
}

type SceneOccurrence = Extract<ResourceOccurrence, { readonly source: 'scene' }>;

function usePlace(slide: ResolvedSlide, { objectId, property }: SceneOccurrence): FilePlace | undefined {
  // A use without an object is the picture of the slide's background.
  if (objectId === undefined) return slideBackgroundPlace(slide, ['image', 'file']);
  const object = slide.objects.find(({ id }) => id === objectId);
  return object && objectPlace(slide, object, property);
}

/** A theme's picture can have a file for each colour scheme: the place is that of the one which the slide shows. */
function themeUsePlace(
  place: FilePlace,
  uses: readonly NamedThemeFile[],
  { scheme }: ResolvedSlide,
  master: ThemeMaster,
  path: string,
): FilePlace | undefined {
  // A scheme that the master doesn't have counts as light.
  const appearance = selectedScheme(master, scheme)?.appearance ?? 'light';
  const shownWay = (use: NamedThemeFile): KeyPath => {
    const shown = use.perScheme && schemeOfFile(use.perScheme, scheme, appearance);
    // A use with a file per scheme lies one key deeper: if `schemeOfFile` gives `dark`, the path
    // `['image', 'file']` becomes `['image', 'file', 'dark']`. Other uses are compared with the
    // path as it is.
    return shown === undefined ? place.at : [...place.at, shown];
  };
  // Key paths are arrays, which `===` would compare by identity, so their data keys are compared
  // instead.
  const use = uses.find((each) => dataKey(each.at) === dataKey(shownWay(each)));
  // The path has to match as well: an entry that names another file isn't where this one is
  // written, and the issue then goes without a place.
  return use?.path === path ? { ...place, at: use.at } : undefined;
}

/** Lists the files that a theme file names when it is first asked for. */
function themeFileUsesByFile({ master, layouts }: ResolvedTheme): (file: string) => readonly NamedThemeFile[] {
  const uses = lazily(() => {
    const byFile = new Map<string, NamedThemeFile[]>();
    // One pass covers the master and all layouts, whichever file is asked for first. Within one
    // file, the uses keep the order in which they were found.
    for (const document of [master, ...layouts.values()]) {
      for (const use of themeDocumentFileUses(document)) appendTo(byFile, use.file, use);
    }
    return byFile;
  });
  return (file) => uses().get(file) ?? [];
}
