/** The application’s own windows and questions, its file dialogs, and refusals of files. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { englishNumber } from '../../../messages/english/words.ts';
import type { PlatformWords } from '../platform-words.ts';
import { englishCasing } from './casing.ts';

/**
 * Builds the messages for one platform. Most differences are settled during the call: `words.mac`
 * picks “quit” or “exit” and the advice for a folder in the trash, while `words` supplies the
 * names of the file manager, the trash and the standard commands. A platform word added to a fixed
 * string is therefore frozen until the next call. When you change a sentence with two forms,
 * change both.
 */
export function appWindowText(words: PlatformWords) {
  // `menuCase` gives a menu command the letter case of the platform’s menus. It is applied to a
  // command quoted inside a sentence, so that the user finds it spelled as it is in the menu.
  const { menuCase } = englishCasing(words.mac);

  return {
    appWindow: {
      ok: 'OK',
      settings: words.standard.settings,
      whatsNew: 'What’s new',
      gettingStarted: 'Getting started',
      // The leading space is part of the text: the tag is meant to be added straight after other
      // text. “1.2” gives “ (v1.2)”. Trimming it would run the tag into the word before it.
      versionTag: (version: string) => ` (v${version})`,
      // Both tags add the “v” themselves, so `version` must come without one. “1.2” gives “ (v1.2
      // read-only)”.
      versionReadOnlyTag: (version: string) => ` (v${version} read-only)`,
      settingsReadOnly: 'A newer version of VelMora saved your settings. Update VelMora to use and change them.',
      closeRefused: 'VelMora couldn’t close the presentation.',
      folderMissing: {
        detail: 'This window has the only copy of the presentation. Save it in a new folder.',
        closeDetail: 'This window has the only copy of the presentation. If you don’t save it, it’s lost.',
        trashDetail: words.mac
          ? 'Put the folder back to resume saving, or save the presentation in a new folder.'
          : 'Restore the folder to resume saving, or save the presentation in a new folder.',
        trashCloseDetail:
          'If you don’t save the presentation in a new folder, any change since it was last saved is lost.',
        media: 'The presentation’s media files were in the old folder. A new folder won’t have them.',
        trashMedia: `The presentation’s media files stay in the folder in ${words.trash}. A new folder won’t have them.`,
        save: `${words.standard.save}…`,
      },
      quit: {
        // The two platforms differ in the verb alone, but each has its whole sentence, which keeps
        // the texts readable and easy to search. The name is placed inside quotation marks here,
        // so it must arrive without its own.
        notSaved: (presentation: string) =>
          words.mac
            ? `VelMora couldn’t quit because “${presentation}” couldn’t be saved.`
            : `VelMora couldn’t exit because “${presentation}” couldn’t be saved.`,
        saveOrClose: words.mac ? 'Save or close it, then quit again.' : 'Save or close it, then exit again.',
        failed: words.mac ? 'VelMora couldn’t quit.' : 'VelMora couldn’t exit.',
        stopped: words.mac ? 'Quitting stopped' : 'Exiting stopped',
        meshy: {
          message: 'VelMora isn’t done with a preview or a 3D model from Meshy yet.',
          detail: words.mac
            ? 'If you quit, Meshy’s work and the credits you spent on it are lost.'
            : 'If you exit, Meshy’s work and the credits you spent on it are lost.',
          quitAnyway: words.mac ? 'Quit anyway' : 'Exit anyway',
          cancel: 'Cancel',
        },
      },
      crashed: {
        message: 'The window stopped working.',
        again: 'The window stopped working again.',
        detail: 'Every change you finished is kept. Any change you were still making is lost.',
        reopen: 'Reopen',
        close: 'Close',
      },
      startFailed: { message: 'VelMora couldn’t start.', detail: 'Reinstall VelMora, then open it again.' },
      about: {
        title: 'About VelMora',
        // Spells out “Version”, unlike the title tags with their short “v”; all of them take the
        // bare version.
        version: (version: string) => `Version ${version}`,
        notices: 'Third-party notices',
        noticesInfo: 'Open a text file that has the licenses of the open-source software VelMora includes.',
      },
      updates: {
        ready: 'A new version of VelMora is ready to install!',
        // The version is the one that was downloaded, not the one that is running. The question
        // matches the buttons beside it: install and restart now, install when the app closes, or
        // skip.
        readyDetail: (version: string) =>
          `VelMora ${version} has been downloaded and is ready to use. Would you like to install it and restart VelMora now?`,
        installAndRestart: 'Install and restart',
        installOnQuit: words.mac ? 'Install on quit' : 'Install on exit',
        skip: 'Skip this version',
        automatic: 'Automatically install updates in the future',
        upToDate: 'You’re up to date.',
        // Here the version is the newest one known, which is also the one in use, since the
        // message tells the user that there is nothing to install.
        upToDateDetail: (version: string) => `VelMora ${version} is the newest version.`,
        failed: 'VelMora couldn’t check for updates.',
        failedDetail: 'Check your internet connection and try again.',
        notInstalled: 'VelMora couldn’t install the update.',
        notInstalledDetail: `Choose “${menuCase('Check for Updates…')}” to try again, or download the new version from VelMora’s website.`,
        unavailable: 'VelMora can’t update this copy because it wasn’t downloaded from VelMora’s website.',
      },
    },
    openDialogs: {
      nameField: 'Name:',
      newPresentation: { title: 'New presentation', button: 'Create', defaultName: 'Untitled presentation' },
      saveCopy: { title: 'Save a copy', button: 'Save' },
      exportTheme: { title: 'Export theme', button: 'Export' },
      installTheme: { title: 'Import theme', button: 'Import' },
      themeFiles: 'VelMora theme',
      imageStyles: {
        importTitle: 'Import styles',
        exportTitle: 'Export styles',
        files: 'VelMora styles',
        defaultName: 'Styles',
      },
      chooseMedia: 'Choose media',
      // Names the file group in the chooser. 'visual' covers images and videos together, and a
      // kind without an entry gets the widest name, with audio included. The name must match the
      // file types that the caller lets through, as nothing here ties the two together.
      mediaFiles: (kind: string) =>
        ownEntry({ image: 'Images', video: 'Videos', audio: 'Audio', visual: 'Images and videos' }, kind) ??
        'Images, videos, and audio',
      exportButton: 'Export',
      exportPdf: 'Export PDF',
      exportPngs: 'Export slides as PNGs',
      exportPowerPoint: 'Export PowerPoint',
      exportMovie: 'Export movie',
      folderName: 'Folder name:',
      // Suggests a folder name made from the presentation’s name: “Budget” gives “Budget slides”.
      // Characters that a file system refuses aren’t filtered here.
      pngFolder: (presentation: string) => `${presentation} slides`,
      pdfFiles: 'PDF',
      powerPointFiles: 'PowerPoint presentation',
      quickTimeMovies: 'QuickTime movie',
      mp4Movies: 'MP4 movie',
    },
    files: {
      themeUnavailable: 'VelMora can’t find the theme you chose. Choose another theme.',
      // The name belongs to something that is open at the chosen place, so the advice is to pick
      // another name or folder rather than to try again.
      openPlace: (name: string) =>
        `VelMora can’t replace “${name}” because it’s open. Choose a different name or folder.`,
      notExternal: 'This link can’t be opened outside the presentation.',
      // Concerns one file inside the package, whereas `packageTooLarge` concerns the whole. A file
      // of exactly 4 GB is already too large, hence “4 GB or larger” and “smaller than 4 GB”.
      tooLargeToPack: (name: string) =>
        `“${name}” is 4 GB or larger. A file in a theme package must be smaller than 4 GB.`,
      packageTooLarge: 'The theme package would be 4 GB or larger. It must be smaller than 4 GB.',
      unreadableZip: {
        password: `VelMora can’t import this theme package because it has a password. Unpack it with its password, compress the theme folder as a ZIP file in ${words.fileManager}, and choose “Import theme…” in the command palette to import that file.`,
        method: `VelMora can’t import this theme package because it uses a compression method other than Deflate. Unpack it, compress the theme folder as a ZIP file in ${words.fileManager}, and choose “Import theme…” in the command palette to import that file.`,
        zip64:
          'VelMora can’t import this theme package because it’s a ZIP64 file. A theme package must be smaller than 4 GB and compressed without ZIP64.',
        split: `VelMora can’t import this theme package because it’s split into several files. Unpack it, compress the theme folder as a ZIP file in ${words.fileManager}, and choose “Import theme…” in the command palette to import that file.`,
      },
      oneName: {
        // For two names that differ visibly but count as the same in a package, so both are shown.
        // Renaming breaks existing uses of the old name, which is why the sentence also asks the
        // user to choose the files again.
        spelled: (first: string, second: string) =>
          `“${first}” and “${second}” count as one name in a theme package. Rename one of them, then choose each file again wherever the old name was used.`,
        // Takes one name where `spelled` takes two: the names look alike on screen, so showing
        // both would seem to repeat the same name. The words “written with different characters”
        // explain the clash instead.
        encoded: (name: string) =>
          `Two names in the theme package look like “${name}” but are written with different characters. Rename one of the two. Wherever you want to use the renamed file or a file in the renamed folder, choose that file again.`,
      },
      // The amount is what the theme needs in total, not what is still lacking, and it must
      // already be in megabytes when it is passed.
      noSpace: (megabytes: number) =>
        `The theme needs ${englishNumber(megabytes)} MB of free disk space. Free up some space, then try again.`,
      notInside: 'The file isn’t inside the presentation folder.',
      linkOnTheWay: 'The file is in a folder that’s a link. Replace the link with the folder itself.',
      fileMissing: 'The file is missing from the presentation folder.',
      notAFile: 'There’s a link or a folder where the file should be. Replace it with the file itself.',
    },
  };
}
