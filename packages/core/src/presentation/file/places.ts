/**
 * Where a slide says something in the files: the place at which an author finds and mends it. What a slide only
 * inherits stands in its theme, and has no place here.
 *
 * The ways to steps, curves and cues are in `animation/targets.ts`; `recordPlace` makes places of them.
 */
import { IN_PRESENTATION_FILE, slideRecordLocation } from '../../issues/issue-places.ts';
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
