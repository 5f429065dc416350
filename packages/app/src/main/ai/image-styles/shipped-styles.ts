/** The styles with which every library begins. Their names are translated where they are shown. */
import type { StyleDefinition } from '../../../shared/contracts/image-generation.ts';

/** What a sample shows when its style says nothing. */
export const SAMPLE_SUBJECT =
  'A woman in a yellow raincoat walks a small dog along a harbor in the morning. Fishing boats behind her, soft light.';

/**
 * These are written into a library's folder once, when that folder is first made, each as a file
 * under a random id. A change here therefore reaches new libraries and leaves existing ones as
 * they are. They are written without the name tidying and the trial reading that saving does, so
 * an entry must already have a trimmed name and a form that can be read back. Their order here
 * doesn't matter to the listing, which sorts by name. "Halftone cutout" is the one with a
 * transparent background, so its sample needs a model that can draw one.
 */
export const SHIPPED_STYLES: readonly StyleDefinition[] = [
  {
    name: 'Editorial poster',
    previewPrompt: SAMPLE_SUBJECT,
    prompt:
      'Redraw the picture as an editorial poster. Keep the subject, its pose and the composition. Reduce everything to ' +
      'a few large, flat shapes with crisp edges and one confident light direction. Use four colors at most, taken from ' +
      'the picture, with one of them clearly in the lead. Fine paper grain, generous empty space, no words, no border.',
    transparentBackground: false,
  },
  {
    name: 'Thirty years later',
    previewPrompt:
      'A small corner shop with a striped awning, a red bicycle in front of it and a young tree beside the door.',
    prompt:
      'Show the same scene thirty years later, from the same camera position and with the same framing. Everything has ' +
      'aged by thirty years: people are older and still recognizable, trees have grown, paint has faded, materials are ' +
      'worn or were replaced. Add what a later time would bring, with restraint. Photographic, natural light, no words.',
    transparentBackground: false,
  },
  {
    name: 'Action movie poster',
    previewPrompt: 'A cook tosses vegetables in a pan over a high flame in a narrow restaurant kitchen.',
    prompt:
      'Turn the picture into the key art of an action film. Keep who and what is in it. A low camera, strong rim light in ' +
      'orange against deep teal shadows, sparks, dust and drifting smoke, a shallow depth of field and a dramatic sky or ' +
      'background. Everyday objects are staged as if the world depended on them. No title, no credits, no words.',
    transparentBackground: false,
  },
  {
    name: 'Halftone cutout',
    previewPrompt: 'A man with round glasses laughs and holds a large old telephone receiver to his ear.',
    prompt:
      'Cut the main subject out of the picture and print it as a coarse black halftone on white, as in an old newspaper. ' +
      'Give it a slightly uneven white paper edge that follows its outline, as if cut with scissors, and one flat accent ' +
      'color on a single part of it. Keep the face and the pose. Everything around the cutout is transparent. No words.',
    transparentBackground: true,
  },
  {
    name: 'Paper sculpture',
    previewPrompt: 'A fox stands among tall ferns at the edge of a forest, with a low sun behind the trees.',
    prompt:
      'Rebuild the picture as a sculpture of layered paper, photographed in a studio. Every shape is cut or folded from ' +
      'matte colored paper, with visible edges, fine creases and real shadows between the layers. Keep the composition ' +
      'and the colors of the picture, slightly muted. Soft light from the upper left. No words.',
    transparentBackground: false,
  },
  {
    name: 'Clay miniature',
    previewPrompt:
      'Three people sit around a table in a small office, with a plant, a lamp and a whiteboard behind them.',
    prompt:
      'Rebuild the picture as a miniature of modeling clay, photographed up close. Rounded, slightly uneven forms with ' +
      'faint fingerprints, simple friendly faces and tiny props made by hand. Keep who is there and what they do. Soft ' +
      'studio light, a shallow depth of field, a plain background in a color of the picture. No words.',
    transparentBackground: false,
  },
];
