/** The open presentation: edits that can’t be made, presenting, and questions before a change of all slides. */
import type { PlatformWords } from '../platform-words.ts';
import { quotedList, counted, letterWords, sizeWords, type Size, slideNumberWords } from './phrases.ts';

/**
 * Fixed strings are ready as soon as this returns. Entries that need a number, a name or a size
 * are functions, which the caller runs when it has the value. The platform words are used here
 * only for the cap of the escape key.
 */
export function presentationRuntimeText(words: PlatformWords) {
  return {
    presentationRuntime: {
      noLongerOpen: 'The presentation is no longer open in this window',
      // The version number goes in as plain digits without grouping, so 1200 reads “Version 1200”.
      // The two button names quoted here must match the labels on the buttons, or the advice leads
      // nowhere.
      versionReadOnly: (version: number) =>
        `Version ${version} is read-only. Choose “Restore” to replace the presentation with it, or “Done” to go back.`,
      versionUnreadable: (version: number) => `VelMora couldn’t restore the version. Version ${version} can’t be read.`,
      wordsKept: (version: number) => `Another program changed what you wrote. Version ${version} has it as it was.`,
      wordsLost: {
        slide: 'The slide on which you were writing was deleted.',
        text: 'The text in which you were writing was deleted.',
        // A whole sentence that doesn’t say what was deleted, so it reads correctly after either
        // the slide or the text sentence above.
        kept: (version: number) => `Version ${version} has what you wrote.`,
        bringsBack: 'Bring back what was deleted',
      },
      wordsApart: (version: number) =>
        `You’re disconnected from the others. Until you’re back, version ${version} has what you write.`,
      wordsChangedByOthers: (version: number) => `Others changed what you wrote. Version ${version} has it as it was.`,
      // The cause here is a failed save. Changes by another program, changes by other people and a
      // lost connection have entries of their own, so the reader learns why a version holds the
      // words.
      wordsFound: (version: number) => `What you wrote last couldn’t be saved. Version ${version} has it.`,
      activeEditRefused: `Your current edit couldn’t be finished. Correct it or press ${words.keyCaps.escape}, then try again.`,
      slideArriving:
        'A file for a slide that others added is still on its way. The slide appears once the file is here. Everything else is saved.',
      // The sentence supplies only “On” before the list, so slideNumberWords has to bring the word
      // for the slides as well as their numbers.
      wordsClash: (slides: readonly number[]) =>
        `On ${slideNumberWords(slides)}, text now covers other text, is crossed by a line or runs off the slide.`,
      filesArriving: 'Files are still being added to the presentation. Wait until they’re there, then try again.',
      windowUnresponsive: 'The presentation window stopped responding',
      changed: 'Couldn’t make the change because the presentation changed first. Try again.',
      // The letters decide which reason is given. With at least one missing letter the font is
      // blamed; with an empty list, or none passed, the text says the model couldn’t be built. The
      // advice differs too: change the font or words in the first case, restart in the second.
      textModelFlat: (text: string, letters: readonly string[] = []) =>
        letters.length > 0
          ? `VelMora shows “${text}” flat because the font has no ${letterWords(letters)}. Choose another font or edit the words.`
          : `VelMora shows “${text}” flat because it couldn’t build the 3D model. Restart VelMora to try again.`,
      present: {
        noVisibleSlides: 'There’s no slide to present. Add a slide, or unskip one.',
        webVideosDiffer: 'Some web videos will play differently',
        present: 'Present',
        cannotOpenLink: 'Can’t open link',
        renderFailed: (slide: number) =>
          `VelMora couldn’t render the 3D objects on slide ${slide}. Skip the slide, then present again.`,
        presenterWindow: (presentation: string) => `${presentation} – Presenter display`,
      },
      rescale: {
        sizeQuestion: (size: Size) => `Change the slide size to ${sizeWords(size)}?`,
        themeQuestion: (theme: string) => `Change the theme to “${theme}”?`,
        sizeDetail: (size: Size) =>
          `The slides are laid out for ${sizeWords(size)}. Fit keeps everything on the slide and can leave empty space at the edges. Fill covers the whole slide and can cut off objects at the edges.`,
        // The theme’s size comes first and the presentation’s second. Both have the same type, so
        // swapped arguments would compile and state the two sizes the wrong way round.
        themeDetail: (themeSize: Size, presentationSize: Size) =>
          `The theme’s slides are ${sizeWords(themeSize)}. This presentation is laid out for ${sizeWords(presentationSize)}. Fit keeps everything on the slide and can leave empty space at the edges. Fill covers the whole slide and can cut off objects at the edges.`,
        fit: 'Fit',
        fill: 'Fill',
      },
      notCopied: 'The clipboard didn’t take what you copied. Click the slide, then try again.',
      slidePaste: {
        // The names are joined as alternatives because the sentence says that none of them is
        // there. That also lets “layout” stay singular for several names.
        question: (layouts: readonly string[]) =>
          `This presentation has no ${quotedList(layouts, 'disjunction')} layout.`,
        detail: 'If you use this presentation’s layouts, each slide gets the closest one.',
        useOwn: 'Use this presentation’s layouts',
        bring: (count: number) => (count === 1 ? 'Bring the layout over' : 'Bring the layouts over'),
        unreadable: 'The slides on the clipboard can’t be read. Copy them again.',
        notChosen: 'The presentation the slides were copied from isn’t open. Open it, then try again.',
        layoutUnreadable: (layout: string) =>
          `The layout “${layout}” can’t be read. Change the layout of the slides that use it, then try again.`,
      },
      theme: {
        noEditableTheme: 'The presentation has no editable theme.',
        // Only the exact string “delete” gives “deleting”; any other action reads as “moving”, so
        // a third action would need its own case. With 1 and “delete”, the advice is to give that
        // slide another layout before deleting this one.
        layoutInUse: (count: number, action: string) => {
          const others = count === 1 ? 'that slide' : 'those slides';
          const doing = action === 'delete' ? 'deleting' : 'moving';
          return `This layout is used by ${counted(count, 'slide')}. Give ${others} another layout before ${doing} this one.`;
        },
        // The count is of slides, not layouts: “These layouts” stays plural even when a single
        // slide uses them. With 3, the text speaks of “3 slides” and “those slides”.
        layoutsInUse: (count: number) =>
          count === 1
            ? 'These layouts are used by 1 slide. Give that slide another layout before deleting the layouts.'
            : `These layouts are used by ${count} slides. Give those slides another layout before deleting the layouts.`,
        selectedGone: 'VelMora can’t find the theme you chose. Choose another theme.',
        workspaceChanged: 'The theme changed while you were choosing it. Try again.',
        // The noun and the closing pronoun change together with the number of names: “the layout …
        // it” for one, “the layouts … them” otherwise. An empty list would take the plural form,
        // so callers need at least one name.
        missingLayouts: (theme: string, layouts: readonly string[]) =>
          layouts.length === 1
            ? `The slides use the layout ${quotedList(layouts)}. The theme “${theme}” doesn’t have it.`
            : `The slides use the layouts ${quotedList(layouts)}. The theme “${theme}” doesn’t have them.`,
        unresolved: 'The theme can’t be drawn.',
      },
      history: {
        restoreVersion: 'Restore Version',
        othersAdded: 'This step can no longer be undone because someone has added to what you made.',
      },
    },
  };
}
