/** Layout advice: what is drawn as the author said, and still reads badly. Each piece of it concerns one object. */
import { compareText } from '../../base/data/lists.ts';
import type { PlainRecord } from '../../base/data/plain-data.ts';
import type { ResourceKind, ResourceReference } from '../../base/names/resource-keys.ts';
import type { Issue } from '../../issues/issue.ts';
import { issueMessage } from '../../messages/author-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import type { ResourceRecord } from '../../render/files.ts';

export type AdviceKind =
  | 'missing-alt'
  | 'low-text-contrast'
  | 'image-enlarged'
  | 'values-without-room'
  | 'rows-without-room'
  | 'right-to-left-on-path'
  | 'text-direction-mismatch';

const WITHOUT_ROOM: ReadonlySet<string> = new Set<AdviceKind>(['values-without-room', 'rows-without-room']);

/** Whether it tells of an object that has no room for all of its values or rows. */
export const tellsOfRoom = ({ code }: Pick<Issue, 'code'>): boolean => WITHOUT_ROOM.has(code);

/** What is known of a file; nothing while it hasn't been read. */
export type ResourceLookup = (reference: ResourceReference, kind: ResourceKind) => ResourceRecord | undefined;

export interface LayoutAdvice extends Issue {
  /** Equal for the same advice. */
  readonly id: string;
  readonly code: AdviceKind;
  readonly slideId: string;
  readonly objectId: string;
  readonly details: PlainRecord;
}

export interface AdviceSubject {
  readonly slideId: string;
  /** Of the node, or of what it stands for. */
  readonly objectId: string;
  /** Tells apart several pieces of advice on one object. */
  readonly part?: string;
}

export function layoutAdvice(
  code: AdviceKind,
  { slideId, objectId, part }: AdviceSubject,
  message: AuthorMessage,
  details: PlainRecord,
): LayoutAdvice {
  return {
    id: [`layout:${code}`, slideId, objectId, ...(part === undefined ? [] : [part])].join(':'),
    severity: 'warning',
    source: 'render',
    code,
    ...issueMessage(message),
    disposition: 'show-presentation',
    slideId,
    objectId,
    objectIds: [objectId],
    details,
  };
}

export function inAdviceOrder(advice: readonly LayoutAdvice[]): LayoutAdvice[] {
  return advice.toSorted((a, b) => compareText(a.id, b.id));
}
