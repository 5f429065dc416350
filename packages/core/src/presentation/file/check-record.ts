/**
 * The problems of a presentation in memory: those that its files would have once it is saved.
 *
 * So the record is written and read back by the readers of files, and no rule is told twice. That costs as much as
 * opening the presentation; after an edit, check the slides that changed.
 */
import { isRecord } from '../../base/data/plain-data.ts';
import { drained } from '../../base/resumable.ts';
import { kebabCaseKey } from '../../base/text/keys.ts';
import { pushIssue } from '../../issues/issue-list.ts';
import { locationWithin, slideRecordLocation } from '../../issues/issue-places.ts';
import type { Issue } from '../../issues/issue.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { authorReason } from '../../messages/author-message.ts';
import { canonicalPresentationFieldProperty } from '../../words/fields/field-properties.ts';
import { readJsonPresentationSettings, readJsonSlide, readJsonValue } from './read-json-member.ts';
import { readPresentationMarkdownStage, type CompositeReading } from './read-pair.ts';
import type { PresentationRecord, SlideRecord } from './records.ts';
import { presentationJsonValue, slideRecordSource } from './write-json-member.ts';
import { markdownOfPieces, writeMarkdownPages } from './write-markdown-member.ts';

export interface PresentationCheck {
  /** As it would be read back; absent when it could not be opened again. */
  readonly record?: PresentationRecord;
  readonly issues: readonly Issue[];
}

export interface SlideCheck {
  readonly slide?: SlideRecord;
  readonly issues: readonly Issue[];
}

export function checkPresentationRecord(presentation: PresentationRecord): PresentationCheck {
  const { record, issues } = readBack(presentation);
  const { unread } = presentation;
  const unreadable: Issue[] = [];
  reportUnreadablePresentationValues(presentation, unreadable);
  for (const slide of presentation.slides) reportUnreadableSlideValues(slide, unreadable);
  return {
    ...(record && { record: unread ? { ...record, unread } : record }),
    issues: [...issues, ...unreadable].map(withoutLines),
  };
}

export function checkSlideRecord(presentation: PresentationRecord, slide: SlideRecord): SlideCheck {
  const { format, type, id, theme, sections = [] } = presentation;
  const section = sections.find((each) => each.id === slide.section);
  const { section: _section, ...unplaced } = slide;
  const alone = {
    format,
    type,
    id,
    theme,
    slides: [section ? slide : unplaced],
    ...(section && { sections: [section] }),
  };
  const { record, issues } = readBack(alone);

  const unreadable: Issue[] = [];
  reportUnreadableSlideValues(slide, unreadable);
  const read = record?.slides[0];
  const { unreadObjects } = slide;
  return {
    ...(read && { slide: unreadObjects ? { ...read, unreadObjects } : read }),
    issues: [...issues, ...unreadable].flatMap((issue) => issueOfSlide(issue, slide.id) ?? []).map(withoutLines),
  };
}

function readBack(presentation: PresentationRecord): CompositeReading {
  const stage = drained(readJsonValue(presentationJsonValue(presentation), { root: '', jsonText: '' }));
  const source = presentation.unread?.source;
  const markdownText = markdownOfPieces(writeMarkdownPages(presentation));
  const newerMinor = source ? { source, kept: true } : stage.newerMinor;
  return drained(readPresentationMarkdownStage({ ...stage, ...(newerMinor && { newerMinor }) }, { markdownText }));
}

/** Lines of a text that nobody has saved would lead the author astray. */
function withoutLines(issue: Issue): Issue {
  const { location } = issue;
  if (location?.line === undefined) return issue;
  const { line: _line, endLine: _endLine, column: _column, ...file } = location;
  return { ...issue, location: file };
}

/** The issue when it is about the slide; one that is about nothing in particular must be. */
function issueOfSlide(issue: Issue, slideId: string): Issue | undefined {
  const { at, file, slideId: named } = issue;
  if (named === slideId || (at && locationWithin(at, slideRecordLocation(slideId)))) return issue;
  return at || file !== undefined || named !== undefined ? undefined : { ...issue, slideId };
}

// Values that the shared document holds and nobody can read

/** Tells what is wrong with each setting that could not be read. */
function reportUnreadablePresentationValues(
  { unreadable = {} }: Pick<PresentationRecord, 'unreadable'>,
  issues: Issue[],
): void {
  for (const [property, value] of Object.entries(unreadable)) {
    if (property === 'footer') reportFooter(value, issues);
    else {
      const key = kebabCaseKey(property);
      reportWithin([key], issues, (found) => readJsonPresentationSettings({ [key]: value }, found));
    }
  }
}

function reportFooter(value: unknown, issues: Issue[]): void {
  try {
    canonicalPresentationFieldProperty('footer', value);
  } catch (error) {
    pushIssue(issues, 'error', 'md', 'invalid-value', authorReason(error), ['frontmatter', 'footer']);
  }
}

/** The same for a slide and its own objects. */
function reportUnreadableSlideValues(slide: SlideRecord, issues: Issue[]): void {
  const { id, layout, skipped, objects, text, unreadable = {} } = slide;
  const path = slideRecordLocation(id);
  for (const [key, value] of Object.entries(unreadable)) {
    const source = { ...slideRecordSource(slide), [key]: value };
    reportWithin([...path, key], issues, (found) => readJsonSlide(id, source, found));
  }
  for (const [objectId, entry] of Object.entries(objects)) {
    if (entry.type !== 'own' || !isRecord(entry.unreadable)) continue;
    for (const [key, value] of Object.entries(entry.unreadable)) {
      const alone = { id, layout, skipped, text, objects: { [objectId]: { ...entry, retained: { [key]: value } } } };
      const at = [...path, 'objects', objectId, key];
      reportWithin(at, issues, (found) => readJsonSlide(id, slideRecordSource(alone), found));
    }
  }
}

/** Adds the problems at the place that a reading finds. */
function reportWithin(place: KeyPath, issues: Issue[], read: (found: Issue[]) => unknown): void {
  const found: Issue[] = [];
  read(found);
  issues.push(...found.filter(({ at }) => at && locationWithin(at, place)));
}
