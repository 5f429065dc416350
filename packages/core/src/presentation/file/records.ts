/**
 * A presentation in memory: everything that its two files say, checked, and in one form however it was spelled.
 *
 * Records never change. An edit makes new ones for what it touches and keeps the others, which caches know by identity.
 * What isn't set is absent, never null or empty. Records whose keys are ids may hold any id, `constructor` too: read
 * them with `ownEntry`.
 */
import type { InitialValue, PresentationStep } from '../../animation/records.ts';
import type { PlainRecord } from '../../base/data/plain-data.ts';
import type { TransitionType } from '../../objects/motion-defaults.ts';
import type { Background } from '../../objects/records/backgrounds.ts';
import type { ObjectEntry } from '../../objects/records/object-record.ts';
import type { ColorText, Point } from '../../objects/records/property-values.ts';
import type { KeyedEntry } from '../unread-content/keyed-lists.ts';
import type { UnreadContent } from '../unread-content/uses.ts';

export interface PresentationRecord extends PresentationSettings {
  /** The format version that the files declare; the later one where they differ. */
  readonly format: string;
  readonly type: 'presentation';
  readonly id: string;
  /** The save that wrote `presentation.velc`. */
  readonly saveId?: string;
  /** The save that wrote `slides.md`, where that was another one. */
  readonly mdSaveId?: string;
  /** The name of the theme's folder. */
  readonly theme: string;
  /** In the order of `slides.md`, which is the order of the show. */
  readonly slides: readonly SlideRecord[];
  readonly sections?: readonly SectionRecord[];
  readonly comments?: readonly CommentRecord[];
  /** The lines of the front matter that aren't ours, as they stand. */
  readonly frontmatter?: string;
  /** What a newer minor format holds beyond this record. */
  readonly unread?: UnreadContent;
  /** Settings and comments that the shared document holds but that can't be read whole, by their name here. */
  readonly unreadable?: PlainRecord;
}

/** What an author chooses for the whole presentation. */
export interface PresentationSettings {
  readonly transition?: Transition;
  readonly soundtrack?: Soundtrack;
  readonly selfPlaying?: SelfPlaying;
  /** How long the talk may take, in whole seconds. */
  readonly countdown?: number;
  readonly imageStyle?: string;
  readonly backgroundImageStyle?: string;
  readonly swatches?: readonly ColorText[];
  /** `YYYY-MM-DD`, as date fields show it. */
  readonly date?: string;
  readonly locale?: string;
  readonly footer?: string;
}

export interface SlideRecord {
  readonly id: string;
  readonly layout: string;
  readonly scheme?: string;
  readonly background?: Background;
  readonly skipped: boolean;
  /** How the show goes from this slide to the next. */
  readonly transition?: Transition;
  readonly objects: ObjectEntries;
  /** All objects from back to front, present when inherited objects have a place among the slide's own. */
  readonly order?: readonly string[];
  readonly initial?: readonly InitialValue[];
  readonly steps?: readonly PresentationStep[];
  /** The Markdown of each text block, by the name of its object and in the order of the file. */
  readonly text: Readonly<Record<string, string>>;
  readonly notes?: string;
  readonly section?: string;
  /** Own objects that are in the file but couldn't be read: their words and places stay theirs. */
  readonly unreadObjects?: readonly string[];
  /** What the shared document holds for the slide but can't be read, by file key. */
  readonly unreadable?: PlainRecord;
  /** The same for whole objects of its own: all of these from back to front, with a value for each that can't be read. */
  readonly unreadableObjects?: readonly KeyedEntry<PlainRecord | undefined>[];
}

/** What a slide, a layout or a master says about objects, by object id. */
export type ObjectEntries = Readonly<Record<string, ObjectEntry>>;

export interface SectionRecord {
  readonly id: string;
  readonly name: string;
}

// Playback

/** When a transition begins: with a click, or by itself after the slide's steps and the delay. */
interface TransitionStart {
  readonly start?: 'automatically';
  readonly delay?: number;
}

export interface NoTransition extends TransitionStart {
  readonly type: 'none';
}

export interface PlayingTransition extends TransitionStart {
  readonly type: Exclude<TransitionType, 'none'>;
  readonly duration: number;
  readonly interpolation?: 'linear' | 'ease-in' | 'ease-out' | 'ease-in-out';
  readonly match?: 'object' | 'word' | 'character';
  readonly direction?: 'left' | 'right' | 'up' | 'down';
  readonly color?: ColorText;
}

export type Transition = NoTransition | PlayingTransition;

export interface Soundtrack {
  readonly files: readonly string[];
  readonly loop?: true;
  readonly volume?: number;
  readonly fadeIn?: number;
  readonly fadeOut?: number;
}

/** The pace of a show that nobody clicks through, in seconds. */
export interface SelfPlaying {
  readonly slideDelay: number;
  readonly clickDelay: number;
  readonly loop?: 'repeat';
}

// Comments

export interface CommentAuthor {
  readonly name: string;
  /** An account, such as `local:` and a UUID. */
  readonly id?: string;
}

export interface CommentReply {
  readonly id: string;
  readonly author: CommentAuthor;
  /** In UTC, to the millisecond. */
  readonly created: string;
  readonly text: string;
}

export interface CommentRecord extends CommentReply {
  /** The slide it is pinned to, which may be gone. */
  readonly slide: string;
  readonly position: Point;
  readonly resolved: boolean;
  /** The oldest first. */
  readonly replies: readonly CommentReply[];
}
