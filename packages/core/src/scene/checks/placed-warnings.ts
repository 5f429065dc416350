/** Warnings of the checks of a finished slide, each at the place that mends it. */
import { pushIssue } from '../../issues/issue-list.ts';
import { IN_PRESENTATION_FILE, placedSource } from '../../issues/issue-places.ts';
import type { IssueSource } from '../../issues/issue.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import type { FilePlace } from '../../presentation/file/places.ts';
import type { SlideInheritance } from '../resolution-types.ts';

export type CheckContext = Pick<SlideInheritance, 'issues' | 'slide' | 'path' | 'theme' | 'scheme'>;

export interface WarningTarget {
  readonly objectId?: string;
  /** As memory calls it. */
  readonly property?: string;
}

/** Without a place the slide as a whole is meant. */
export function pushPlacedWarning(
  { issues, slide, path }: CheckContext,
  code: string,
  message: AuthorMessage,
  place: FilePlace | undefined,
  about: WarningTarget = {},
  otherwise: IssueSource = 'velc',
): void {
  const { at, location } = place ?? { at: path, location: undefined };
  pushIssue(issues, 'warning', placedSource(location, otherwise), code, message, at, {
    target: { slideId: slide.id, ...about },
    ...(location && location !== IN_PRESENTATION_FILE && { location }),
  });
}
