/** The words of file dialogs, which the application gives in the author's language. */

export type PlaceKind = 'home' | 'desktop' | 'documents' | 'downloads' | 'music' | 'pictures' | 'videos' | 'drive';

/**
 * No member is optional, so a new word has to be added to each object of this type, SAMPLE_WORDS
 * among them, before the program compiles again.
 */
export interface FileDialogWords {
  readonly open: string;
  readonly save: string;
  readonly cancel: string;
  readonly name: string;
  readonly fileType: string;
  readonly up: string;
  readonly location: string;
  readonly typeLocation: string;
  readonly newFolder: string;
  readonly create: string;
  readonly folderName: string;
  readonly columns: { readonly name: string; readonly size: string; readonly modified: string };
  readonly places: string;
  /**
   * A drive has no word here, while "computer" has one without being a PlaceKind. A kind added to
   * PlaceKind demands its word at once.
   */
  readonly placeNames: Readonly<Record<Exclude<PlaceKind, 'drive'> | 'computer', string>>;
  readonly emptyFolder: string;
  readonly noneOfType: string;
  readonly replace: string;
  /**
   * A function and not a text with a gap, because languages put the name in different places of
   * the sentence.
   */
  readonly replaceQuestion: (name: string) => string;
  readonly replaceFile: (folder: string) => string;
  readonly missing: (name: string) => string;
  readonly forbidden: (name: string) => string;
  readonly unreadable: (name: string, detail: string) => string;
  readonly nameTaken: (name: string) => string;
  readonly nameRefused: string;
  readonly nameTooLong: string;
  readonly writeProtected: (folder: string) => string;
  readonly notCreated: (name: string, detail: string) => string;
  /** The bar of the application's menus, as a screen reader names it. */
  readonly menuBar: string;
}
