/** The presentation’s folder and the people who edit it together; accounts, cloud drives and publishing. */
import { englishNumber } from '../../../messages/english/words.ts';
import { valueInSentence } from '../phrases.ts';
import type { PlatformWords } from '../platform-words.ts';
import { englishCasing } from './casing.ts';
import { quotedList } from './phrases.ts';

/**
 * Builds the English texts for editing a presentation together, from the state of its folder to
 * accounts, cloud drives and publishing. Like the settings texts, it mixes fixed strings with
 * functions that place names, paths and numbers, and takes platform wording from words. Many
 * messages pair what happened with what to do next, so a changed behavior can make the second half
 * wrong while the first still holds. The inferred type of the returned literal is what callers
 * compile against.
 */
export function sharingText(words: PlatformWords) {
  // Needed for the menu command quoted in deleteStale. The command has to be cased as the menu
  // shows it on this platform, or the user is sent to look for a differently written item.
  const { menuCase } = englishCasing(words.mac);

  // Sentences that contain words.thisComputer or words.trash are fixed when this object is built;
  // the nested functions read words when they are called.
  return {
    folderEditing: {
      viewingTitle: 'Viewing',
      // The drive comes before “drives”, so pass a bare kind or format: “network” gives “on
      // network drives”. The word “drives” must not be part of the value.
      unsupportedVolume: (drive: string) =>
        `VelMora can’t edit presentations on ${drive} drives. Save a copy on ${words.thisComputer} to edit this one.`,
      // The short form for the same drives, without the advice to save a copy. Show it where
      // saveCopy is offered nearby or the longer text has already been given.
      unsupportedVolumeInfo: (drive: string) => `Presentations on ${drive} drives are read-only here.`,
      saveCopy: { label: 'Save a copy…', title: 'Save a copy', info: 'Save a copy you can edit.' },
      themeHeld: 'VelMora can’t change the theme or the slide size while others have this presentation open with you.',
      closeWaits: 'VelMora is waiting for a collaborator’s save before it closes this window.',
      // Describes a pause that lasts only while the person joins, so it has to be taken away once
      // editing resumes.
      joining: (person: string) => `VelMora has paused editing while ${person} joins.`,
      // Labels a version rather than reporting an event, which is why it has no full stop.
      awayVersion: (person: string) => `Saved by ${person} while disconnected`,
      waitingToMatch: `VelMora is getting the presentation on ${words.thisComputer} ready to edit with others.`,
      // The remedy depends on someone else: that person has to sync, and every computer needs the
      // same version. writerSilent below starts with the same sentence but asks only for a
      // minute's wait, so the two causes must be kept apart.
      behind: (person: string) =>
        `VelMora couldn’t get the presentation on ${words.thisComputer} ready to edit with others. Reopen the presentation once ${person} has synced and every computer has the same version of VelMora.`,
      otherVersion:
        'The others editing this presentation use a different version of VelMora. Update VelMora on every computer to edit together.',
      writerSilent: `VelMora couldn’t get the presentation on ${words.thisComputer} ready to edit with others. Reopen the presentation in a minute to try again.`,
      // Here the limit lies in the rights of the cloud account, so the advice is to ask the owner;
      // saving again or reopening would not help.
      accountViews: (service: string) =>
        `Your ${service} account can only view this presentation. Ask the shared folder’s owner to let you edit it.`,
    },
    roomPeople: {
      title: 'Collaborators',
      // Only 1 takes the singular, with “has” in place of “have”: 1 gives “1 collaborator has …”
      // and 3 gives “3 collaborators have …”. Since info speaks of who else is there, count must
      // leave out the user.
      label: (count: number) =>
        count === 1
          ? '1 collaborator has this presentation open'
          : `${count} collaborators have this presentation open`,
      info: 'See who else has this presentation open and which slide each person is on.',
      goInfo: 'Go to the slide they’re on.',
    },
    presentationFolder: {
      paused: words.mac
        ? 'VelMora can’t start anything new because it’s quitting.'
        : 'VelMora can’t start anything new because it’s exiting.',
      changedTryAgain: 'The presentation changed. Try again.',
      keepsChanging: 'The presentation keeps changing on disk. VelMora saves it once the changes stop.',
      // The order matters: first the id now found in the file, then the id of the open
      // presentation. Both are strings, so swapping them compiles but tells the user the opposite.
      // With “budget” and “plan”, the file now says “budget” and this presentation is “plan”.
      anotherPresentation: (written: string, own: string) =>
        `The "id" in the .velc file is now ${valueInSentence(written)}. This presentation’s "id" is ${valueInSentence(own)}. To go on saving, put this presentation’s own files back.`,
      // The problems are added after a full stop, so they have to be complete sentences, such as
      // those built under problem.
      invalidFiles: (problems: string) => `Waiting for valid presentation files. ${problems}`,
      // The reason follows as its own sentence and needs its own capital and full stop.
      cantOpen: (presentation: string, reason: string) => `“${presentation}” can’t be opened. ${reason}`,
      problem: {
        located: (place: string, problem: string) => `${place}: ${problem}`,
        line: (file: string, line: number, column?: number) =>
          `${valueInSentence(file)}, line ${line}${column === undefined ? '' : `, column ${column}`}`,
        // Gives a place by ids where a line number would say less. The object is left out only
        // when undefined; an empty id would still be printed, as object "".
        slide: (file: string, slide: string, object?: string) =>
          `${valueInSentence(file)}, slide "${slide}"${object === undefined ? '' : `, object "${object}"`}`,
        notMarker: (marker: string) => `"${marker}" isn’t a marker VelMora reads.`,
        // Spells out the whole rule, so it has to agree with the check that rejects an id. By this
        // wording “intro-2” is an id, while “2-intro” starts with a digit, “a--b” has a double
        // hyphen, and “intro-” ends with one.
        notId: (text: string) =>
          `"${text}" isn’t an id. An id has only lowercase a to z, 0 to 9, and single hyphens. It starts with a letter and ends with a letter or a digit.`,
        markerLineBreak: 'This marker needs a line break after it.',
        strayWords: 'These words aren’t in a text or notes block.',
        mergeConflict:
          'A merge conflict starts here. Keep the lines you want and delete the <<<<<<<, =======, and >>>>>>> lines.',
        markerBeforeSlide: 'This marker isn’t under a slide marker.',
        sectionTwice: (section: string) => `Section "${section}" appears twice.`,
        slideTwice: (slide: string) => `Slide "${slide}" appears twice.`,
        textTwice: (block: string) => `This slide has two text markers for "${block}".`,
        notesTwice: 'This slide has two notes markers.',
        // This and the next text are the two directions of one mismatch: a marker without an entry
        // in the .velc file, and an entry without a marker in the .md file. Choosing the wrong one
        // sends the user to the wrong file.
        slideNotInJson: (slide: string) => `Slide "${slide}" isn’t in the .velc file.`,
        slideNotInMarkdown: (slide: string) => `Slide "${slide}" in the .velc file has no marker in the .md file.`,
        // The entry comes last with no full stop after it, because punctuation there would be
        // copied into the JSON along with it. The marker text below ends the same way for the same
        // reason.
        slideNeedsEntry: (slide: string, entry: string) =>
          `To show slide "${slide}", add this to "slides" in the .velc file: ${entry}`,
        slideNeedsMarker: (slide: string, marker: string) =>
          `To show slide "${slide}", add this marker to the .md file: ${marker}`,
        // Applies once the file has at least one section, since it speaks of a slide that comes
        // before the first.
        slideOutsideSection: (slide: string) =>
          `Slide "${slide}" comes before the first section. Move it into a section.`,
        sectionName: 'Write this section’s name on one line under its marker, as # Name.',
        idsDiffer: 'This "id" value differs from the one in the .velc file.',
        frontMatterMissing: 'The file must start with frontmatter between two --- lines.',
        frontMatterOpen: 'The frontmatter has no closing --- line.',
        // Uses the key twice, once in quotes as a name and once in the line to write: for “title”,
        // the user is shown title: value.
        frontMatterKey: (key: string) => `Write "${key}" once, on one line, as ${valueInSentence(key)}: value.`,
        notJson: 'This isn’t valid JSON.',
        keyTwice: (key: string) => `Key "${key}" appears twice.`,
        // States the limit, not the depth that was found, so pass the same constant that the check
        // uses.
        tooDeep: (levels: number) => `Some values are nested more than ${englishNumber(levels)} levels deep.`,
        notTable: 'This block isn’t one Markdown table.',
        newerFormat: 'A newer version of VelMora wrote this file. Update VelMora to read it.',
        fileMissing: (file: string) => `${valueInSentence(file)} is missing.`,
        fileEmpty: (file: string) => `${valueInSentence(file)} is empty.`,
        fileNotText: (file: string) => `${valueInSentence(file)} isn’t UTF-8 text. Save it as UTF-8.`,
        otherFiles: 'VelMora can’t read the presentation’s files.',
      },
      stalled: 'The presentation can’t be saved.',
      driveFull: 'The presentation can’t be saved because the drive is full. Free up some space.',
      folderMissing: (folder: string) => `The folder “${folder}” can’t be found.`,
      // Nothing stands between “in” and words.trash, so that value has to bring its own article,
      // as in “the Trash”.
      folderInTrash: (folder: string) => `The folder “${folder}” is in ${words.trash}.`,
      // Promises that saving goes on by itself once the other app lets go of the file, so it
      // belongs only to failures that are tried again.
      fileInUse: (file: string) =>
        `${valueInSentence(file)} is open in another app. VelMora saves the presentation once that app closes the file.`,
      rename: {
        // Concerns a name already present on disk, while openElsewhere below concerns a
        // presentation open in another window. The advice is the same, but the cause shown to the
        // user is not.
        taken: (name: string) => `A file or folder named “${name}” already exists. Choose a different name.`,
        openElsewhere: (name: string) =>
          `A presentation named “${name}” is open in another window. Choose a different name.`,
        characters: words.mac
          ? 'A name can’t contain a colon (:).'
          : 'A name can’t contain these characters:\n\\ / : * ? " < > |',
        unusable: 'This name can’t be used. Choose a different name.',
        // Windows keeps some names for devices, such as CON and NUL, and a folder can't simply
        // take one. The system is named outright instead of through words, so the sentence stays
        // true wherever it is shown.
        reserved: (name: string) => `Windows reserves the name “${name}”. Choose a different name.`,
        tooLong: 'The name is too long. Choose a shorter one.',
        permission: 'You don’t have permission to rename the folder.',
        inUse: 'The folder or a file in it is open in another app. Close it there, then try again.',
        failed: 'VelMora couldn’t rename the folder.',
      },
    },
    collaboration: {
      saveCopy: {
        sourceUnavailable:
          'VelMora couldn’t save the copy because the presentation’s folder is no longer where it was. If the folder was moved or renamed, try again.',
        // Takes the full target, because the advice covers both the name and the folder.
        exists: (target: string) =>
          `VelMora can’t replace ${valueInSentence(target)}. Choose a different name or folder.`,
        versionUnreadable: (version: number) => `VelMora couldn’t save the copy. Version ${version} can’t be read.`,
        notDownloaded: (file: string) =>
          `VelMora couldn’t save the copy because ${valueInSentence(file)} isn’t downloaded. Try again once it is.`,
      },
      // Also about saving a copy, although it stands beside saveCopy and not inside it. The
      // folderMissing under presentationFolder is a different text, about the presentation's own
      // folder, so the two can't replace each other.
      folderMissing: (folder: string) =>
        `VelMora couldn’t save the copy because the folder ${valueInSentence(folder)} doesn’t exist. Choose a different folder.`,
    },
    credentials: {
      newerReadOnly:
        'A newer version of VelMora saved your API keys and sign-in. Update VelMora to use and change them.',
      secureStorageUnavailable: words.mac
        ? 'Secure storage is unavailable. Unlock your Mac before signing in.'
        : 'Secure storage is unavailable. Sign out of Windows and back in, then sign in here again.',
      keyringUnavailable: 'Secure storage is unavailable. Unlock your keyring, then try again.',
    },
    accounts: {
      serviceUnavailable: 'The account service is unavailable. Try again.',
      waitAMinute: 'Wait a minute, then try again.',
      invalidEmail: 'Enter a valid email address.',
      enterCode: 'Enter the six-digit code.',
      codeExpired: 'This code has expired. Send a new code to continue.',
      tooManyAttempts: 'Too many attempts. Send a new code to continue.',
      codeIncorrect: 'That code is wrong or has expired. Check it, or send a new code.',
      termsRequired: 'Agree to the License to continue.',
      signInUnavailable: 'Sign-in is unavailable. Try again in a minute.',
      signInFailed: 'VelMora couldn’t sign you in. Try again.',
      signInReplaced: 'Another window started signing in.',
      accountChanged: 'The VelMora account changed. Sign in again.',
      signInCanceled: 'Sign-in canceled.',
      connection: {
        unreadable: 'VelMora lost the connection while signing you in. Try again.',
        timedOut: 'VelMora didn’t get an answer while signing you in. Try again.',
        failed: 'VelMora couldn’t connect to sign you in. Try again.',
      },
    },
    dropbox: {
      canceled: 'Connection canceled.',
      failed: 'Couldn’t connect your Dropbox account. Try again.',
      turnedOff: `Your organization turned off Dropbox accounts in VelMora on ${words.thisComputer}.`,
      page: {
        connected: 'Your Dropbox account is connected to VelMora.',
        notConnected: 'Your Dropbox account isn’t connected. Try again in VelMora.',
      },
    },
    oneDrive: {
      canceled: 'Connection canceled.',
      failed: 'Couldn’t connect your OneDrive account. Try again.',
      turnedOff: `Your organization turned off OneDrive accounts in VelMora on ${words.thisComputer}.`,
      adminApproval: 'Your organization hasn’t approved VelMora yet. Ask your admin to approve it, then connect again.',
      page: {
        connected: 'Your OneDrive account is connected to VelMora.',
        notConnected: 'Your OneDrive account isn’t connected. Try again in VelMora.',
      },
    },
    viewLink: {
      signInAgain: 'Sign in to VelMora again to publish.',
      accountChanged: 'The VelMora account changed. Choose “Publish view link…” again, then publish.',
      serviceUnavailable: 'The publishing service is unavailable. Try again.',
      preparedChanged: 'VelMora couldn’t publish the presentation. Publish again.',
      uploadFailed: 'The presentation couldn’t finish uploading. Publish again.',
      notAccepted: 'This version of VelMora can’t publish this presentation. Update VelMora, then publish again.',
      alreadyRunning: 'VelMora is still working on the view link. Try again when it finishes.',
      checkStale: 'VelMora couldn’t check the view link because the presentation changed.',
      publishStale: 'VelMora couldn’t publish because the presentation changed.',
      deleteStale: `VelMora couldn’t delete the link because the presentation changed. Choose “${menuCase('Manage View Links…')}” to delete it.`,
      connection: {
        unreadable: 'Couldn’t read the publishing service’s answer. Try again.',
        timedOut: 'The publishing service didn’t answer in time. Try again.',
        failed: 'Couldn’t connect to the publishing service. Try again.',
      },
      replaceDialog: {
        // Names the presentation now on the link, the one that would be replaced; the detail below
        // then says when it was published.
        message: (presentation: string) => `Replace “${presentation}” on this view link?`,
        detail: {
          today: (name: string) => `“${name}” was published today.`,
          yesterday: (name: string) => `“${name}” was published yesterday.`,
          // Adds “on” before the date, unlike the list of view links in the settings texts, so the
          // date must come without it: “May 3” gives “was published on May 3.”
          on: (name: string, date: string) => `“${name}” was published on ${date}.`,
        },
        replace: 'Replace',
        newLink: 'Publish as new link',
        // Puts a reason after one of the detail sentences above. Each of those ends with a full
        // stop, so a single space is enough, and the reason has to be a complete sentence too.
        withReason: (detail: string, reason: string) => `${detail} ${reason}`,
      },
      deleteDialog: {
        message: 'Delete this view link?',
        detail:
          'The link stops working for everyone who has it. Publishing again creates a new link. Viewers keep any files they downloaded.',
        delete: 'Delete link',
      },
    },
    webPublication: {
      turnedOff: `Your organization turned off publishing on ${words.thisComputer}.`,
      noVisibleSlides: 'There’s no slide to publish. Add a slide, or unskip one.',
      tooLarge: 'This presentation is too large to publish. Skip slides or remove animated 3D models, then publish.',
      probeMissing:
        'VelMora can’t read the length of this presentation’s video and audio. Reinstall VelMora, then publish.',
      // The number of fonts changes more than the verb: one font gives “is embedded” and “a copy
      // of the font”, two give “are embedded” and “copies of these fonts”. An empty list would
      // fall into the plural branch with no names to show, so call this only when at least one
      // embedded font was found.
      embeddedFonts: (fonts: readonly string[]) =>
        fonts.length === 1
          ? `${quotedList(fonts)} is embedded in this presentation’s theme. Everyone who opens the view link would get a copy of the font. In the master, choose a font VelMora includes, then publish.`
          : `${quotedList(fonts)} are embedded in this presentation’s theme. Everyone who opens the view link would get copies of these fonts. In the master, choose fonts VelMora includes, then publish.`,
    },
  };
}
