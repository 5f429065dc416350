/**
 * An issue: what a reader or a check found in a presentation, where it stands and what becomes of it.
 */
import type { PlainRecord } from '../base/data/plain-data.ts';
import type { KeyPath } from '../messages/any-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';

export type IssueSeverity = 'error' | 'warning';

/** Where the problem was found: a member of the pair, the folder, the theme, a slide, a used file or the drawing. */
export type IssueSource = 'md' | 'velc' | 'folder' | 'theme' | 'slide' | 'file' | 'render';

export type IssueDisposition = 'show-presentation' | 'skip-object' | 'refuse-slide' | 'refuse-presentation';

/** What the problem concerns. */
export interface IssueTarget {
  readonly slideId?: string;
  readonly objectId?: string;
  /** The key that is wrong, as files spell it. */
  readonly property?: string;
}

/** A file of the presentation that the problem is about: a picture, a font. */
export interface IssueFile {
  readonly file?: string;
  readonly fileScope?: string;
}

export interface Issue extends IssueTarget, IssueFile {
  /** Equal for the same problem, of those that have one. */
  readonly id?: string;
  readonly severity: IssueSeverity;
  readonly source: IssueSource;
  /** The kind of problem, such as `missing-frontmatter`. */
  readonly code: string;
  /** The English sentence. */
  readonly message: string;
  readonly authorMessage?: AuthorMessage;
  readonly disposition: IssueDisposition;
  readonly at?: KeyPath;
  readonly objectIds?: readonly string[];
  readonly location?: IssueLocation;
  /** The word that the problem is about: a key, an id, a marker. */
  readonly subject?: string;
  /** What a check of the drawn slide adds for those who mend it. */
  readonly details?: PlainRecord;
}

/** A place in the files: a member or a theme file as a whole, or lines of it, which count from 1. */
export interface IssueLocation {
  /** The file's name in its folder: `slides.md`, `master.json`. */
  readonly file: string;
  /** Tells the theme's files from the presentation's. */
  readonly fileScope?: 'theme';
  readonly line?: number;
  readonly endLine?: number;
  readonly column?: number;
}
