/**
 * Where a slide says something in the files: the place at which an author finds and mends it. What a slide only
 * inherits stands in its theme, and has no place here.
 *
 * The ways to steps, curves and cues are in `animation/targets.ts`; `recordPlace` makes places of them.
 */
import { isRecord, ownEntry } from '../../base/data/plain-data.ts';
import { kebabCaseKey } from '../../base/text/keys.ts';
import {
  IN_MARKDOWN_FILE,
  IN_PRESENTATION_FILE,
  markdownBlockLocation,
  slideRecordLocation,
} from '../../issues/issue-places.ts';
import type { IssueLocation } from '../../issues/issue.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import type { SlideRecord } from './records.ts';

export interface FilePlace {
  readonly at: KeyPath;
  readonly location: IssueLocation;
}

/** The place at the end of a way that begins in the slide's own record. */
export function recordPlace({ id }: Pick<SlideRecord, 'id'>, way: KeyPath): FilePlace {
  return { at: [...slideRecordLocation(id), ...way], location: IN_PRESENTATION_FILE };
}

/** Where the slide sets a property of an object, named as in memory: `model.file`. */
export function objectPropertyPlace(slide: SlideRecord, objectId: string, property: string): FilePlace | undefined {
  const entry = ownEntry(slide.objects, objectId);
  const keys = property.split('.').map(kebabCaseKey);
  if (entry?.type === 'own') return recordPlace(slide, ['objects', objectId, ...keys]);
  const isChanged = entry?.type === 'override' && Object.hasOwn(entry.properties, keys[0]!);
  return isChanged ? recordPlace(slide, ['overrides', objectId, ...keys]) : undefined;
}

/** Where the words of an object stand in `slides.md`. */
export function objectWordsPlace(slide: SlideRecord, objectId: string): FilePlace | undefined {
  if (!Object.hasOwn(slide.text, objectId)) return undefined;
  return { at: markdownBlockLocation(slideRecordLocation(slide.id), objectId), location: IN_MARKDOWN_FILE };
}

/** Where the slide sets a part of its background, such as `['image', 'file']`. */
export function backgroundPlace(slide: SlideRecord, parts: readonly string[]): FilePlace | undefined {
  return holds(slide.background, parts) ? recordPlace(slide, ['background', ...parts.map(kebabCaseKey)]) : undefined;
}

export function transitionPlace(slide: SlideRecord, parts: readonly string[]): FilePlace | undefined {
  return holds(slide.transition, parts) ? recordPlace(slide, ['transition', ...parts.map(kebabCaseKey)]) : undefined;
}

function holds(value: unknown, [part, ...parts]: readonly string[]): boolean {
  if (part === undefined) return value !== undefined;
  return isRecord(value) && Object.hasOwn(value, part) && holds(value[part], parts);
}
