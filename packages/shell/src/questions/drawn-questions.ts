/**
 * What the host and the script that draws questions in a page say to each other. Only small records go this way, and
 * no path of the author's disk: a page learns names and answers with a name or a number.
 */
import type { FieldMenuRequest, FileFilter, MenuPlace, Question } from '../desktop-shell.ts';
import type { FileDialogWords, PlaceKind } from './words.ts';

/** A font that questions are written in, with the characters for which it loads. */
export interface QuestionFont {
  readonly family: string;
  /** As style sheets write it, such as `400` or `100 900`. */
  readonly weight: string;
  readonly unicodeRange: string;
  /** Whether other fonts stand in until it is there, or nothing does. */
  readonly display: 'swap' | 'block';
  /** For any page. */
  readonly address: string;
}

export type DrawnQuestion = DrawnMessage | DrawnFileDialog | DrawnMenu | DrawnMenuBar;

export interface DrawnMessage {
  readonly kind: 'message';
  readonly type?: Question['type'] | undefined;
  readonly title?: string | undefined;
  readonly message: string;
  readonly detail?: string | undefined;
  readonly buttons: readonly string[];
  readonly defaultId: number;
  readonly cancelId: number;
  readonly losesId?: number | undefined;
  readonly checkboxLabel?: string | undefined;
}

export interface DrawnFileDialog {
  readonly kind: 'files';
  readonly title: string;
  readonly button: string;
  /** What may be chosen. A dialog that saves asks for a name. */
  readonly chooses: 'files' | 'folders' | 'files-and-folders' | 'name';
  readonly several: boolean;
  readonly mayCreate: boolean;
  readonly filters: readonly FileFilter[];
  /** The name that a dialog that saves begins with, and what stands before its field. */
  readonly name: string;
  readonly nameLabel: string;
  readonly places: readonly Place[];
  readonly words: DrawnFileWords;
  readonly folder: FolderView;
  /** The key under which the page finds the pictures of the folder. */
  readonly pictures?: string | undefined;
}

export interface Place {
  readonly kind: PlaceKind;
  readonly name: string;
}

/** The words of a file dialog that stand on the screen whatever happens. */
export type DrawnFileWords = Pick<
  FileDialogWords,
  | 'cancel'
  | 'places'
  | 'up'
  | 'location'
  | 'typeLocation'
  | 'newFolder'
  | 'create'
  | 'folderName'
  | 'fileType'
  | 'columns'
  | 'emptyFolder'
  | 'noneOfType'
>;

/** The folder that a file dialog shows. */
export interface FolderView {
  /** The folders that lead here, the outermost first and this one last. */
  readonly trail: readonly string[];
  /** Which place this is, or −1. */
  readonly place: number;
  readonly atTop: boolean;
  readonly entries: readonly FolderEntry[];
  /** The entry to begin with, such as the folder that the author just came out of. */
  readonly marked?: string | undefined;
  /** Why the folder can't be read, in place of its entries. */
  readonly problem?: string | undefined;
}

export interface FolderEntry {
  readonly name: string;
  readonly folder: boolean;
  /** The folder is opened as a file is. */
  readonly isDocument?: true;
  /** Bytes; a folder has no size to show. */
  readonly size: number;
  /** Milliseconds since 1970; 0 where a folder has too many entries to ask each. */
  readonly modified: number;
}

/** What the author does in a file dialog. */
export type FileWish =
  | { readonly do: 'enter'; readonly name: string }
  | { readonly do: 'up' }
  | { readonly do: 'trail'; readonly index: number }
  | { readonly do: 'place'; readonly index: number }
  /** A path that was typed or pasted. */
  | { readonly do: 'type'; readonly path: string }
  | { readonly do: 'create'; readonly name: string }
  /** Without names, the folder itself. */
  | { readonly do: 'choose'; readonly names: readonly string[] }
  | { readonly do: 'save'; readonly name: string; readonly filter: number; readonly replace: boolean };

/** What comes of a wish when the dialog stays. */
export interface FileReply {
  readonly folder?: FolderView | undefined;
  /** What is wrong with the words that the author typed. */
  readonly refusal?: string | undefined;
  /** Asked before the same name is saved again with `replace`. */
  readonly replace?: DrawnMessage | undefined;
}

export interface DrawnMenu {
  readonly kind: 'menu';
  readonly entries: readonly DrawnEntry[];
  readonly place: MenuPlace;
}

/** The application's menus, in a bar at the top of the window. */
export interface DrawnMenuBar {
  readonly kind: 'menu-bar';
  readonly label: string;
  /** The first menu is open at once: the bar was asked for by a button. A key only brings up the bar. */
  readonly opens: boolean;
  readonly menus: readonly DrawnEntry[];
}

export interface DrawnEntry {
  readonly type: 'normal' | 'separator' | 'checkbox' | 'radio' | 'header';
  /** Which entry the page answers with. */
  readonly number: number;
  readonly label: string;
  /** The place of the letter that chooses the entry while its menu is open, or −1. */
  readonly accessKey: number;
  readonly sublabel?: string | undefined;
  readonly icon?: string | undefined;
  readonly keys?: string | undefined;
  readonly checked: boolean;
  readonly enabled: boolean;
  readonly submenu?: readonly DrawnEntry[] | undefined;
}

/** From the host to the page. */
export type ToPage =
  | {
      readonly say: 'draw';
      readonly id: number;
      readonly question: DrawnQuestion;
      readonly language: string;
      /** The window is there for this question alone. */
      readonly alone: boolean;
    }
  | { readonly say: 'reply'; readonly id: number; readonly reply: FileReply }
  | { readonly say: 'drop'; readonly id: number }
  /** The keys of the application's menus, each with the id of its entry. */
  | { readonly say: 'menu-keys'; readonly keys: readonly MenuKey[] };

export type MenuKey = readonly [accelerator: string, id: string];

/** From the page to the host. */
export type FromPage =
  /** An answer of nothing is the cancel answer. */
  | { readonly say: 'answer'; readonly id: number; readonly answer?: unknown }
  | { readonly say: 'wish'; readonly id: number; readonly wish: FileWish }
  | { readonly say: 'size'; readonly id: number; readonly width: number; readonly height: number }
  | { readonly say: 'menu-bar' }
  | { readonly say: 'menu-key'; readonly entry: string }
  | { readonly say: 'field-menu'; readonly field: FieldMenuRequest };
