/**
 * Changes of a theme as records: what its editor says about the master and the layouts, one setting at a time.
 *
 * They come from pages and agents, like the operations of slides, so the host reads each before anything runs.
 */
import type { Background } from '../../objects/records/backgrounds.ts';
import type { DefaultTextBox, MasterGrid, MasterGuide } from '../../themes/records.ts';
import type { ObjectInput, OperationRecord } from '../operations.ts';

/** The file that an edit is about. */
export type ThemeTarget = { readonly kind: 'master' } | { readonly kind: 'layout'; readonly key: string };

interface SetName {
  readonly type: 'setName';
  readonly name: string;
}

interface SetBackground {
  readonly type: 'setBackground';
  /** Null for none of its own. */
  readonly background: Background | null;
}

/** One scheme's file of a picture that the theme itself puts on slides. */
export interface SetSchemeFile {
  readonly type: 'setSchemeFile';
  readonly objectId: string;
  readonly scheme: string;
  readonly file: string;
}

export interface SetFontFamily {
  readonly type: 'setFontFamily';
  readonly role: string;
  readonly family: string;
  /** The theme's own files of the family. */
  readonly files?: readonly string[];
  /** A font of the computer, whose files the host has to bring into the theme first. */
  readonly source?: unknown;
}

export interface SetTextStyleProperty {
  readonly type: 'setTextStyleProperty';
  /** Of the text style. */
  readonly name: string;
  /** As the file spells it. `marks.link.color` is the colour of links. */
  readonly property: string;
  /** Null gives the style none. */
  readonly value: unknown;
}

export type MasterOperation =
  | SetName
  | SetBackground
  | SetSchemeFile
  | SetFontFamily
  | SetTextStyleProperty
  | { readonly type: 'setLayoutOrder'; readonly keys: readonly string[] }
  | { readonly type: 'setSchemeColor'; readonly scheme: string; readonly role: string; readonly color: string }
  | { readonly type: 'setBrandColor'; readonly name: string; readonly color: string }
  | { readonly type: 'setGrid'; readonly grid: MasterGrid | null }
  | { readonly type: 'setGuides'; readonly guides: readonly MasterGuide[] }
  /** In seconds. */
  | { readonly type: 'setDefaultStepDuration'; readonly defaultStepDuration: number | null }
  | { readonly type: 'setDefaultTextStyle'; readonly defaultTextStyle: DefaultTextBox | null };

export interface SetPlaceholder {
  readonly type: 'setPlaceholder';
  readonly objectId: string;
  readonly placeholder: boolean;
}

export type LayoutSetting =
  | SetName
  | SetBackground
  | SetSchemeFile
  | SetPlaceholder
  /** Null for the scheme that slides have anyway. */
  | { readonly type: 'setScheme'; readonly scheme: string | null };

/** Where a file lies that an operation names, when it isn't told by its place. */
export type FileScope = 'theme' | 'presentation';

export type ThemeOperation =
  | MasterOperation
  | LayoutSetting
  /** An edit of the objects on the master or the layout. */
  | { readonly type: 'objects'; readonly operation: OperationRecord; readonly fileScope?: FileScope }
  | (SetSchemeFile & { readonly fileScope?: FileScope })
  | {
      readonly type: 'setBackgroundFile';
      /** Null for all. */
      readonly scheme: string | null;
      readonly file: string;
      readonly opacity?: number;
    }
  | {
      readonly type: 'insertPlaceholder';
      readonly kind: 'title' | 'body' | 'image';
      readonly object: ObjectInput;
    }
  /** A blank layout, or a copy of another one. */
  | { readonly type: 'createLayout'; readonly name: string; readonly from?: string }
  | { readonly type: 'deleteLayouts'; readonly keys: readonly string[] };
