/**
 * What looking through a presentation's themes finds, as records that programs without files can use too: the master
 * that was selected, what is wrong in the folders, and why there may be no master at all.
 */
import { englishAuthorMessage } from '../messages/author-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import type { ResolvedTheme, ThemeFilePlace, ThemeMaster } from './records.ts';

export interface ThemeDiscoveryIssue extends ThemeFilePlace {
  readonly code: string;
  readonly message: AuthorMessage;
  /** The absolute path of the file or folder concerned. */
  readonly path?: string;
}

/** An issue in one theme, by the file's path in the theme's folder. */
export interface ThemeIssue extends ThemeFilePlace {
  readonly code: string;
  readonly message: AuthorMessage;
  readonly file: string;
}

export interface SelectedMaster {
  readonly master: ThemeMaster;
  readonly themeKey: string;
  /** Of `master.json`; all paths here are absolute. */
  readonly path: string;
  readonly themeRoot: string;
  /** Tells the text of the master. */
  readonly sourceRevision: string;
  readonly sourceBytes: Uint8Array;
  /** Changes with the master, its text and what is wrong with it. */
  readonly discoveryRevision: string;
  /** Changes with anything in any theme of the presentation. */
  readonly workspaceRevision: string;
  readonly dependencyPaths: readonly string[];
  readonly issues: readonly ThemeDiscoveryIssue[];
}

/** A theme as it was found, with what is wrong in its folder. */
export interface SelectedTheme extends ResolvedTheme {
  readonly issues: readonly ThemeIssue[];
}

/** The state in which a master was refused, to tell later whether asking again makes sense. */
export interface RefusalSnapshot {
  readonly selectionRevision: string;
  readonly workspaceRevision?: string;
}

export interface ThemeDiscoveryErrorDetails {
  readonly issues?: readonly ThemeDiscoveryIssue[];
  readonly dependencyPaths?: readonly string[];
  /** Absent when the folder couldn't be read: then nothing is known of the master. */
  readonly refusalSnapshot?: RefusalSnapshot;
  /** Where in `master.json` the problem is. */
  readonly masterPlace?: ThemeFilePlace;
}

export class ThemeDiscoveryError extends Error {
  override readonly name = 'ThemeDiscoveryError';
  readonly code: string;
  readonly authorMessage: AuthorMessage;
  readonly issues: readonly ThemeDiscoveryIssue[];
  readonly dependencyPaths: readonly string[];
  readonly refusalSnapshot?: RefusalSnapshot;
  readonly masterPlace?: ThemeFilePlace;

  constructor(code: string, message: AuthorMessage, details: ThemeDiscoveryErrorDetails = {}, options?: ErrorOptions) {
    super(englishAuthorMessage(message), options);
    const { issues = [], dependencyPaths = [], refusalSnapshot, masterPlace } = details;
    this.code = code;
    this.authorMessage = message;
    this.issues = issues;
    this.dependencyPaths = dependencyPaths;
    if (refusalSnapshot) this.refusalSnapshot = refusalSnapshot;
    if (masterPlace) this.masterPlace = masterPlace;
  }

  /** The same refusal, with the state of all themes in which it was made. */
  inWorkspace(workspaceRevision: string): ThemeDiscoveryError {
    const { code, authorMessage, issues, dependencyPaths, refusalSnapshot, masterPlace, cause } = this;
    return new ThemeDiscoveryError(
      code,
      authorMessage,
      {
        issues,
        dependencyPaths,
        ...(refusalSnapshot && { refusalSnapshot: { ...refusalSnapshot, workspaceRevision } }),
        ...(masterPlace && { masterPlace }),
      },
      { cause },
    );
  }
}
