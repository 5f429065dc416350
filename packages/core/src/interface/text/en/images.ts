/** Images made or changed by a model: prompts, progress and the style library. */
import { inputRow } from '../entry-shapes.ts';
import type { PlatformWords } from '../platform-words.ts';
import { englishCasing } from './casing.ts';

/**
 * Builds the English text for creating, restyling and regenerating images as one nested object
 * that callers read by key. It takes the platform's words because some menu labels and one mouse
 * hint depend on them. Those platform-dependent strings are settled while the object is built, so
 * text for another platform needs another call. Where a sentence depends on something known only
 * later, such as a file name or a style, the entry is a function that the caller runs at display
 * time. Nothing is stored between calls.
 */
export function imagesText(words: PlatformWords) {
  // The casing is chosen once from words.mac, so the labels passed through menuCase below follow
  // the same rule. They are written in title case as input, for example “Export All Styles…”.
  // Single-word entries such as “Duplicate” and “Delete” skip the call, and “Edit prompt…” is
  // plain sentence case.
  const { menuCase } = englishCasing(words.mac);

  // A new object is made on each call, so two results are equal in content but not identical by
  // reference. In builtInNames each key equals its value in English. Only the value is text to
  // show; changing a key changes what a lookup has to ask for, so reword the value alone.
  return {
    imageAuthoring: {
      removeImage: { label: 'Remove image', info: 'Remove the image. Fill and prompt stay.' },
      editNotSaved:
        'Couldn’t save your changes. Check that the image or background is still in the presentation and isn’t locked.',
      editStyle: {
        background: {
          label: 'Edit background style',
          info: 'Edit the Background style in Presentation settings. Backgrounds without their own style use it.',
        },
        image: {
          label: 'Edit image style',
          info: 'Edit the Image style in Presentation settings. Images without their own style use it.',
        },
      },
      prompt: {
        title: 'Image prompt',
        // The flag picks one capitalized word, which has to match the setting named in editStyle
        // above: true gives “the Image style in Presentation settings”, false gives “the
        // Background style in Presentation settings”. The rest of the sentence is shared by both.
        info: (isImage: boolean) =>
          `Describe the image and its style. Leave the style empty to use the ${isImage ? 'Image' : 'Background'} style in Presentation settings.`,
        empty: 'Describe this image…',
        edit: 'Edit prompt…',
        create: 'Create image…',
      },
      style: {
        label: 'Restyle',
        title: 'Restyle',
        info: 'Redraw the image in a style from the library.',
        none: 'None',
        choose: menuCase('Choose Style…'),
      },
      suggestionUnavailable: 'Add text to this slide to suggest a prompt.',
      edit: {
        removeBackground: { label: 'Remove background', info: 'Make the background transparent.' },
        describe: { label: 'Describe a change…', info: 'Redraw the image with a change you describe.' },
        dialog: {
          title: 'Change the image',
          description: 'Describe what to change. Each change starts from the original image.',
          field: 'Change',
          fieldInfo: 'Describe the change.',
          placeholder: 'Make the sky stormy',
          transparent: 'Transparent background',
          transparentInfo: 'Generate with a transparent background.',
          applyInfo: 'Save and generate.',
          cancelInfo: 'Close without changes.',
        },
      },
    },
    imageGeneration: {
      saved: 'VelMora didn’t place the new image. It’s in the Media list.',
      changed:
        'VelMora left the new image in the Media list because the image or its settings changed while it was generating.',
      // Unlike saved and changed, which point to the Media list, this message covers an image
      // stored outside the presentation, so it has to name the file. The name goes between the
      // quotation marks exactly as passed, including any folder or extension.
      kept: (file: string) =>
        `VelMora saved the new image as “${file}” in your documents because it couldn’t save it with the presentation.`,
      editNotSaved: 'Couldn’t start generating the image. Check the value in any field you’re editing, then try again.',
      checking: 'VelMora is checking the image model.',
      disclosure: {
        // The provider is written once, in front of the first model, and a second model is joined
        // with a plus sign: “P”, “M1” and “M2” give “P M1 + M2”. The test is for truthiness, so an
        // empty second name is dropped just like a missing one and leaves no dangling plus.
        model: (provider: string, model: string, second?: string) =>
          `${provider} ${model}${second ? ` + ${second}` : ''}`,
      },
      // The space before the second sentence sits inside the conditional part, so the text has no
      // trailing space when movable is false. Keep it there when rewording.
      info: (movable: boolean) =>
        `Generate the image from its prompt and style.${movable ? ' You can move or resize the image while it generates.' : ''}`,
      generateImage: 'Generate image',
      generate: 'Generate',
      progress: 'Image generation progress',
      progressInfo: 'VelMora is generating the new image.',
      promptEditor: {
        title: 'Image prompt',
        description: 'Describe what the image should show. “Generate” saves the prompt and makes the image.',
        prompt: 'Prompt',
        restore: { label: 'Restore prompt', info: 'Bring back your own prompt.' },
        suggest: { label: 'Suggest from slide', info: 'Write a prompt from the slide’s text.', busy: 'Suggesting…' },
        field: { title: 'Image prompt', info: 'What the new image should show.' },
        style: {
          background: {
            label: 'Background style',
            info: 'Style for this background. Leave it empty to use the Background style in Presentation settings.',
          },
          image: {
            label: 'Image style',
            info: 'Style for this image. Leave it empty to use the Image style in Presentation settings.',
          },
          // The style text runs to the end of the line without quotes or a full stop. An empty
          // argument would leave the sentence hanging after the colon, so the case without a style
          // has its own wording in none.
          inherited: (style: string) => `Uses the presentation’s style: ${style}`,
          none: 'Uses no style. Set one here or in Presentation settings.',
        },
        transparent: { label: 'Transparent background', info: 'Generate with a transparent background.' },
        cancelInfo: 'Discard changes.',
        doneInfo: 'Save and generate.',
        emptyReason: 'Enter a prompt to generate the image.',
      },
    },
    imageStyle: {
      title: 'Restyle the image',
      info: 'Select a style, then choose “Use style”.',
      loading: 'Loading styles…',
      generatingPreview: 'Generating preview…',
      updating: 'Updating styles…',
      restoring: 'Restoring original…',
      applying: 'Restyling…',
      untitled: 'Untitled style',
      builtInNames: {
        'Editorial poster': 'Editorial poster',
        'Thirty years later': 'Thirty years later',
        'Action movie poster': 'Action movie poster',
        'Halftone cutout': 'Halftone cutout',
        'Paper sculpture': 'Paper sculpture',
        'Clay miniature': 'Clay miniature',
      },
      libraryMenu: {
        new: menuCase('New Style…'),
        import: menuCase('Import Styles…'),
        exportAll: menuCase('Export All Styles…'),
      },
      styleMenu: {
        edit: menuCase('Edit Style…'),
        duplicate: 'Duplicate',
        regeneratePreview: menuCase('Regenerate Preview'),
        generatePreview: menuCase('Generate Preview'),
        export: 'Export…',
        delete: 'Delete',
      },
      original: { title: 'Original image', info: 'The image before any restyle.', label: 'Original' },
      onThisImage: 'On this image',
      previewOutdated: 'Preview outdated',
      empty: 'No styles yet. Create a style or import styles.',
      newStyle: { label: 'New style', info: 'Create a style from your own prompts.' },
      cancelInfo: 'Close without changes.',
      restoreOriginal: { label: 'Restore original', info: 'Use the image as it was before any restyle.' },
      useStyle: { label: 'Use style', info: 'Redraw the image in this style.' },
      tile: {
        info: 'Select this style.',
        rows: [
          inputRow('Double-click', 'Edit it'),
          inputRow(words.secondaryClickStart, 'More actions'),
          inputRow('Hover', 'Show the preview without the style'),
        ],
        originalAlt: 'Preview without the style',
        // The style name comes first, so “Clay miniature” gives “Clay miniature preview”. The name
        // must not be empty, or the text starts with a space; the unstyled picture uses the fixed
        // originalAlt instead.
        previewAlt: (style: string) => `${style} preview`,
        original: 'Without the style',
      },
      editor: {
        editImageStyle: 'Edit style',
        editLibraryStyle: 'Edit library style',
        newImageStyle: 'New style',
        currentDoneInfo: 'Keep these edits. Choose “Use style” to redraw the image with them.',
        doneInfo: 'Save the style.',
        doneReason: { previewPrompt: 'Enter a preview prompt.', stylePrompt: 'Enter a style prompt.' },
        name: { label: 'Name', title: 'Style name', info: 'The name the library shows for this style.' },
        previewPrompt: { label: 'Preview prompt', info: 'Describe the image the preview shows in this style.' },
        stylePrompt: { label: 'Style prompt', info: 'Describe how to change the image.' },
        transparent: { label: 'Transparent background', info: 'Generate with a transparent background.' },
        cancelInfo: 'Discard changes.',
      },
    },
  };
}
