/** Files of the media library, imported videos and models, pictures made from code, and the velc command. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { englishNumber } from '../../../messages/english/words.ts';
import { valueInSentence, ownSentence, detailInSentence } from '../phrases.ts';
import type { PlatformWords } from '../platform-words.ts';
import { quote, list, quotedList, counted, slideNumberWords, letterWords, mediaFolderWords } from './phrases.ts';

/** Where a file, or the files of a folder, are in use. */
export interface MediaFileUse {
  /**
   * Zero leaves the slides out of the sentence that inUse builds.
   */
  readonly slides: number;
  /**
   * A yes or no is enough here, because the sentence mentions the soundtrack without a count.
   */
  readonly soundtrack: boolean;
  /** How many saved versions. */
  readonly versions?: number;
  /**
   * A folder's name makes the sentence count the files in it. Null means the files were given by
   * themselves, and then the wording depends on the number of files.
   */
  readonly folder: string | null;
  /**
   * Picks between singular and plural, and is printed whenever there is a folder or the number
   * isn't 1.
   */
  readonly files: number;
  /**
   * Read only when folder is null and files is 1; in the other cases its value has no effect on
   * the text.
   */
  readonly file: string;
}

/**
 * Builds a new object on each call. The trash and computer wordings from words are put into plain
 * strings right away, so a text for another platform needs another call. Entries that depend on a
 * name, count or cause are functions and get their values later.
 */
