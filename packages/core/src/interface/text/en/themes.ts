/** Themes and layouts: choosing, editing and naming them. */
import { inputRow } from '../entry-shapes.ts';
import { asWritten } from '../menu-casing.ts';
import { labelInSentence } from '../phrases.ts';
import type { PlatformWords } from '../platform-words.ts';
import { englishCasing } from './casing.ts';
import { quotedList, counted } from './phrases.ts';

/**
 * Builds a new object of texts on each call, with strings for fixed texts and functions for those
 * that need a name or number. The platform reaches the texts only through words: words.mac decides
 * the casing, while the secondary-click row text, the Escape key cap and the standard Save label
 * are copied in as the object is built. An object built for one platform therefore keeps that
 * wording, and another platform needs another call.
 */
export function themesText(words: PlatformWords) {
  // Both helpers come from the same englishCasing call, so they agree on the platform. menuCase
  // runs while the object is built, on menu entries of several words. One-word entries such as
  // “Rename” stand plain. titleCase is needed only when a reset label is composed, in
  // layouts.reset.property.
  const { menuCase, titleCase } = englishCasing(words.mac);

  // The keys theme and themes are easy to confuse. theme words the themes of the open
  // presentation: the chooser, the rail and the workspace. themes words the choice of a theme for
  // a presentation that is still to be created.
  return {
    theme: {
      chooser: {
        title: 'Change theme',
        description: 'The slides get the look of the theme you choose. Every slide still uses its layout.',
        themes: 'Themes',
        ownThemes: 'In this presentation',
        ownThemesInfo: 'Show only the themes in this presentation.',
        missingTheme: 'The theme this presentation uses can’t be found.',
        choose: {
          label: 'Choose',
          info: 'Use this theme.',
          inUse: 'The presentation already uses this theme.',
          loading: 'VelMora is still loading the themes.',
        },
        cancel: { info: 'Close without choosing a theme.' },
        import: { info: 'Add a theme from a theme package.' },
        export: {
          info: 'Save the selected theme as a theme package, for other presentations and other people.',
          notOwn: 'Only a theme in this presentation can be exported.',
        },
        themeInfo: 'Every slide gets this theme’s look.',
        currentThemeInfo: 'Every slide has this theme’s look.',
        // The suffix brings its own comma, so a theme that isn’t current yields the bare name.
        // With “Ocean” and true the result is “Ocean, current theme”.
        theme: (name: string, current: boolean) => `${name}${current ? ', current theme' : ''}`,
        // Noun and verb test the same length, so they stay in agreement: one name gives “The
        // layout … is copied”, two give “The layouts … are copied”. An empty list takes the plural
        // branch with no names to show, so the sentence needs at least one layout.
        carries: (layouts: readonly string[]) =>
          `The ${layouts.length === 1 ? 'layout' : 'layouts'} ${quotedList(layouts)} ${layouts.length === 1 ? 'is' : 'are'} copied into this theme.`,
        menu: {
          newTheme: menuCase('New Theme…'),
          install: menuCase('Import Theme…'),
          rename: menuCase('Rename Theme…'),
          delete: menuCase('Delete Theme'),
          export: menuCase('Export Theme…'),
        },
      },
      rail: {
        label: 'Theme',
        master: {
          name: 'Master',
          info: 'Edit what every layout shares.',
          lockedInfo: 'Show what every layout shares.',
        },
        layout: {
          title: 'Layout',
          // The number is shown as passed, with no offset added, so the caller decides where
          // counting starts. Leaving out the second argument means the layout can be shown: 3
          // gives “Layout 3”, and 3 with true gives “Layout 3, can’t be shown”.
          label: (number: number, unshowable = false) => `Layout ${number}${unshowable ? ', can’t be shown' : ''}`,
          unavailable: 'Can’t be shown',
          info: 'Edit the layout for every slide that uses it.',
          lockedInfo: 'Show what every slide with this layout shares.',
          rows: [inputRow('Double-click name', 'Rename'), inputRow(words.secondaryClickStart, 'Duplicate or delete')],
        },
        menu: {
          duplicate: 'Duplicate',
          rename: 'Rename',
          moveUp: menuCase('Move Up'),
          moveDown: menuCase('Move Down'),
          delete: 'Delete',
        },
        add: { label: 'Add layout', info: 'Add a blank layout.' },
        layoutName: { label: 'Layout name', info: '“Add slide” and “Change layout” list the layout under this name.' },
      },
      workspace: {
        uncommittedField: `The field you’re editing has a value that can’t be used. Correct it or press ${words.keyCaps.escape}, then try again.`,
        gone: 'Couldn’t make the change because the theme is no longer in this presentation.',
        changedMeanwhile:
          'Couldn’t change the theme because the presentation or its themes changed first. Choose the theme again.',
        newTheme: {
          name: 'New theme',
          title: 'New theme',
          description: '“Change theme” lists the theme under this name.',
          confirm: 'Create',
        },
        renameTheme: {
          title: 'Rename theme',
          description: '“Change theme” lists the theme under this name.',
          confirm: 'Rename',
        },
      },
    },
    layouts: {
      chooser: {
        insert: 'Add slide',
        change: 'Change layout',
        // A single slide is named without its number. Other counts go into the plural sentence as
        // plain digits, so 3 gives “The 3 selected slides get the layout you choose.” Zero would
        // also take the plural, so the text presumes a selection.
        changeDescription: (count: number) =>
          count === 1
            ? 'The selected slide gets the layout you choose. Text and your own objects stay.'
            : `The ${count} selected slides get the layout you choose. Text and your own objects stay.`,
        insertInSection: 'The new slide is added to the selected section.',
        insertAfterCurrent: 'The new slide is added after the current slide.',
        insertAtEnd: 'The new slide is added at the end.',
        layoutsToApply: 'Layouts to apply',
        slidesToInsert: 'Slides to add',
        rendering: 'Rendering previews…',
        retry: { label: 'Try again', info: 'Load the layouts again.' },
        cancel: { insert: 'Close without adding a slide.', apply: 'Close without applying a layout.' },
        missingTheme: 'The theme this presentation uses can’t be found. Choose a theme first.',
        noLayouts: 'This theme has no layouts.',
        failedPreview: 'VelMora couldn’t show this layout.',
        // Optional parts carry their own leading comma, which is why the pieces are joined with no
        // separator. The filter is needed for current: join leaves out undefined but would write
        // false as a word at the end of the name. An empty scheme or shortcut drops out like a
        // missing one. “Quote” with no scheme, shortcut “2” and current true gives “Quote,
        // shortcut 2, current layout”.
        tile: (name: string, scheme: string | undefined, shortcut: string | undefined, current: boolean) =>
          [
            name,
            scheme && `, ${labelInSentence(scheme)}`,
            shortcut && `, shortcut ${shortcut}`,
            current && ', current layout',
          ]
            .filter(Boolean)
            .join(''),
        tileInfo: 'Use this layout.',
        keysHint: 'Press a layout’s number to use it. Hold Shift to swap light and dark layouts.',
        shiftHint: 'Hold Shift to swap light and dark layouts.',
        tileRows: [
          inputRow('shift', 'Show the other scheme'),
          inputRow(['shift', 'click'], 'Use it in the other scheme'),
          inputRow(words.secondaryClickStart, 'Set its scheme or shortcut'),
        ],
        menu: {
          scheme: 'Scheme',
          shortcut: 'Shortcut',
          none: 'None',
          moveToTheme: menuCase('Move to Theme'),
          duplicateToTheme: menuCase('Duplicate to Theme'),
          noOtherThemes: menuCase('No Other Themes'),
        },
      },
      pane: {
        title: 'Layout',
        name: {
          label: 'Name',
          info: '“Add slide” and “Change layout” list the layout under this name.',
        },
        scheme: {
          label: 'Scheme',
          info: 'The color scheme slides with this layout use, unless a slide picks its own.',
        },
        resetBackground: {
          info: 'Use the master’s background on this layout.',
          unavailable: 'This layout has no background of its own.',
        },
      },
      reset: {
        // Composes the label for resetting one property. The caller passes the property’s
        // displayed label, such as an entry from names below, and not its key: web-video is the
        // key, “Video” the label.
        property: (label: string) => {
          // The label follows another word here, so it goes through labelInSentence before it is
          // joined.
          const text = `Reset ${labelInSentence(label)}`;
          // Title case is applied to the finished phrase, so “Reset” and the label are cased
          // together, and only on a Mac. Both branches pass through asWritten, because the casing
          // has already been settled on this line.
          return asWritten(words.mac ? titleCase(text) : text);
        },
        names: {
          file: 'Media',
          frame: 'Frame',
          start: 'Start position',
          visible: 'Visibility',
          iconPosition: 'Position',
          locked: 'Lock',
          name: 'Name',
          parent: 'Parent',
          position: 'Position',
          rotationMode: 'Rotation mode',
          'web-video': 'Video',
          text: 'Text',
          end: 'End position',
          type: 'Type',
          url: 'Video URL',
        },
        all: menuCase('Reset All Changes'),
      },
    },
    themes: {
      title: 'Choose a theme',
      description: 'The new presentation uses the theme’s fonts, colors, and layouts.',
      label: 'Theme',
      // The button named here is create.label further down in this object. The two strings aren’t
      // linked in code, so renaming the button means changing this sentence as well.
      theme: (name: string) => `Select “${name}”, then click “Create…”.`,
      createRows: [inputRow('Double-click', 'Create a presentation with this theme')],
      delete: 'Delete',
      deleteHint: 'Presentations made with this theme still use it after you delete it.',
      deleteRows: [inputRow(words.secondaryClickStart, 'Delete from VelMora')],
      unavailable: 'Couldn’t load the themes.',
      loading: 'Loading themes…',
      examples: {
        label: 'Create example slides',
        info: 'Start the new presentation with the theme’s example slides.',
        none: 'This theme has no example slides. The new presentation starts with one empty slide.',
      },
      cancel: { info: 'Close without creating a presentation.' },
      create: { label: 'Create…', title: 'Create', info: 'Create a presentation with the selected theme.' },
      browse: { info: 'Find more themes online.' },
      categories: {
        label: 'Theme categories',
        all: { label: 'All', info: 'Show the themes in every category.' },
        // The category stands in quotes exactly as passed, so callers need the displayed name.
        // “Business” reads correctly, while the key business would show up in lower case.
        info: (category: string) => `Show only the themes in “${category}”.`,
        names: {
          essentials: 'Essentials',
          business: 'Business',
          education: 'Education',
          community: 'Community',
          personal: 'Personal',
        },
        other: 'Other',
      },
      // The noun is handed over in the singular together with the number, and no plural is formed
      // here.
      exampleSlides: (count: number) => counted(count, 'example slide'),
    },
    layoutName: {
      dialog: {
        title: 'Save slide as layout',
        description: '“Add slide” and “Change layout” list the layout under this name.',
        name: 'Name',
        cancel: { info: 'Close.' },
        confirm: { label: words.standard.save, info: 'Use this name.' },
      },
      fromSlide: 'Custom layout',
    },
    slideSize: {
      title: 'Custom slide size',
      // The upper limit comes from the caller, so the text follows whatever limit is enforced
      // there, while the lower limit of 1 is fixed in the sentence. The number is written as plain
      // digits without grouping: 4000 gives “from 1 to 4000”.
      description: (largest: number) =>
        `Every slide and its objects scale to the new size. Width and height take whole pixels from 1 to ${largest}.`,
      width: { label: 'Width', title: 'Slide width', info: 'The width every slide scales to.' },
      height: { label: 'Height', title: 'Slide height', info: 'The height every slide scales to.' },
      pixels: 'px',
      cancel: { info: 'Keep the current size.' },
      change: { label: 'Change size', title: 'Change slide size', info: 'Resize every slide.' },
    },
  };
}
