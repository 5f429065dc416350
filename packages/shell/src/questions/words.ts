/** The words of file dialogs. The application gives them in the author's language; these are the English ones. */
import type { PlaceKind } from './drawn-questions.ts';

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
  readonly placeNames: Readonly<Record<Exclude<PlaceKind, 'drive'> | 'computer', string>>;
  readonly emptyFolder: string;
  readonly noneOfType: string;
  readonly replace: string;
  readonly replaceQuestion: (name: string) => string;
  readonly replaceFile: (folder: string) => string;
  readonly replaceFolder: (folder: string) => string;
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

export const ENGLISH_DIALOG_WORDS: FileDialogWords = {
  open: 'Open',
  save: 'Save',
  cancel: 'Cancel',
  name: 'Name:',
  fileType: 'File type',
  up: 'Up one folder',
  location: 'Location',
  typeLocation: 'Type or paste a path',
  newFolder: 'New folder',
  create: 'Create',
  folderName: 'Folder name:',
  columns: { name: 'Name', size: 'Size', modified: 'Modified' },
  places: 'Places',
  placeNames: {
    home: 'Home',
    desktop: 'Desktop',
    documents: 'Documents',
    downloads: 'Downloads',
    music: 'Music',
    pictures: 'Pictures',
    videos: 'Videos',
    computer: 'Computer',
  },
  emptyFolder: 'This folder is empty.',
  noneOfType: 'This folder has no files of this type.',
  replace: 'Replace',
  replaceQuestion: (name) => `“${name}” already exists. Do you want to replace it?`,
  replaceFile: (folder) => `There’s a file with this name in “${folder}”. If you replace it, its content is lost.`,
  replaceFolder: (folder) =>
    `There’s a folder with this name in “${folder}”. If you replace it, everything in it is lost.`,
  missing: (name) => `VelMora can’t find “${name}”. Check the name or choose another folder.`,
  forbidden: (name) => `You don’t have permission to open “${name}”.`,
  unreadable: (name, detail) => `VelMora can’t open “${name}”: ${detail}.`,
  nameTaken: (name) => `“${name}” already exists. Choose another name.`,
  nameRefused: 'This name can’t be used. Choose another name.',
  nameTooLong: 'This name is too long. Choose a shorter name.',
  writeProtected: (folder) => `You don’t have permission to save in “${folder}”. Choose another folder.`,
  notCreated: (name, detail) => `VelMora can’t create “${name}”: ${detail}.`,
  menuBar: 'Application menu',
};