export function mediaFilesText(words: PlatformWords) {
  return {
    mediaFiles: {
      // With slides 2, soundtrack true, no versions, folder null and files 1, the parts are the
      // slide count and “in the soundtrack”, and the sentence starts with the file's own name. A
      // missing versions counts as 0.
      inUse: ({ slides, soundtrack, versions = 0, folder, files, file }: MediaFileUse) => {
        // Each use adds one part or nothing, in the fixed order slides, soundtrack, versions. At
        // least one use has to be present, or the sentence has nothing to say after “used”.
        const uses = [
          ...(slides > 0 ? [`on ${counted(slides, 'slide')}`] : []),
          ...(soundtrack ? ['in the soundtrack'] : []),
          ...(versions > 0 ? [`in ${counted(versions, 'saved version')}`] : []),
        ];
        // Carries the full stop for all the sentences below, so they add none.
        const used = `used ${list(uses)}.`;
        // The folder is tested first, so a folder with one file still reads as a count in that
        // folder, with “is” instead of “are”.
        if (folder !== null) return `${counted(files, 'file')} in ${folder} ${files === 1 ? 'is' : 'are'} ${used}`;
        return files === 1 ? `${file} is ${used}` : `${files} files are ${used}`;
      },
      placeholdersDetail: `“Leave empty frames” turns each image and video into an empty frame. “Remove from slides” deletes those images and videos. Deleted files go to ${words.trash} when the presentation closes. Until then, Undo brings them back.`,
      // The count only chooses the pronoun and is never shown: 1 gives “It’s removed”, any other
      // number “They’re removed”.
      usesRemovedDetail: (count: number) =>
        `${count === 1 ? 'It’s removed wherever it’s used' : 'They’re removed wherever they’re used'}. Deleted files go to ${words.trash} when the presentation closes. Until then, Undo brings them back.`,
      leavePlaceholders: 'Leave empty frames',
      removeFromSlides: 'Remove from slides',
      delete: 'Delete',
      cleanUpKeptByVersions: 'Nothing to clean up. Saved versions use every file the presentation doesn’t.',
      cleanUpUnreadable:
        'VelMora can’t clean up media while a saved version can’t be read. Version history shows which one.',
      unusedKeptByVersions: 'Nothing was deleted. Files a saved version uses are kept.',
      unusedVersionsUnreadable: 'Nothing was deleted. A saved version can’t be read. Version history shows which one.',
      // Takes text, not a number, so rounding and the decimal mark have to be settled before the
      // call.
      kilobytes: (amount: string) => `${amount} KB`,
      megabytes: (amount: string) => `${amount} MB`,
      // A null folder is passed on to mediaFolderWords, which supplies the wording for that case
      // too. The text has no full stop, unlike openElsewhere.
      existsIn: (name: string, folder: string | null) =>
        `The name “${name}” is already taken in ${mediaFolderWords(folder)}`,
      exists: (name: string) => `${valueInSentence(name)} already exists`,
      notAFolder: (name: string) => `${valueInSentence(name)} is no longer a folder in the media folder`,
      intoItself: (name: string) => `${valueInSentence(name)} can’t move into itself`,
      untitledFolder: 'untitled folder',
      tooMany: 'Those are too many files at once. Add them in smaller groups.',
      notMade: (name: string) => `${valueInSentence(name)} couldn’t be created`,
      mediaFolderMissing: 'The presentation’s media folder is missing or is a link to another place',
      wouldLeave: (name: string) => `${valueInSentence(name)} points outside the presentation’s media folder`,
      gone: (name: string) => `${valueInSentence(name)} is no longer in the presentation’s media folder`,
      // Two full sentences with their own full stops, because the advice follows the reason.
      // Nothing more needs to be added after it.
      openElsewhere: (name: string) =>
        `${valueInSentence(name)} is open in another app. Close it there, then try again.`,
      folderOpenElsewhere: (folder: string) =>
        `The folder “${folder}” is open in another app. Close it there, then try again.`,
      // The same name fills both places: the presentation that blocks the change and the folder to
      // move out.
      ownPresentation: (name: string) =>
        `VelMora can’t change “${name}” because it’s another presentation. Move the “${name}” folder out of this presentation’s folder, then open it.`,
      // Both arguments are strings, so the compiler can't catch a swap. The first is the folder
      // being renamed or moved, the second the presentation inside it; swapped, the advice would
      // tell people to move the wrong one.
      holdsPresentation: (folder: string, presentation: string) =>
        `VelMora can’t rename or move “${folder}” while the presentation “${presentation}” is inside it. Move the “${presentation}” folder out of “${folder}”.`,
      steps: { rename: 'Rename', move: 'Move', delete: 'Delete', newFolder: 'New Folder', copy: 'Copy' },
      // Undo with the cause “gone” gives “This step can no longer be undone because”, then the
      // name, “is gone.” and “Earlier steps still can.” The folder matters only for a cause that
      // falls through to the taken name.
      stepRetired: (direction: 'undo' | 'redo', cause: string, name: string, folder: string | null = null) => {
        // Has no full stop, because it is followed either by one directly or by “because” and a
        // reason.
        const start = direction === 'undo' ? 'This step can no longer be undone' : 'This step can no longer be redone';
        // Begins with a space so that it can be attached to a finished sentence. For redo it is
        // empty and leaves no stray space at the end.
        const tail = direction === 'undo' ? ' Earlier steps still can.' : '';
        // Handled before the table because here the name stands as a sentence of its own in front,
        // not inside a “because” clause. Without this return, the cause would end up as a taken
        // name.
        if (cause === 'failed') return `${ownSentence(name)} ${start}.${tail}`;
        // Any cause without an entry is reported as a name already taken, so a new cause needs its
        // own entry here or it gets that wording. The entries are clauses without a full stop,
        // since the return adds it.
        const why =
          ownEntry(
            {
              changed: `${valueInSentence(name)} changed outside VelMora`,
              gone: `${valueInSentence(name)} is gone`,
              'not-empty': `${valueInSentence(name)} isn’t empty anymore`,
            },
            cause,
          ) ?? `the name “${name}” is already taken in ${mediaFolderWords(folder)}`;
        return `${start} because ${why}.${tail}`;
      },
    },
    videoImport: {
      enterUrl: 'Enter a YouTube or Vimeo URL beginning with https://.',
      enterSupportedUrl: 'Enter a supported YouTube or Vimeo URL.',
      infoUnreadable: 'VelMora couldn’t read the video’s title and preview image.',
      notAVideo: 'This URL doesn’t lead to a video.',
      notLoaded: 'VelMora couldn’t load the video. Check the URL and your internet connection.',
      frameTitle: 'Web video',
      playbackUnavailable: `VelMora can’t play web videos on ${words.thisComputer}. Each web video will show its preview image, or a play icon if it has none.`,
      // The three lists have the same type, and their order as arguments differs from the order of
      // the paragraphs: partial, covering, autoplay. An empty list yields false, which the filter
      // drops. Slides 2 in partial and 5 in autoplay give two paragraphs with a blank line between
      // them, and three empty lists give an empty string.
      limitations: (partial: readonly number[], autoplay: readonly number[], covering: readonly number[]) =>
        [
          partial.length > 0 &&
            `On ${slideNumberWords(partial)}, a web video plays only while it is entirely on the slide and at least 200 × 200 pixels on the presentation display. Otherwise it shows its preview image, or a play icon if it has none.`,
          covering.length > 0 &&
            `On ${slideNumberWords(covering)}, a web video covers the objects in front of it while it plays.`,
          autoplay.length > 0 &&
            `On ${slideNumberWords(autoplay)}, only the first YouTube video can start by itself. Click Play to start the others.`,
        ]
          .filter(Boolean)
          .join('\n\n'),
    },
    videoFrames: { undecodable: 'The video can’t be read. Convert it to an H.264 MP4, then try again.' },
    modelImport: {
      textureUnreadable:
        'A KTX2 texture in the model can’t be read. Export the model with PNG, JPEG, or WebP textures, then try again.',
      textureNotTranscoded:
        'A KTX2 texture in the model couldn’t be converted to PNG. Export the model with PNG, JPEG, or WebP textures, then try again.',
      pointsAtUrl: (address: string) =>
        `The glTF uses a file from a URL: “${address}”. Export the model as a GLB, then try again.`,
      fileMissing: (file: string) => `“${file}” is missing from the glTF’s folder. Add it there, then try again.`,
      outsideFolder: (path: string) =>
        `The glTF uses a file outside its folder: “${path}”. Export the model as a GLB, then try again.`,
      // One file is quoted directly and the advice says “it”; several are listed and the advice
      // says “them”. An empty list would take the plural wording with no name in it, so at least
      // one file is expected.
      glbOutside: (files: readonly string[]) =>
        files.length === 1
          ? `The GLB uses a file it doesn’t contain: “${files[0]}”. Embed it in the GLB, then try again.`
          : `The GLB uses files it doesn’t contain: ${quotedList(files)}. Embed them in the GLB, then try again.`,
      // The list is joined as alternatives because the sentence is negative: it doesn't import one
      // or the other. As with glbOutside, an empty list would fall into the plural wording.
      extensionsRequired: (extensions: readonly string[]) =>
        extensions.length === 1
          ? `VelMora doesn’t import the glTF extension ${extensions[0]}. Export the model without it, then try again.`
          : `VelMora doesn’t import the glTF extensions ${list(extensions, 'disjunction')}. Export the model without them, then try again.`,
      gpuInstances: 'VelMora doesn’t import GPU instances. Export the model without them, then try again.',
      malformed: 'The model file is damaged. Export it again, then import it.',
      tooLarge: 'The model is too large to import. Export it with less geometry, then try again.',
      jointsBeyondFour:
        'The model skins some vertices with more than four joints. Export it with at most four joints per vertex, then try again.',
      // The types may be unknown here: an empty list gets its own sentence that names no format,
      // with the same advice.
      textureTypes: (types: readonly string[]) =>
        types.length > 0
          ? `VelMora doesn’t import ${list(types, 'disjunction')} textures. Export the model with PNG, JPEG, or WebP textures, then try again.`
          : 'Some textures in the model are in a format VelMora doesn’t import. Export the model with PNG, JPEG, or WebP textures, then try again.',
    },
    pictureRender: {
      /** Reasons of a refusal. */
      tooDeep: 'It is nested too deeply',
      tooLong: 'It takes too long',
      // The detail is placed in the middle of the sentence, and the full stop after it comes from
      // this text.
      latexRefused: (detail: string) =>
        `VelMora can’t render the LaTeX: ${detailInSentence(detail)}. Fix the LaTeX, then try again.`,
      lettersMissing: (letters: readonly string[]) =>
        `VelMora can’t render the LaTeX because its font has no ${letterWords(letters)}. Edit the LaTeX, then try again.`,
      // The character goes in without quotation marks, so it must be readable in the form it is
      // passed.
      invalidCharacter: (character: string) =>
        `VelMora can’t render the LaTeX because it contains the invalid character ${character}. Fix the LaTeX, then try again.`,
      numbered: 'VelMora can’t render an equation number. Remove the \\tag, then try again.',
      drawsNothing: 'VelMora can’t render LaTeX that draws nothing. Write the formula, then try again.',
      mermaidRefused: (detail: string, line: number) =>
        line > 0
          ? `VelMora can’t render the Mermaid code: ${detailInSentence(detail)}. Fix the code on line ${englishNumber(line)}, then try again.`
          : `VelMora can’t render the Mermaid code: ${detailInSentence(detail)}. Fix the code, then try again.`,
      diagramImage: 'VelMora can’t render Mermaid code that uses "img". Remove "img" from the code, then try again.',
      diagramDrawsNothing: 'VelMora can’t render Mermaid code that draws nothing. Write the diagram, then try again.',
      diagramFontMissing: (font: string) =>
        `VelMora can’t render the diagram because the theme doesn’t have the font ${quote(font)}. In the master, choose another body font, then try again.`,
      // Offers two ways out, since either the code or the theme's font can change;
      // diagramFontMissing only points to the font.
      diagramLettersMissing: (letters: readonly string[]) =>
        `VelMora can’t render the diagram because the theme’s body font has no ${letterWords(letters)}. Edit the Mermaid code or choose another body font in the master, then try again.`,
      // One refused picture holds back the whole batch, which is why it is named. The reason is
      // appended as it is after a full stop, so it has to read as a separate sentence.
      refusedFor: (name: string, reason: string) =>
        `VelMora didn’t render any of the pictures because of ${quote(name)}. ${reason}`,
      preview: {
        // The preview entries share their keys with the ones above but leave out “then try again”.
        // A message added or reworded in one set usually has a partner in the other.
        latexRefused: (detail: string) => `VelMora can’t render the LaTeX: ${detailInSentence(detail)}.`,
        lettersMissing: (letters: readonly string[]) =>
          `VelMora can’t render the LaTeX because its font has no ${letterWords(letters)}.`,
        invalidCharacter: (character: string) =>
          `VelMora can’t render the LaTeX because it contains the invalid character ${character}.`,
        numbered: 'VelMora can’t render an equation number. Remove the \\tag.',
        drawsNothing: 'VelMora can’t render LaTeX that draws nothing.',
        // Unlike the longer version, gives no advice at all when the line is 0 or less; a known
        // line is still named.
        mermaidRefused: (detail: string, line: number) =>
          line > 0
            ? `VelMora can’t render the Mermaid code: ${detailInSentence(detail)}. Fix the code on line ${englishNumber(line)}.`
            : `VelMora can’t render the Mermaid code: ${detailInSentence(detail)}.`,
        diagramImage: 'VelMora can’t render Mermaid code that uses "img". Remove "img" from the code.',
        diagramDrawsNothing: 'VelMora can’t render Mermaid code that draws nothing.',
        // Keeps the advice about the master, because the remedy lies outside the code being
        // previewed.
        diagramFontMissing: (font: string) =>
          `VelMora can’t render the diagram because the theme doesn’t have the font ${quote(font)}. In the master, choose another body font.`,
        // Only states the problem; the two remedies are given in the longer version.
        diagramLettersMissing: (letters: readonly string[]) =>
          `VelMora can’t render the diagram because the theme’s body font has no ${letterWords(letters)}.`,
      },
    },
    cli: {
      noLauncher: 'This build doesn’t include the velc command.',
      launcherMissing: 'The velc launcher is missing from this checkout.',
      windowsCheckout:
        'On Windows, only an installed VelMora can install the command. In a checkout, run “npm run velc”.',
    },
  };
}
