/** Changes of themes and layouts that were made or can’t be made, and the theme hub’s answers. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { labelInSentence, valueInSentence } from '../phrases.ts';
import type { PlatformWords } from '../platform-words.ts';
import { englishCasing } from './casing.ts';
import {
  quote,
  list,
  quotedList,
  masterAndLayoutWords,
  sizeWords,
  otherFiles,
  type Size,
  valueWithUnit,
} from './phrases.ts';

/**
 * Returns two groups: themeMessages for changes made inside a presentation, its folder or a theme
 * package, and hubThemes for what goes wrong when adding from or publishing to the theme hub. Most
 * entries pair what happened with what to do next, so a new refusal should offer a way forward
 * too.
 */
export function themeMessagesText(words: PlatformWords) {
  // Used for a single command, “Publish Theme…”, in the message about a changed theme. Other
  // commands quoted here, such as “Change theme…”, are written in sentence case as they stand.
  const { menuCase } = englishCasing(words.mac);

  return {
    themeMessages: {
      saveAsLayoutOneSlide:
        '“Save slide as layout…” works with one slide at a time. Select one slide, or clear the selection to use the current slide.',
      noActiveSlide: 'Select a slide to save as a layout.',
      layoutNotInTheme:
        'The layout isn’t in the presentation’s theme. Choose one of its layouts, or change the presentation’s theme first.',
      // Builds one sentence from two independent choices: what couldn’t be done, taken from the
      // kind, and where, taken from the place. For a chart on slide 3 it says that the chart can’t
      // be converted to objects “on slide 3”.
      replacementRefused: (place: { readonly slide: number } | { readonly layout: string }, kind: string) => {
        // A kind without an entry in this table falls back to ungrouping, so a new kind that means
        // something else needs its own entry or it will be described wrongly. The lookup goes
        // through ownEntry because kind is an arbitrary string, and plain indexing would also find
        // inherited names such as “constructor”. Each phrase must read after “can’t”.
        const action =
          ownEntry(
            {
              chart: 'convert this chart to objects without losing changes made to it',
              shapes: 'combine these shapes without losing changes made to them',
            },
            kind,
          ) ?? 'ungroup the selection without losing changes made to it';
        // The presence of the slide key tells the two shapes of place apart, and lets the type
        // checker narrow the other branch to a layout. Testing the value instead would mistake
        // slide 0 for a layout.
        const where = 'slide' in place ? `on slide ${place.slide}` : `on the layout “${place.layout}”`;
        return `VelMora can’t ${action} ${where}. Remove those changes, then try again.`;
      },
      // Asks for a repair first because the file itself is the obstacle: trying again without
      // changing it would meet the same refusal.
      duplicateUnreadable: (file: string) => `The layout file “${file}” can’t be read. Fix it, then try again.`,
      created: (theme: string) => `Created the theme “${theme}”.`,
      renameConflict: 'The theme changed while it was being renamed. Try again.',
      renamed: (theme: string) => `Renamed the theme to “${theme}”.`,
      sizeConflict: 'The theme changed while the size was being chosen. Choose the size again.',
      sizesLimited:
        'Some sizes in the theme reached their limit. They stay smaller when the slides get their old size back.',
      presentationSizeConflict: 'The presentation changed while the size was being chosen. Choose the size again.',
      // Covers the presentation as it is now. Use by saved versions is reported by inVersion,
      // which can apply even when the current presentation has moved to another theme.
      inUse: (theme: string) => `The theme “${theme}” can’t be deleted. The presentation uses it.`,
      // Needs at least one version number. An empty list would fall through to the plural form and
      // name no version at all.
      inVersion: (theme: string, versions: readonly number[]) => {
        // Up to three versions are named, so the user can go and find them; beyond that only the
        // number is given to keep the message short. Versions 2, 5 and 7 are listed, while 1, 2, 4
        // and 6 become “4 saved versions use it.” The single case needs its own branch for
        // “Version” and “uses”.
        const uses =
          versions.length > 3
            ? `${versions.length} saved versions use it.`
            : versions.length === 1
              ? `Version ${versions[0]} uses it.`
              : `Versions ${list(versions)} use it.`;
        return `The theme “${theme}” can’t be deleted. ${uses}`;
      },
      versionsUnreadable:
        'VelMora can’t delete a theme while a saved version can’t be read. Version history shows which one.',
      deleted: (theme: string) => `Deleted the theme “${theme}”.`,
      exportInside: 'Export a theme outside the presentation folder.',
      // The count decides more than the verb: “a copy of the font” becomes “copies of these
      // fonts”, and the advice changes to match. quotedList names the fonts in both branches. Pass
      // at least one font, since an empty list would take the plural branch and start with no
      // name.
      embeddedFonts: (fonts: readonly string[]) =>
        fonts.length === 1
          ? `${quotedList(fonts)} is embedded in this theme. Everyone you send the theme to would get a copy of the font. In the master, choose a font VelMora includes, then export.`
          : `${quotedList(fonts)} are embedded in this theme. Everyone you send the theme to would get copies of these fonts. In the master, choose fonts VelMora includes, then export.`,
      // One file is named and others counts the rest, so three missing files mean one name and
      // others set to 2. Only with a single missing file does the text say exactly where it is
      // used, from inMaster and layouts. With more files those two arguments are ignored, because
      // the places would belong to different files, and the advice speaks of the master and the
      // layouts in general.
      filesMissing: (file: string, others: number, inMaster: boolean, layouts: readonly string[]) =>
        others === 0
          ? `VelMora can’t export the theme because “${file}” is missing from the theme’s folder. Put the file back, or stop using it in ${masterAndLayoutWords(inMaster, layouts)}, then export.`
          : `VelMora can’t export the theme because “${file}” and ${otherFiles(others)} are missing from the theme’s folder. Put the files back, or stop using them in the master and the layouts, then export.`,
      extension: 'Theme packages must use the .vlqtheme extension.',
      notTheme: 'This file can’t be read as a theme package.',
      themeFolder: `VelMora can’t import this file because it contains a theme folder from a presentation. In that presentation, choose “Change theme…”, ${words.secondaryClick} the theme, and choose “Export theme…” to save a theme package.`,
      exported: (theme: string) => `Exported the theme “${theme}”.`,
      oneFolder: 'A theme package must contain exactly one theme folder.',
      installed: (theme: string) => `Imported the theme “${theme}”.`,
      sameDestination: 'Choose a different theme.',
      // Takes the layout first and the theme it went to second. Both are strings, so exchanging
      // them gives a sentence that reads well but is wrong; duplicated below uses the same order.
      moved: (layout: string, theme: string) => `Moved “${layout}” to the theme “${theme}”.`,
      duplicated: (layout: string, theme: string) => `Duplicated “${layout}” to the theme “${theme}”.`,
      // Only the undo wording adds that earlier steps still work, which tells the user to carry on
      // undoing past this one. The redo wording makes no such promise about other steps.
      stepRetired: (direction: 'undo' | 'redo', theme: string) =>
        direction === 'undo'
          ? `This step on “${theme}” can no longer be undone. Earlier steps still can.`
          : `This step on “${theme}” can no longer be redone.`,
      // The path comes from inside the package and can hold any characters, so it goes through
      // valueInSentence before it is placed in the message. The same holds for notFileOrFolder.
      symbolicLink: (path: string) => `Theme packages may not contain symbolic links: ${valueInSentence(path)}`,
      notFileOrFolder: (path: string) => `Theme packages may contain only files and folders: ${valueInSentence(path)}`,
      install: {
        title: 'Import theme',
        // The theme comes first and the presentation that receives it second, following the order
        // of the sentence.
        question: (theme: string, presentation: string) => `Import “${theme}” into “${presentation}”?`,
        // Shown with the question because a theme brings its own slide size, which the user may
        // want to know before importing.
        detail: (size: Size) => `The theme’s slides are ${sizeWords(size)}.`,
        install: 'Import',
        needsPresentation: 'Open a presentation before importing a theme.',
        notInstalled: (theme: string) => `VelMora didn’t import “${theme}”.`,
      },
      computerFont: {
        // The platform supplies its own words for the computer, so the sentence must work with
        // whatever phrase follows “on”.
        gone: (font: string) => `${quote(font)} isn’t on ${words.thisComputer}. Choose another font.`,
        // Both sizes are labeled MB without conversion, so divide bytes before calling. Text is
        // accepted for values already rounded. The limit is the largest size allowed, not the
        // first one refused, as “at most” says. Font size comes before the limit in the arguments.
        faceTooLarge: (font: string, size: number | string, limit: number | string) =>
          `VelMora can’t copy ${quote(font)} into the theme because it’s ${valueWithUnit(size, 'MB')}. Each font file in a theme can be at most ${valueWithUnit(limit, 'MB')}. Choose another font.`,
      },
      promotion: {
        slideGone: 'The slide no longer exists.',
        noLayout: 'The slide has no editable layout.',
        objectGone: 'The object no longer exists.',
        // For groups and their members, which a layout can’t take. The kind goes through
        // labelInSentence because it is a label by origin and here stands in the middle of a
        // sentence.
        kindStaysOnSlide: (kind: string) =>
          `Groups and objects in a group can’t be added to a layout. Keep this ${labelInSentence(kind)} on the slide.`,
        // For kinds that a layout doesn’t accept at all, so the only advice is to leave the object
        // on the slide. Where another form would be accepted, artworkOnly and placeholderOnly
        // apply instead.
        layoutKinds: (kind: string) =>
          `This ${labelInSentence(kind)} can’t be added to a layout. Keep it on the slide.`,
        onlyOwnObjects: 'Only a slide’s own object can be added to its layout.',
        // Refuses the object as it is but names the option that works. Pass that option’s label
        // exactly as the interface shows it, because the user has to find it by these words.
        artworkOnly: (choice: string) =>
          `This object can be added to a layout only as artwork. Choose “${choice}” for it.`,
        // Like artworkOnly, but names the kind of object too, so two strings are needed: the kind
        // first, then the option’s label.
        placeholderOnly: (kind: string, choice: string) =>
          `This ${labelInSentence(kind)} can be added to a layout only as a placeholder. Choose “${choice}” for it.`,
        sourceExtensions:
          'VelMora can’t add this object to a layout because this version can’t read some of its settings. Keep it on the slide.',
        chooseMedia: 'Choose an image or video before adding it to the layout.',
      },
    },
    hubThemes: {
      // Says why the category matters as well as that it is missing: without one there is no place
      // in the list for the theme.
      noCategory: (theme: string) =>
        `“${theme}” has no category. Themes are listed by category, so its master needs one.`,
      // Differs from embeddedFonts above, which is about sending a theme package to others. Here
      // the font is refused because the theme hub takes only the included ones.
      font: (theme: string, font: string) =>
        `“${theme}” uses ${quote(font)}. Themes on the theme hub can use only the fonts VelMora includes.`,
      noExample: (theme: string) => `“${theme}” has no example presentation.`,
      previews: (theme: string) => `The preview images of “${theme}” don’t match its example slides.`,
      unknown: 'This theme isn’t on the theme hub anymore.',
      unavailable: 'Couldn’t reach the theme hub. Try again later.',
      download: 'The theme didn’t download completely. Try again.',
      broken: 'VelMora couldn’t add this theme because a presentation can’t be created with it.',
      publish: {
        nameMissing: 'Give the theme a name.',
        noTheme: 'This presentation has no theme to publish.',
        themeChanged: `Nothing was published because the presentation now uses another theme. Click “Cancel”, then choose “${words.standard.file} › ${menuCase('Publish Theme…')}” again.`,
        noSlides: 'Add a slide to show the theme with, then publish it.',
        unrenderable: 'Some slides can’t be drawn as they are. Fix them, then publish the theme.',
        // Stops a theme from being published unchanged from how it was supplied; an edit is what
        // the user needs to make before trying again.
        starter: (theme: string) => `This is “${theme}” as VelMora ships it. Edit the theme, then publish it.`,
        // The file name opens the sentence, so valueInSentence has to give text that can stand at
        // the start. The two formats named must agree with what publishing accepts.
        mediaType: (file: string) =>
          `${valueInSentence(file)} can’t be published with the theme. Replace it with a JPEG or PNG image.`,
        // Takes the same arguments and follows the same rule as themeMessages.filesMissing: exact
        // places for a single file, general advice for several. Only the ending differs, with
        // publishing in place of exporting, so a change to the rule belongs in both.
        filesMissing: (file: string, others: number, inMaster: boolean, layouts: readonly string[]) =>
          others === 0
            ? `“${file}” is missing from the theme’s folder. Put the file back, or stop using it in ${masterAndLayoutWords(inMaster, layouts)}, then publish the theme.`
            : `“${file}” and ${otherFiles(others)} are missing from the theme’s folder. Put the files back, or stop using them in the master and the layouts, then publish the theme.`,
        signedOut: 'Sign in to publish a theme.',
        alreadyPublished: 'You have already published this theme. Publish it as an update.',
        invalid: 'The theme hub can’t accept this theme as it is.',
        invalidListing: 'The description or tags can’t be published as they are.',
        duplicate: 'Someone else has already published this theme on the theme hub.',
        olderRelease: 'This is an earlier release of your theme. Publish the theme as it is now.',
        rateLimited: 'You have published as often as the theme hub allows today. Try again tomorrow.',
        notYours: 'This theme belongs to someone else.',
        removed: 'This theme was removed from the theme hub.',
        paused: 'Publishing is paused on the theme hub. Nothing was published. Try again later.',
        unanswered: 'The theme hub didn’t answer. Publish again to finish. The theme won’t be published twice.',
      },
    },
  };
}
