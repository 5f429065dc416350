/** Publishing, exports, presentation settings, and the dialogs for 3D models, versions and media. */
import { englishNumber } from '../../../messages/english/words.ts';
import { inputRow } from '../entry-shapes.ts';
import { valueInSentence } from '../phrases.ts';
import type { PlatformWords } from '../platform-words.ts';
import { MOVIE_MAX_LONG_SIDE } from '../shown-limits.ts';
import { englishCasing } from './casing.ts';
import { quote, quotedList, counted } from './phrases.ts';

/**
 * Builds the text for one set of platform words. Only two of those words matter here: the Mac
 * flag, which sets the menu casing, and the name of the trash in the clean-up hints. Labels passed
 * through menuCase are written in title case in the source, while button labels such as “Copy
 * link” are used as written.
 */
export function publishingText(words: PlatformWords) {
  const { menuCase } = englishCasing(words.mac);
  // Shared by the first and last slide fields, so both give the same advice. Since skipped slides
  // have numbers too, the count given to rangeError has to include them for the two texts to
  // agree.
  const slideNumberInfo = 'Type the number next to the slide. Skipped slides have numbers too.';

  return {
    share: {
      title: 'Publish view link',
      // The lifetime comes from the caller, so this sentence follows a changed limit without an
      // edit. The days run from the latest publishing, not the first: with 30, publishing again on
      // day 20 keeps the link working until day 50.
      description: (days: number) =>
        `Viewers need only the link. “Publish update” makes later edits public. The link stops working ${counted(days, 'day')} after you last publish it.`,
      checking: 'Checking view link…',
      link: { label: 'View link', info: 'The link to send to viewers.' },
      copyLink: { label: 'Copy link', copied: 'Copied', title: 'Copy link', info: 'Copy the link to the clipboard.' },
      options: { label: 'View link options', info: 'Delete the link for good.' },
      deleteLink: menuCase('Delete Link…'),
      branding: {
        label: 'Show VelMora branding',
        title: 'VelMora branding',
        // The brand arrives as a value and is quoted, so the reader sees the exact words that will
        // stand below the slides.
        info: (brand: string) => `Show ${quote(brand)} below the slides.`,
      },
      ends: {
        // One of three forms for the end of a link; the caller has to work out whether the end
        // falls today, tomorrow or later. The time is text that is already formatted, and nothing
        // here converts time zones.
        today: (time: string) => `The link stops working today at ${time}.`,
        tomorrow: (time: string) => `The link stops working tomorrow at ${time}.`,
        // The date is the first argument but comes last in the sentence: “Friday” and “14:00” give
        // “The link stops working at 14:00 on Friday.” Both are strings, so a swap wouldn’t be
        // caught by the compiler.
        on: (date: string, time: string) => `The link stops working at ${time} on ${date}.`,
      },
      notPublished: 'Presenter notes and the editable source aren’t published. Viewers can download the media files.',
      publishingAs: 'Publishing as',
      account: { label: 'VelMora account', info: 'Manage view links or sign out.' },
      manageLinks: menuCase('Manage View Links…'),
      signOut: menuCase('Sign Out of VelMora'),
      // Takes the limit as a number so that counted can fit the noun to it: a limit of 1 needs
      // “presentation”, a limit of 5 “presentations”.
      atLimit: (limit: number) =>
        `This account can publish at most ${counted(limit, 'presentation')}. Delete a view link to publish another.`,
      signInPrompt: 'Sign in to VelMora to publish. We’ll email you a code.',
      noAccounts: 'Publishing needs a VelMora account, but no account service is set up.',
      // The address is a value from outside the text and stands directly before the full stop, so
      // it goes through valueInSentence instead of straight into the template.
      codeSent: (address: string) => `Enter the code sent to ${valueInSentence(address)}.`,
      email: { label: 'Email address', info: 'Your VelMora email. Signing in with a new address creates an account.' },
      code: { label: 'Sign-in code', info: 'The six-digit code.' },
      sendNewCode: { label: 'Send a new code', info: 'Email another code to the same address.' },
      changeEmail: { label: 'Change email', info: 'Go back and enter another email address.' },
      progress: {
        label: 'Publication progress',
        canceling: 'Canceling…',
        preparing: 'Preparing presentation…',
        rendering: 'Rendering 3D objects…',
        uploading: 'Uploading presentation…',
        publishing: 'Publishing presentation…',
      },
      refresh: { label: 'Refresh', title: 'Refresh view link', info: 'Check the link again.' },
      // True means the link was updated and false means it was deleted. The text reports just that
      // outcome and doesn’t mention the pending clean-up.
      cleanupPending: (updated: boolean) => (updated ? 'Link updated.' : 'Link deleted.'),
      cancel: { info: 'Stop publishing.' },
      done: { info: 'Close.' },
      publish: {
        create: { label: 'Publish', title: 'Publish view link' },
        update: { label: 'Publish update', title: 'Publish update' },
        info: 'Publish the presentation as it is now.',
      },
      stopSignIn: { info: 'Stop signing in.' },
      agree: {
        label: 'By continuing, you agree to the {license} and confirm you have read the {privacy} page.',
        license: 'License',
        privacy: 'Privacy',
        title: 'License and Privacy',
        info: 'Open the License or Privacy page in your browser.',
      },
      continueWithEmail: { label: 'Continue with email', info: 'Get a sign-in code.' },
      signIn: { label: 'Sign in', info: 'Sign in with the code.' },
    },
    presentationSettings: {
      noPresentation: 'Open a presentation to edit its settings.',
      fields: {
        title: 'Fields',
        footer: { label: 'Footer', info: 'The text in Footer fields.' },
        date: { label: 'Date', info: 'The date in Date fields.', resetInfo: 'Clear the date.' },
        language: {
          label: 'Language',
          info: 'This presentation’s language sets date formats, how charts show numbers, where words break, and how East Asian characters look.',
          names: { 'nb-NO': 'Norwegian (Norway)' },
        },
      },
      transitions: {
        title: 'Slide transitions',
        effect: { label: 'Effect', info: 'Default transition.' },
        duration: { label: 'Duration', ariaLabel: 'Transition duration (s)', info: 'Default transition length.' },
      },
      playback: {
        title: 'Playback',
        presentationType: {
          label: 'Presentation type',
          normal: 'Normal',
          selfPlaying: 'Self-playing',
          info: 'How the presentation moves through its slides and steps.',
          rows: [
            inputRow('Normal', 'Waits for a click unless a step or transition starts by itself'),
            inputRow('Self-playing', 'Moves on without waiting for a click'),
          ],
        },
        timer: {
          label: 'Presenter timer',
          elapsed: 'Time elapsed',
          remaining: 'Time remaining',
          info: 'What the timer shows.',
        },
        talkLength: { label: 'Count down from', ariaLabel: 'Count down from (min)', info: 'Minutes to count down.' },
        slideDelay: { label: 'Slide delay', ariaLabel: 'Slide delay (s)', info: 'Seconds before the next slide.' },
        clickDelay: { label: 'Click delay', ariaLabel: 'Click delay (s)', info: 'Seconds before each click.' },
        loop: { label: 'Loop', info: 'Start over after the last slide.' },
      },
      theme: {
        title: 'Theme',
        change: { title: 'Change theme', info: 'Use another theme for this presentation.' },
        edit: { title: 'Edit theme', info: 'Edit the master and layouts.' },
      },
      slideSize: {
        title: 'Slide size',
        size: { label: 'Size', info: 'The size of every slide.' },
        presets: { widescreen: 'Widescreen (16:9)', standard: 'Standard (4:3)', portrait: 'Portrait (9:16)' },
        // Both numbers go in as they are, with no rounding, grouping or unit, so the caller passes
        // values fit to show: 1920 and 1080 give “Custom (1920 × 1080)”.
        current: (width: number, height: number) => `Custom (${width} × ${height})`,
        custom: 'Custom size…',
      },
      images: {
        title: 'Images',
        backgroundStyle: { label: 'Background style', info: 'Style for newly generated backgrounds.' },
        imageStyle: { label: 'Image style', info: 'Style for newly generated images.' },
      },
    },
    showRendering: {
      title: 'Preparing presentation…',
      failed: 'Can’t present',
      progress: 'Preparation progress',
      cancel: { info: 'Close without presenting.' },
      preview: { title: 'Preparing preview…', failed: 'Can’t preview', cancel: { info: 'Close without previewing.' } },
    },
    movieExport: {
      title: 'Export movie',
      canceling: 'Canceling export…',
      cancelingReason: 'VelMora is canceling the export.',
      preparing: 'Preparing movie…',
      creating: 'Creating movie…',
      finishing: 'Finishing movie…',
      description: 'The movie plays by itself.',
      working: 'VelMora is exporting the presentation as a movie.',
      progress: 'Movie export progress',
      slides: {
        label: 'Slides',
        all: { label: 'All', title: 'All slides', info: 'Every slide except skipped ones.' },
        from: { label: 'From', title: 'Slide range', info: 'Every slide in the range except skipped ones.' },
        first: { label: 'First slide', info: slideNumberInfo },
        to: 'to',
        last: { label: 'Last slide', info: slideNumberInfo },
        // One message covers each way a range can be wrong. With 12 slides, it fits 0 to 5 (starts
        // too low), 3 to 13 (ends too high) and 8 to 4 (first after last). A range of one slide,
        // such as 5 to 5, breaks none of the rules it states.
        rangeError: (count: number) => `Enter slide numbers from 1 to ${count}. The first can’t come after the last.`,
      },
      resolution: {
        label: 'Resolution',
        title: 'Movie resolution',
        info: `How much detail the movie has. Its long side is at most ${MOVIE_MAX_LONG_SIDE} pixels.`,
        rows: [inputRow('4K', 'The most detail'), inputRow('720p', 'The smallest movie')],
        uhd: '4K',
        fullHd: '1080p',
        hd: '720p',
      },
      slideDelay: { label: 'Slide delay', info: 'Seconds before the next slide.' },
      clickDelay: { label: 'Click delay', info: 'Seconds before each click.' },
      delayError: 'Enter a number of seconds.',
      timingHelp:
        'The slide delay begins after a slide’s steps, videos, and audio finish. The click delay begins after the previous transition or click finishes.',
      webVideos:
        'Web videos won’t play in the movie. Each web video will show its preview image, or a play icon if it has none.',
      advanced: { label: 'Advanced options', info: 'Format and transparent backgrounds.' },
      format: {
        label: 'Format',
        title: 'Movie format',
        info: 'The kind of movie file.',
        rows: [
          inputRow('H.264', 'Small MP4 for sharing'),
          inputRow('ProRes 4444', 'Large QuickTime for video editing'),
        ],
        h264: 'H.264',
        prores4444: 'ProRes 4444',
      },
      transparent: {
        label: 'Transparent backgrounds',
        info: 'Leave out the backgrounds to lay the slides over other video.',
        reason: 'A transparent movie needs ProRes 4444. Choose it under Format.',
      },
      // The duration is finished text, so its units and separators are the caller’s choice.
      length: (duration: string) => `Duration ${duration}`,
      cancel: { info: 'Close without saving a movie.' },
      export: {
        label: 'Export…',
        title: 'Export movie',
        // The file kind follows from the format: “prores4444” is saved as QuickTime, and any other
        // string is described as MP4. The parameter is a plain string, so a new format that isn’t
        // MP4 needs a case here, and the compiler won’t point it out.
        info: (format: string) => `Save the ${format === 'prores4444' ? 'QuickTime' : 'MP4'} movie.`,
      },
    },
    powerPointExport: {
      title: 'PowerPoint exported',
      slides: (count: number) => counted(count, 'slide'),
      fonts: 'Fonts',
      fontsNote: 'The file includes these fonts. PowerPoint shows them even on computers that don’t have them.',
      fontsUsed: 'Fonts used',
      // The verb and the pronoun have to change together: one font “isn’t in the file” and “its
      // text” is affected, while several “aren’t” and it is “their text”. An empty list would take
      // the plural form, so this is meant for at least one missing font.
      fontsMissing: (fonts: readonly string[]) =>
        fonts.length === 1
          ? `${quotedList(fonts)} isn’t in the file. Its text uses the fonts VelMora includes.`
          : `${quotedList(fonts)} aren’t in the file. Their text uses the fonts VelMora includes.`,
      conversion: 'Conversion',
      conversionNote:
        'Text stays editable. Text in a font embedded in the theme shows as regular or bold. In PowerPoint, a line can wrap at a different word. Skipped slides become hidden slides.',
      conversionChanges: 'Conversion changes',
      // Both parts are finished phrases: “Shadow removed” and “Slide 3” give “Shadow removed
      // (Slide 3)”. The brackets are added here, so the place must come without its own.
      changeAt: (what: string, where: string) => `${what} (${where})`,
      goToObject: 'Select this object on its slide.',
      goToSlide: 'Show this slide.',
      close: { label: 'Close export report', info: 'Show the inspector, or “Accessibility” if it was open.' },
    },
    modelSheet: {
      title: 'Generate 3D model',
      describe: {
        label: 'Description',
        placeholder: 'A red toy rocket',
        characterPlaceholder: 'A young pilot in an orange flight suit',
        info: 'What the model is and how it looks.',
        nextInfo: 'What the next preview shows.',
      },
      kind: {
        label: 'Kind',
        character: 'Character',
        object: 'Object',
        objectInfo: 'Make a model that keeps its shape.',
        characterInfo:
          'Make a model that can get a rig. A rigged character can walk, run, and use Actions from Meshy’s library.',
        info: 'Only a character can get a rig and Actions.',
      },
      picture: { label: 'Generate preview', info: 'See the model’s front before you build it.' },
      anotherPicture: {
        label: 'Try another preview',
        info: 'Generate a new preview from the description. A model already built stays in the presentation’s media folder.',
      },
      model: { label: 'Build this model', info: 'Build the 3D model from this image.' },
      rig: {
        label: 'Rig character',
        info: 'Give the character a rig. It comes with the Actions “Walk” and “Run”.',
        theme: 'A character on a layout or the master can’t play Actions because only slides have animation.',
      },
      actions: { label: 'Actions', search: 'Search Actions', info: 'Check the Actions to add to the character.' },
      addActions: {
        // A single Action is named without its number. Other counts show it, including zero, so
        // the button still has a sensible label, “Add 0 Actions”, while nothing is checked.
        label: (count: number) => (count === 1 ? 'Add Action' : `Add ${count} Actions`),
        info: 'Add the checked Actions to the character.',
      },
      cost: creditCount,
      loadActions: {
        label: 'Load Actions',
        info: 'Load Meshy’s Action library again. Loading the library costs no credits.',
      },
      insert: { label: 'Insert', info: 'Place the model on the canvas.' },
      cancel: {
        label: 'Cancel',
        info: 'Close without placing a model. Models already saved stay in the presentation’s media folder.',
      },
      stop: {
        info: 'Stop waiting for Meshy. Meshy refunds the credits if it hasn’t started yet.',
        question: {
          message: 'Meshy has already started.',
          // Asked once the work has started, when stopping no longer brings the credits back, so
          // the amount named is what the user loses. It uses the same wording as the cost: 20
          // gives “the 20 credits”, and 1 gives “the 1 credit”.
          detail: (credits: number) => `If you stop, Meshy doesn’t refund the ${creditCount(credits)}.`,
          stopAnyway: 'Stop anyway',
          continue: 'Don’t stop',
        },
      },
      working: {
        picture: 'Generating the preview…',
        model: 'Building the model…',
        rig: 'Rigging…',
        actions: 'Loading Actions…',
        animate: 'Adding Actions…',
      },
      progress: 'Meshy’s progress',
      ready: 'The model is saved in the presentation’s media folder.',
      slideGone: 'The slide is no longer in the presentation. The model is saved in the presentation’s media folder.',
      // For the case where the model exists but couldn’t be stored with the presentation. The file
      // name is part of the message because the user has to find the file among their documents.
      kept: (file: string) =>
        `VelMora saved the new model as “${file}” in your documents because it couldn’t save it with the presentation.`,
      // An empty balance needs no case of its own, because creditCount uses the plural for zero:
      // “0 credits left”.
      balance: (credits: number) => `${creditCount(credits)} left`,
      fileFilter: '3D models',
      preview: '3D model',
      picturePreview: 'Image the model is built from',
    },
    saveVersion: {
      // The number is the one the new version will get, so it has to be known before the user
      // confirms. It isn’t grouped, which matches how the other texts write version numbers.
      title: (number: number) => `Save version ${number}`,
      name: { label: 'Name', info: 'An optional name for the version.' },
      cancel: { info: 'Close without saving a version.' },
      confirm: { label: 'Save', info: 'Save a numbered version of the presentation as it is now.' },
    },
    cleanUp: {
      title: 'Clean up',
      description: 'The presentation and its saved versions don’t use these files.',
      file: { info: 'Delete this file when you click “Delete”.' },
      // The size is formatted by the caller and should be the total of the checked files. One file
      // and “2 MB” give “1 checked file, 2 MB”; larger counts go through englishNumber. Zero would
      // read “0 checked files”, which is why noneChecked exists beside it.
      checked: (count: number, size: string) =>
        `${count === 1 ? '1 checked file' : `${englishNumber(count)} checked files`}, ${size}`,
      noneChecked: 'No files checked',
      // The name of the trash already includes its article, “the Trash” or “the Recycle Bin”, so
      // the template must not add another. Both sentences change with the count, since “it” and
      // “them” point back to the files. The text promises that files stay within reach of Undo
      // until the presentation closes, so moving them earlier would make it false.
      hint: (count: number) =>
        count === 1
          ? `A deleted file goes to ${words.trash} when the presentation closes. Until then, Undo brings it back.`
          : `Deleted files go to ${words.trash} when the presentation closes. Until then, Undo brings them back.`,
      cancel: { info: 'Close without deleting files.' },
      confirm: { label: 'Delete', info: 'Delete the checked files.' },
    },
  };
}

/**
 * Shared by the cost, the balance and the question about stopping, so an amount reads the same in
 * all three. Only exactly 1 is singular; 0 gives “0 credits”. As a function declaration it is
 * hoisted, which lets the text above hand it out directly as the cost entry.
 */
function creditCount(credits: number): string {
  return credits === 1 ? '1 credit' : `${englishNumber(credits)} credits`;
}
