/** Texts that several windows share: first steps, the toolbar, tools over the canvas, failures, common buttons. */
import { inputRow, commandRow } from '../entry-shapes.ts';
import { ownSentence } from '../phrases.ts';
import type { PlatformWords } from '../platform-words.ts';
import { englishCasing } from './casing.ts';

/**
 * The platform’s words are set into the texts during the call, so the result belongs to one
 * platform. Other platform words need another call; changing them afterwards leaves the finished
 * strings as they were.
 */
export function generalText(words: PlatformWords) {
  // Only menuCase is taken out, and it is called on its own below, without the object it came
  // from.
  const { menuCase } = englishCasing(words.mac);
  // A complete sentence with its full stop, shared by the failure texts so that they send people
  // to the same menu item. The item’s name goes through menuCase because a menu is quoted here,
  // and its capitals have to match what that platform shows.
  const detailsLogged = `The details are in “${words.standard.view} › ${menuCase('Toggle Developer Tools')}”.`;

  // In the rows below, commandRow takes a command’s identifier first, which is not wording and
  // must stay the same when the text is translated. inputRow takes a key or a gesture in words,
  // which is text like the rest.
  return {
    language: 'en',
    whatsNew: {
      title: 'What’s new in VelMora',
      // The word “Version” is added here, so pass the bare number: “2.1” gives “Version 2.1”, and
      // “v2.1” would give “Version v2.1”.
      version: (version: string) => `Version ${version}`,
      kinds: { new: 'New', improved: 'Improved', changed: 'Changed', fixed: 'Fixed' },
      // Says in words what the picture is for, not what it shows, so it fits whichever image a
      // release brings.
      banner: (version: string) => `Image of what’s new in version ${version}`,
      // Differs from the banner’s text only in the first word, which tells the two apart when one
      // version has both an image and a video.
      video: (version: string) => `Video of what’s new in version ${version}`,
      /** What releases brought. Which one brought what stands beside the page that tells it. */
      changes: {
        copyElsewhere: 'Save a copy of a presentation in another folder.',
        lostFolder: 'When a presentation’s folder is gone, save the presentation in a new one and go on.',
        velc: 'Install the velc command for your terminal in the settings.',
        firstSlideSooner: 'A large presentation shows its first slide while the rest is still being read.',
        keptTabs: 'Spreadsheet rows and lines of code keep their tabs and spaces when you paste them.',
      },
      none: 'Stability improvements and bug fixes.',
      allReleases: 'All releases',
      thanks: 'Thanks!',
    },
    gettingStarted: {
      title: 'Getting started with VelMora',
      words: {
        title: 'Words first',
        body: 'Double-click text on a slide to change it. The outline has the words of all slides, one below the other.',
        rows: [commandRow('outline-view', 'Outline'), commandRow('new-slide', 'New slide')],
      },
      help: {
        title: 'Help where you look',
        body: 'The Info View at the foot of the sidebar describes what you point at, and its keys.',
        rows: [commandRow('command-palette', 'Find any command')],
      },
      files: {
        title: 'Plain files',
        body: 'A presentation is a folder. Its words are in slides.md, which opens in any text editor. You can work in both at once.',
      },
      agent: {
        title: 'Agent',
        body: `Ask Agent to change your presentation. In ${words.standard.settings}, add an AI provider’s key or choose a local model for Agent.`,
        localBody: `Ask Agent to change your presentation. In Ollama or LM Studio, run a model that can call tools and read images. Then choose that model for Agent in ${words.standard.settings}.`,
      },
      codingAgents: {
        title: 'Coding agents',
        body: `A coding agent such as Claude Code, Codex, or Antigravity can make and change your presentations. In ${words.standard.settings}, install the velc command and the VelMora skill.`,
      },
      obsidian: {
        title: 'Obsidian',
        body: 'The free VelMora plugin shows your slides’ text and notes in Obsidian as one continuous draft. Both apps edit the same files.',
        page: 'Open plugin page',
      },
      openSettings: `Open ${words.standard.settings}…`,
      continue: 'Continue',
    },
    toolbar: {
      label: 'Presentation toolbar',
      output: 'Share and present',
      menu: { label: 'Menu', info: 'Open the application’s menus.', rows: [inputRow('F10', 'Menu')] },
      present: {
        title: 'Present',
        info: 'Present from this slide.',
        runningInfo: 'Show your changes in the running presentation. It stays on its slide.',
        starting: 'Starting…',
        startingInfo: 'The presentation is starting.',
        stop: 'Stop',
        stopInfo: 'Stop the presentation from starting.',
      },
      presentOptions: {
        label: 'Presentation options',
        info: 'Present full screen, in this window, or from the beginning, or rehearse.',
      },
      showSidebar: 'Show sidebar',
      hideSidebar: 'Hide sidebar',
      sidebar: { title: 'Sidebar', info: 'Show or hide the sidebar.' },
      showInspector: 'Show inspector',
      hideInspector: 'Hide inspector',
      inspector: { title: 'Inspector', info: 'Show or hide the inspector.' },
      rename: {
        label: 'Presentation name',
        info: `Rename the presentation’s folder. Press ${words.keyCaps.escape} to keep its name.`,
      },
    },
    /** A control, a step or a page with what it shows or is called. */
    labelled: (label: string, value: string) => `${label}: ${value}`,
    heldBySurface: 'Finish what you’re doing first.',
    // The task keeps its own capital inside the quotes, so a label can be passed as it appears
    // elsewhere: “Export” gives “Stop “Export””.
    stopTask: (task: string) => `Stop “${task}”`,
    // Has no quotes because the result is itself a name. It adds no number and doesn’t look for
    // names in use: a copy of “Plan copy” becomes “Plan copy copy”, and two copies of “Plan” get
    // the same name.
    copyName: (name: string) => `${name} copy`,
    canvasTools: {
      label: 'Canvas tools',
      text: {
        title: 'Text',
        info: 'Add a text box where you click or drag.',
        rows: [commandRow('insert-text', 'Text box')],
      },
      table: {
        title: 'Table',
        info: 'Add a 3 × 3 table.',
        rows: [inputRow('Click a cell', 'Type over it'), inputRow('Double-click', 'Edit its text')],
      },
      chart: { title: 'Chart', info: 'Add a chart drawn from a table of numbers.' },
      shape: {
        title: 'Shape',
        info: 'Draw a shape, line, or icon.',
        rows: [commandRow('insert-rectangle', 'Rectangle'), commandRow('insert-ellipse', 'Ellipse')],
      },
      media: { title: 'Media', info: 'Add an image, video, audio file, or web video.' },
      model: { title: '3D', info: 'Import a 3D model. Show or hide 3D wireframes.' },
      comment: {
        title: 'Comment',
        info: 'Read and write comments.',
        rows: [commandRow('open-comments', 'Comment mode')],
      },
    },
    rulers: {
      title: 'Rulers',
      info: 'Measure in slide pixels from the top-left corner.',
      rows: [commandRow('toggle-rulers', 'Show or hide')],
      themeInfo: 'Measure in slide pixels from the top-left corner.',
      themeRows: [
        inputRow('Drag onto the master', 'Add a guide'),
        inputRow('Drag a guide off the master', 'Delete it'),
      ],
    },
    failure: {
      unexpected: `Something went wrong. ${detailsLogged}`,
      // Adds the full stop after the first part, so pass that part without one: “The image
      // couldn’t be read” becomes a sentence of its own, followed by where the details are. With
      // its own full stop it would end in two.
      withDetailsLogged: (what: string) => `${what}. ${detailsLogged}`,
      // The first part again comes without a full stop. The reason goes through ownSentence before
      // it is added, so the two arguments are not treated alike and must not change places. Use
      // this when the cause can be told, and withDetailsLogged when people have to look it up.
      withReason: (what: string, reason: string) => `${what}. ${ownSentence(reason)}`,
    },
    dialog: { cancel: 'Cancel', done: 'Done' },
    goToSlide: {
      title: 'Go to slide',
      number: { label: 'Slide number', info: 'Type the number next to the slide. Skipped slides have numbers too.' },
      // Continues the number field beside it, so a field with 3 in a presentation of 12 reads “3
      // of 12”. Skipped slides are numbered too, so a count without them would be lower than the
      // highest number that can be typed.
      of: (count: number) => `of ${count}`,
      cancel: { info: 'Stay on this slide.' },
      go: { label: 'Go', info: 'Show the slide with the number you typed.' },
    },
  };
}
