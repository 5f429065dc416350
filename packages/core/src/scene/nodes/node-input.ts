/**
 * What nodes are made from: an object as it stands at the moment that is drawn, and what all objects of the slide share.
 *
 * A node that can't be made leaves an issue behind and nothing else; its slide is shown without it.
 */
import { issueMessage } from '../../messages/author-message.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import type { ObjectType } from '../../objects/object-types.ts';
import type { AttachedLineEnd, Frame, Point } from '../../objects/records/property-values.ts';
import type { ActionPose, CounterWheel, DerivedFrom, LineHeading, ParagraphTravel } from '../node-types.ts';
import type { SlideObject, TextNeed } from '../resolution-types.ts';
import type { FieldBinding, GroupPose, SceneContext, SceneIssue } from '../types.ts';

/** An object of the slide, or one that the slide derives from it: a repeater's copy, a part of a chart. */
export type ShownObject = SlideObject & DerivedFrom & DerivedLook;
export type ShownObjectOf<Type extends ObjectType> = Extract<ShownObject, { readonly type: Type }>;

/** What only sampling and derivation set. */
interface DerivedLook {
  readonly description?: string;
  readonly unread?: true;
  /** Lengths that the object doesn't set itself are this much of what they were: its words are fitted to their place. */
  readonly fitScale?: number;
  /** A chart that has nothing to draw yet. */
  readonly blank?: true;
  readonly chartName?: string;
  readonly runsOn?: true;
  readonly wheels?: readonly CounterWheel[];
  readonly paragraphsAhead?: readonly number[];
  readonly paragraphEnters?: readonly ParagraphTravel[];
  /** The Actions that play on a model. */
  readonly actionPose?: ActionPose;
}

/**
 * A flat object as it stands on the canvas: its frame turns about its middle, lines have both ends, and groups the box
 * of their members.
 */
export type PlacedObject = Exclude<ShownObject, ShownObjectOf<'line' | 'group'>> | PlacedLine | PlacedGroup;

export type PlacedGroup = ShownObjectOf<'group'> & {
  readonly frame: Frame;
  /** It moves as one: it is painted once, in its largest size, and then carried to where it stands. */
  readonly carried?: { readonly largest: number; readonly pose: GroupPose };
  /** What it tilts about while it moves: its members may move too, and the box around them with them. */
  readonly pivot?: Point;
};

export type PlacedLine = Omit<ShownObjectOf<'line'>, 'start' | 'end'> & {
  readonly start: Point;
  readonly end: Point;
  readonly startHeading?: LineHeading;
  readonly endHeading?: LineHeading;
  readonly startAnchor?: AttachedLineEnd;
  readonly endAnchor?: AttachedLineEnd;
};

export interface NodeFrame {
  readonly context: SceneContext;
  /** In the order in which they are found. */
  readonly issues: SceneIssue[];
  /** By object id. */
  readonly bindings: Map<string, FieldBinding>;
  /** Texts whose paragraphs are animated one by one. */
  readonly motionParagraphs: ReadonlySet<string>;
  /** Scans of words from the builds before, by object id. */
  readonly unsupported?: Map<string, UnsupportedWords>;
}

export interface UnsupportedWords {
  readonly text: string;
  readonly kinds: readonly ('table' | 'task-list' | 'math')[];
}

/** What pages measured of one object, and what was made for it. */
export interface ObjectMeasures {
  readonly need?: TextNeed | undefined;
  readonly lettersApart?: boolean;
}

interface IssueAbout {
  /** Absent for the slide itself. */
  readonly object?: { readonly id: string } & DerivedFrom;
  /** As files spell it. */
  readonly property?: string;
}

export function pushWarning(
  frame: Pick<NodeFrame, 'issues' | 'context'>,
  code: string,
  message: AuthorMessage,
  about: IssueAbout,
  more: Pick<SceneIssue, 'source' | 'words'> = {},
): void {
  frame.issues.push({
    severity: 'warning',
    code,
    disposition: 'show-presentation',
    ...issuePlace(frame.context, about),
    ...issueMessage(message),
    ...more,
  });
}

/** An error that leaves the object out. */
export function leaveOut(frame: NodeFrame, code: string, message: AuthorMessage, about: IssueAbout): undefined {
  frame.issues.push({
    severity: 'error',
    code,
    disposition: 'skip-object',
    ...issuePlace(frame.context, about),
    ...issueMessage(message),
  });
  return undefined;
}

function issuePlace({ slideId }: SceneContext, { object, property }: IssueAbout) {
  return {
    slideId,
    ...(object && { objectId: object.id }),
    ...(property !== undefined && { property }),
    ...(object?.original !== undefined && { details: { original: object.original } }),
  };
}
