/** What is found of a theme and of a layout on disk. */
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import type { ThemeMasterReading } from '@velmora/core/themes/master-file';
import type { LayoutRecord } from '@velmora/core/themes/records';

/** One JSON file of a theme, read but not yet understood. */
export interface ThemeJsonDocument {
  readonly fileName: string;
  readonly source: string;
  readonly bytes: Uint8Array;
  /** The theme's key for a master, and for a layout one that no layout of another theme has. */
  readonly documentKey: string;
  readonly type: 'master' | 'layout';
  readonly format: unknown;
  readonly themeJsonName: string;
  readonly themeId?: string;
  readonly path: string;
  readonly themeRoot: string;
}

export type MasterReading = ThemeMasterReading | { readonly error: unknown };

export interface DiscoveredTheme {
  readonly root: string;
  readonly themeKey: string;
  /** Absent when the master gives none that is valid. */
  readonly id?: string;
  readonly name: string;
  readonly master: ThemeJsonDocument;
  readonly documents: readonly ThemeJsonDocument[];
  /** What was refused of its files. */
  readonly unread: readonly AuthorMessage[];
  /** Parses the master, once. */
  readMaster(): MasterReading;
}

export interface DiscoveredLayout {
  readonly id: string;
  readonly key: string;
  readonly name: string;
  readonly path: string;
  readonly themeRoot: string;
  readonly themeKey: string;
  readonly layout?: LayoutRecord;
  /** Why there is no layout. */
  readonly error?: unknown;
}
