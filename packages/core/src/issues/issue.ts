/**
 * An issue: what a reader or a check found in a presentation, where it stands and what becomes of it.
 */
import type { AuthorMessage, KeyPath } from '../messages/author-message.ts';

export type IssueSeverity = 'error' | 'warning';

/** Where the problem was found: a member of the pair, the folder, the theme, a slide, a used file or the drawing. */
export type IssueSource = 'md' | 'velc' | 'folder' | 'theme' | 'slide' | 'file' | 'render';

export type IssueDisposition = 'show-presentation' | 'skip-object' | 'refuse-slide' | 'refuse-presentation';

export interface IssueTarget {
  readonly slideId?: string;
  readonly objectId?: string;
}

export interface Issue extends IssueTarget {
  readonly severity: IssueSeverity;
  readonly source: IssueSource;
  /** The kind of problem, such as `missing-frontmatter`. */
  readonly code: string;
  readonly message: string;
  readonly authorMessage?: AuthorMessage;
  readonly disposition: IssueDisposition;
  readonly at?: KeyPath;
  readonly objectIds?: readonly string[];
  readonly location?: IssueLocation;
  readonly subject?: string;
  readonly file?: string;
  readonly fileScope?: string;
}

/** A place in the files: a line or range of `slides.md`, `presentation.velc` as a whole, or a place in a theme file. */
export interface IssueLocation {
  readonly fileScope?: string;
  readonly file?: string;
  readonly line?: number;
  readonly endLine?: number;
}
