/**
 * File dialogs, and the bar of the application’s menus as a screen reader names it. The desktop shell draws both but
 * knows no language: the host hands it this section when it starts.
 */

export function fileDialogText() {
  // The name of the menu bar sits in the same section as the dialog texts, so this one section
  // carries both.
  return {
    fileDialog: {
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
      // Asks about the file by name; replaceFile adds the folder and what is lost. Neither
      // sentence is complete without the other.
      replaceQuestion: (name: string) => `“${name}” already exists. Do you want to replace it?`,
      // Takes the folder, not the file, which it calls only “a file with this name”.
      replaceFile: (folder: string) =>
        `There’s a file with this name in “${folder}”. If you replace it, its content is lost.`,
      // Suggests another folder too, since a correct name may simply be looked for in the wrong
      // place.
      missing: (name: string) => `VelMora can’t find “${name}”. Check the name or choose another folder.`,
      // Concerns opening; for saving, writeProtected names the folder.
      forbidden: (name: string) => `You don’t have permission to open “${name}”.`,
      // The detail stands between a colon and a full stop, so pass it without its own: “the drive
      // was removed”.
      unreadable: (name: string, detail: string) => `VelMora can’t open “${name}”: ${detail}.`,
      // Opens like replaceQuestion but offers no replacing.
      nameTaken: (name: string) => `“${name}” already exists. Choose another name.`,
      nameRefused: 'This name can’t be used. Choose another name.',
      nameTooLong: 'This name is too long. Choose a shorter name.',
      // Blames the folder, so another file name wouldn’t help.
      writeProtected: (folder: string) => `You don’t have permission to save in “${folder}”. Choose another folder.`,
      // Adds the full stop after the detail, as unreadable does.
      notCreated: (name: string, detail: string) => `VelMora can’t create “${name}”: ${detail}.`,
      menuBar: 'Application menu',
    },
  };
}
