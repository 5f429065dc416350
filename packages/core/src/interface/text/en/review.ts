/** Version history, comments, notes, the command palette, the list of shortcuts and the info view. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { inputRow } from '../entry-shapes.ts';
import { objectNameList, ownSentence } from '../phrases.ts';
import type { PlatformWords } from '../platform-words.ts';
import { englishCasing } from './casing.ts';
import { listingWords, counted } from './phrases.ts';
import { englishKeyCaps } from './platform-words.ts';

/**
 * Used in both nudge rows for macOS; the rows for other platforms spell out “Arrow keys” instead.
 */
const MAC_ARROWS = '↑↓←→';

/**
 * Most texts here fit the one platform described by the words passed in. The canvas shortcuts are
 * different: each carries a macOS and an other form, taken from the key cap table, and whoever
 * shows the list picks one.
 */
export function reviewText(words: PlatformWords) {
  const { menuCase } = englishCasing(words.mac);
  // Cased once and used twice, as the menu item and quoted in the help for resolving a thread. The
  // help therefore names the item exactly as the menu shows it.
  const showResolved = menuCase('Show Resolved Comments');
  // Both cap sets are read, whatever the current platform, because the canvas shortcuts need the
  // two forms side by side.
  const { macos, other } = englishKeyCaps;

  return {
    versionHistory: {
      title: 'Version history',
      doneInfo: 'Go back to the presentation as it is now.',
      restore: {
        label: 'Restore',
        info: 'Replace the presentation with the version shown. The current one is saved as a version first.',
        choose: 'Show the version you want to restore.',
      },
      number: (version: number) => `v${version}`,
      unreadable: 'Can’t be read',
      empty: 'No saved versions. Choose “Save version…” to save one.',
      row: { info: 'Show this version read-only.', rows: [inputRow(words.secondaryClickStart, 'Delete')] },
      // The plural form uses menuCase as a template tag, so it gets the fixed words and the count
      // as separate arguments. The singular is a plain call, as it has no value to fill in.
      deleteMenu: (count: number) => (count === 1 ? menuCase('Delete Version…') : menuCase`Delete ${count} Versions…`),
      // A number stands for a numbered version and a string for the time a version was saved. So
      // [7] gives “Delete version 7?”, [“yesterday at 14:00”] gives “Delete the version saved
      // yesterday at 14:00?”, and [7, 8] gives “Delete 2 versions?”.
      deleteQuestion: (versions: readonly (number | string)[]) => {
        const [version] = versions;
        // Has to come before the first entry is used. An empty list leaves that entry undefined,
        // and without this check the question would read “saved undefined”; with it, the text is
        // “Delete 0 versions?”.
        if (versions.length !== 1) return `Delete ${versions.length} versions?`;
        return typeof version === 'number' ? `Delete version ${version}?` : `Delete the version saved ${version}?`;
      },
      // “It” and “They” refer back to the question above, so both need the same count. The trash
      // name brings its own article.
      deleteDetail: (count: number) => (count === 1 ? `It goes to ${words.trash}.` : `They go to ${words.trash}.`),
      delete: 'Delete',
    },
    comments: {
      title: 'Comments',
      notEditable: (isReply: boolean) =>
        isReply ? 'You can no longer change this reply.' : 'You can no longer change this comment.',
      authorUnreadable: 'Couldn’t read your name for comments',
      presentationChanged: 'The presentation changed. Try again.',
      showResolved,
      writtenInfo: 'When it was written.',
      editComment: 'Edit comment',
      editReply: 'Edit reply',
      editMessage: (isReply: boolean) => menuCase(isReply ? 'Edit Reply' : 'Edit Comment'),
      // Deleting a first comment takes its replies along, so this says “Thread” where the edit
      // entry above says “Comment”.
      deleteMessage: (isReply: boolean) => menuCase(isReply ? 'Delete Reply' : 'Delete Thread'),
      options: { label: 'Comment options', info: 'Show or hide resolved comments.' },
      close: { label: 'Close comments', info: 'Hide the comments and their pins.' },
      onDeletedSlide: 'Deleted slide',
      author: 'Comment',
      newComment: 'New comment',
      reply: 'Reply',
      resolve: {
        // The flag is the thread’s present state, while the label names what a click will do: a
        // resolved thread offers “Reopen thread”.
        label: (resolved: boolean) => (resolved ? 'Reopen thread' : 'Resolve thread'),
        info: (resolved: boolean) =>
          resolved
            ? 'Reopen the thread so you can reply to it.'
            : `Mark the thread as resolved. Resolved threads show only while “${showResolved}” is checked.`,
      },
      messageOptions: {
        label: (isReply: boolean) => (isReply ? 'Reply options' : 'Thread options'),
        title: 'Edit or delete',
        info: (isReply: boolean) =>
          isReply ? 'Edit or delete your reply.' : 'Edit your comment, or delete the thread.',
      },
      open: { title: 'Open comment', info: 'Go to the comment.' },
      resolved: 'Resolved',
      // The plural is passed in because “reply” doesn’t form it by just adding an s.
      replies: (count: number) => counted(count, 'reply', 'replies'),
      empty: (commentMode: boolean) => (commentMode ? 'Click the slide to add a comment.' : 'No open comments.'),
      composer: {
        placeholder: (isReply: boolean) => (isReply ? 'Reply…' : 'Write a comment…'),
        info: 'Plain text.',
        rows: [inputRow(['shift', words.return], 'New line')],
        cancelInfo: 'Discard what you typed.',
        // An action without an entry falls back to “Post”, the case of a new comment. The lookup
        // goes through ownEntry because a plain index with a string such as “constructor” would
        // find an inherited function and skip the fallback.
        action: (action: string) => ownEntry({ save: 'Save', reply: 'Reply' }, action) ?? 'Post',
        // Uses the same action names as the label above. A new action has to be added to both
        // tables, or the button and its help will describe different things.
        actionInfo: (action: string) =>
          ownEntry({ save: 'Save your edit.', reply: 'Add your reply to the thread.' }, action) ??
          'Add your comment to the slide.',
      },
      pins: {
        label: 'Slide comments',
        title: 'Comments',
        info: (hasComments: boolean) => (hasComments ? 'Comments on this slide.' : 'Click the slide to comment there.'),
        pin: {
          // Spells out that this is a comment, since a label can be read aloud without the pin in
          // view; the title beside it gives just the author and text.
          label: (author: string, text: string) => `Comment by ${author}: ${text}`,
          title: (author: string, text: string) => `${author}: ${text}`,
          info: (_own: boolean) => 'Open the comment.',
          ownRows: [inputRow('Drag', 'Move your pin')],
        },
        draft: {
          label: 'Draft comment',
          info: 'A comment you haven’t posted yet.',
          rows: [inputRow('Drag', 'Move its pin')],
        },
      },
    },
    notes: {
      title: 'Presenter notes',
      resizer: { label: 'Resize presenter notes', info: 'Drag to resize.' },
      info: 'Notes for this slide. They show in the presenter display.',
    },
    palette: {
      title: 'Command palette',
      search: { label: 'Search commands', info: 'Search the commands you can use now by name or by what they do.' },
      list: 'Commands',
      empty: 'No command matches.',
      section: {
        newSlideDetail: 'Insert a slide at the end of the section',
        addSlideDetail: 'Choose a layout for a slide at the end of the section',
      },
      exitTheme: { label: 'Exit theme', detail: 'Go back to the slides' },
    },
    shortcuts: {
      title: 'Keyboard shortcuts',
      search: { placeholder: 'Search', label: 'Search shortcuts', info: 'Search commands or keys.' },
      close: { label: 'Close keyboard shortcuts', info: 'Close shortcuts.' },
      empty: 'No shortcut matches.',
      groups: {
        file: 'File',
        editing: 'Editing',
        slides: 'Slides',
        navigation: 'Navigation',
        view: 'View',
        presenting: 'Presenting',
        canvas: 'Canvas',
      },
      canvasKeys: {
        nudge: { label: 'Nudge the selection', macos: MAC_ARROWS, other: 'Arrow keys' },
        nudgeFar: {
          label: 'Nudge the selection 10 pixels',
          macos: `${macos.shift} ${MAC_ARROWS}`,
          other: `${other.shift}+Arrow keys`,
        },
        nextObject: { label: 'Select the next object', macos: macos.tab, other: other.tab },
        pane: {
          label: 'Go to the next or previous pane',
          macos: `F6 / ${macos.shift}F6`,
          other: `F6 / ${other.shift}+F6`,
        },
        pan: { label: 'Pan the canvas', macos: `${macos.space}–drag`, other: `${other.space}+drag` },
        zoom: { label: 'Zoom at the pointer', macos: `${macos.command}-scroll`, other: `${other.command}+scroll` },
        selectGroup: { label: 'Select the object’s group, or deselect', macos: macos.escape, other: other.escape },
      },
    },
    infoView: {
      label: 'Info View',
      /** A row as assistive technology says it. */
      rowSentence: (keys: string, effect: string) => ownSentence(`${keys}: ${effect}`),
      toggle: { label: 'Info View', info: 'Hide the pane that describes the control under the pointer.' },
      rows: {
        divider: [inputRow('Double-click', 'Reset')],
        columnDivider: [inputRow('Double-click', 'Standard width')],
        slider: [inputRow('Double-click', 'Reset')],
        canvasObject: [
          inputRow(['shift', 'drag'], 'Keep to 45°'),
          inputRow(['option', 'drag'], 'Drop a copy'),
          inputRow(['command', 'drag'], 'Ignore guides'),
          inputRow(['option', 'command', 'drag'], 'Move with its animation'),
          inputRow(['option', 'hover'], 'Show distances'),
          inputRow([words.keyCaps.space, 'drag'], 'Pan'),
          inputRow('F6', 'Go to the next pane'),
        ],
        canvasClickBehind: [inputRow('Click', 'Select what’s behind')],
        canvasOpen: {
          group: [inputRow('Double-click', 'Select the object inside')],
          text: [inputRow('Double-click', 'Edit text')],
          media: [inputRow('Double-click', 'Crop')],
          path: [inputRow('Double-click', 'Edit path')],
          code: [inputRow('Double-click', 'Edit code')],
          fill: [inputRow('Double-click', 'Fill the box')],
        },
        canvasFill: [inputRow(['Double-click', words.or, words.return], 'Fill the box')],
        canvasCrop: [inputRow(words.keyCaps.escape, 'Finish cropping'), inputRow('F6', 'Go to the next pane')],
        canvasSlide: [
          inputRow(['shift', 'drag'], 'Add to the selection'),
          inputRow(['option', 'hover'], 'Show distances'),
          inputRow([words.keyCaps.space, 'drag'], 'Pan'),
          inputRow('F6', 'Go to the next pane'),
        ],
      },
      reasons: {
        locked: 'This object is locked. Unlock it on the Arrange tab.',
        lockedSelection: 'These objects are locked. Unlock them on the Arrange tab.',
        lockedSpace: 'This object is locked. Unlock it in Layers.',
        lockedObjects: 'These objects are locked. Unlock them in Layers.',
        // Names two places to unlock because a group can be unlocked in Layers or on its own
        // Arrange tab.
        lockedGroup: (group: string) => `The group “${group}” is locked. Unlock it in Layers or on its Arrange tab.`,
        // Explains a clash of ids: the slide’s own text and the layout’s object share one in the
        // file, so a change to the object can’t be kept apart from that text. The way out is to
        // edit the object in the theme.
        besideKeptWords: (object: string) =>
          `You can’t change “${object}” on this slide because the slide’s own text from an earlier layout has the same id in the file. Choose “Edit theme” to change the object.`,
        // The length of the list picks both the verb and the pronoun: one name gives “is locked.
        // Unlock it in Layers.”, several give “are locked. Unlock them in Layers.” The English
        // listing words are passed along because objectNameList comes from outside the English
        // texts.
        lockedNamed: (names: readonly string[]) =>
          `${objectNameList(names, listingWords)} ${names.length === 1 ? 'is locked. Unlock it' : 'are locked. Unlock them'} in Layers.`,
        hidden: 'The selection is hidden. Show it in Layers.',
        hiddenGroup: (group: string) => `The group “${group}” is hidden. Show it in Layers.`,
        attached:
          'Each line is attached to an unselected object. Select what the lines are attached to, or detach the lines.',
        attachedLocked:
          'You can’t move this line because it’s attached to a locked object. In Layers, unlock every object the line is attached to.',
        attachedHidden: 'You can’t move this line because it’s attached to a hidden object.',
      },
    },
  };
}
