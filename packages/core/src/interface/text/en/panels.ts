/** The link editor, the Layers pane and the accessibility check. */
import { ownEntry } from '../../../base/data/plain-data.ts';
import { percentText } from '../../../base/locales/sentence-numbers.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import type { PlatformWords } from '../platform-words.ts';

/**
 * The platform words are needed for the Layers hints, where the key names and the secondary click
 * differ. They are fixed when the object is built.
 */
export function panelsText(words: PlatformWords) {
  // The key that renames a layer: the Return key's wording on a Mac, F2 elsewhere. Shown in the
  // dock's hints, so it has to agree with the key that really starts renaming.
  const renameKey = words.mac ? words.return : 'F2';

  return {
    link: {
      title: 'Link',
      kind: {
        label: 'Link to',
        accessibleName: 'Link type',
        info: 'Link to a webpage, email, phone number, or slide.',
        webpage: 'Webpage',
        email: 'Email',
        phone: 'Phone number',
        slide: 'Slide',
      },
      destination: {
        // A webpage has no entry and falls back to “Link”, as does an unknown kind. The keys are
        // the same as those of the kind choices above.
        label: (kind: string) => ownEntry({ slide: 'Slide', email: 'To', phone: 'Number' }, kind) ?? 'Link',
        accessibleName: 'Link destination',
        webpagePlaceholder: 'https://example.com',
        slideInfo: 'The slide to link to.',
        slideRows: [inputRow('Type its number', 'Choose that slide')],
        slidePlaceholder: 'Choose a slide',
        // A missing or empty title leaves just the number: 3 with “Costs” gives “3. Costs”,
        // without a title “3”.
        slideChoice: (number: number, title?: string) => (title ? `${number}. ${title}` : `${number}`),
        info: 'The address or number the link goes to.',
      },
      display: { label: 'Display', accessibleName: 'Link display text', info: 'The link’s text.' },
      remove: { label: 'Remove', title: 'Remove link', info: 'Remove the link. The text or object stays.' },
      open: {
        info: 'Save your changes, then follow the link.',
        // Names what following the link does for this kind; a webpage takes the fallback “Open
        // link”.
        label: (kind: string) =>
          ownEntry({ slide: 'Go to slide', email: 'Compose email', phone: 'Call' }, kind) ?? 'Open link',
      },
      chooseSlide: 'Choose a slide in this presentation.',
      enterDisplay: 'Enter the text to display.',
      unavailable: 'Couldn’t change the link.',
    },
    layers: {
      title: 'Layers',
      kinds: {
        text: 'Text',
        table: 'Table',
        image: 'Image',
        video: 'Video',
        audio: 'Audio',
        'web-video': 'Web video',
        shape: 'Shape',
        path: 'Path',
        icon: 'Icon',
        line: 'Line',
        chart: 'Chart',
        group: 'Group',
        camera: 'Camera',
        world: 'World',
        model: '3D model',
        light: 'Light',
        'shadow-catcher': 'Shadow catcher',
        floor: 'Floor',
      },
      stageLights: { key: 'Key light', top: 'Top light' },
      camera: {
        title: 'Camera',
        info: 'Select the camera. Its focal length, position, and motion blur are on the Camera tab.',
      },
      visibility: {
        // The flag is the current state and the text is the action, so a shown object gets “Hide”.
        title: (shown: boolean) => (shown ? 'Hide' : 'Show'),
        // Adds the object's name, so the labels of different rows can be told apart when heard
        // rather than seen.
        label: (shown: boolean, name: string) => `${shown ? 'Hide' : 'Show'} ${name}`,
        info: 'A hidden object doesn’t show on the canvas or when presenting and exporting.',
      },
      lock: {
        // As with visibility, the flag tells the present state: a locked object offers “Unlock”.
        title: (locked: boolean) => (locked ? 'Unlock' : 'Lock'),
        label: (locked: boolean, name: string) => `${locked ? 'Unlock' : 'Lock'} ${name}`,
        info: 'A locked object can’t be moved, edited, or deleted.',
        // Used in place of info for objects of the theme, where a lock holds further down but not
        // where the object itself lives. Any scope but “master” gets the layout wording.
        themeInfo: (scope: string) =>
          scope === 'master'
            ? 'A locked object can’t be moved, edited, or deleted on layouts or slides. You can still move, edit, or delete it on the master.'
            : 'A locked object can’t be moved, edited, or deleted on slides. You can still move, edit, or delete it on this layout.',
      },
      group: {
        // True means the group is closed now, so the label offers to expand it.
        label: (collapsed: boolean, name: string) => `${collapsed ? 'Expand' : 'Collapse'} ${name}`,
        title: 'Group',
        info: 'Expand or collapse the group.',
      },
      children: { title: 'Children', info: 'Expand or collapse the objects that move with it.' },
      // Layout and master have entries; a slide, like any other scope, takes the last sentence.
      empty: (scope: string) =>
        ownEntry({ layout: 'No objects on this layout.', master: 'No objects on the master.' }, scope) ??
        'No objects on this slide.',
      master: 'Master',
      masterObject: {
        title: 'Master object',
        // The two scopes differ in where editing happens: from a layout people are sent to the
        // master, while on a slide selecting the object is enough. Anything but “layout” gets the
        // slide wording.
        info: (scope: string) =>
          scope === 'layout'
            ? 'Lock, unlock, show, or hide it on this layout. Edit it on the master.'
            : 'Lock, unlock, show, or hide it on this slide. Select it to edit.',
        // The scope is printed as a word of the sentence, so it has to be a plain noun such as
        // “layout” or “slide”. It makes clear that the change applies there and not on the master.
        label: (shown: boolean, name: string, scope: string) => `${shown ? 'Hide' : 'Show'} ${name} on this ${scope}`,
        // Takes the locked state instead of the shown one but uses the scope in the same way as
        // label above.
        lockLabel: (locked: boolean, name: string, scope: string) =>
          `${locked ? 'Unlock' : 'Lock'} ${name} on this ${scope}`,
      },
      dock: {
        divider: { label: 'Layers height', info: 'Drag to resize.' },
        heading: {
          title: 'Layers',
          info: 'Show or hide Layers.',
          rows: [inputRow(words.secondaryClickStart, 'Move left of the inspector')],
        },
        columnInfo: 'The objects of the slide, layout, or master you’re on, including hidden ones.',
        columnRows: [
          inputRow('Drag', 'Reorder or group'),
          inputRow(['Double-click name', words.or, renameKey], 'Rename'),
          commandRow('toggle-layers', 'Show or hide'),
          inputRow(words.secondaryClickStart, 'Move below the inspector'),
        ],
      },
      paneDivider: {
        // The inspector is the fallback, so a new pane without an entry would be announced as the
        // inspector.
        label: (pane: string) =>
          ownEntry({ left: 'Sidebar width', layers: 'Layers width', media: 'Media width' }, pane) ?? 'Inspector width',
        info: 'Drag to resize.',
      },
    },
    accessibility: {
      title: 'Accessibility',
      close: { label: 'Close accessibility', info: 'Go back to the inspector.' },
      empty: 'No issues found.',
      layout: 'Layout',
      // Expects the number as people count slides, since nothing is added to it here.
      slide: (number: number) => `Slide ${number}`,
      reveal: 'Select this object on its slide.',
      // Both ratios are printed as given, so rounding is up to the caller: 3.2 and 4.5 give
      // “Contrast 3.2:1, needs 4.5:1”.
      contrast: (ratio: number, needed: number) => `Contrast ${ratio}:1, needs ${needed}:1`,
      // The locale is fixed to English because the sentence around the figure is English, whatever
      // the language of the presentation.
      enlarged: (percent: number) => `Shown at ${percentText(percent, 'en')} of its pixels`,
      description: {
        label: 'Alt text',
        placeholder: 'Describe what it shows',
        info: 'Screen readers read it aloud.',
        chartInfo: 'Screen readers read it instead of the chart’s labels and values.',
      },
      decorative: { label: 'Mark as decorative', info: 'Screen readers skip it.' },
      repair: {
        color: { label: 'Text color', info: 'This issue goes away once the text has enough contrast.' },
        stroke: { info: 'This issue goes away once the stroke has enough contrast.' },
        opacity: { label: 'Opacity', ariaLabel: 'Text opacity %', info: 'Full opacity gives the most contrast.' },
      },
      kinds: {
        'missing-alt': { label: 'No alt text', info: 'Images, videos, icons, charts, and 3D models without alt text.' },
        'low-text-contrast': { label: 'Hard to read', info: 'Text with too little contrast.' },
        'image-enlarged': { label: 'Enlarged', info: 'Images shown larger than their resolution allows.' },
      },
    },
  };
}
