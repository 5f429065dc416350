/*
 * Checks how a request for a picture is worked out for a made slide: its words, its proportions,
 * its names, and the two guards that tell whether the picture may still be placed. Tests of the
 * preparation go through `prepared`, which lays their changes over one photo and one set of
 * options; they compare the results with each other or with expected text. Names and OpenAI sizes
 * are checked by calling their functions directly.
 */
import { expect, test } from 'vitest';
import type { ResolvedPresentation } from '../../render/resolved-pair.ts';
import { frame, resolved, theme } from '../../scene/made-slides.ts';
import { openAiImageSize } from './openai-size.ts';
import { pictureNameFromPrompt } from './picture-name.ts';
import { type GenerationOptions, prepareImageGeneration, samePreparation, type SourceImage } from './prepare.ts';
import { backgroundColorTreatment } from './slide-color.ts';

/**
 * The spaces around the prompt are there to be trimmed: the request and the naming prompt are
 * expected without them.
 */
const photo = { id: 'photo', type: 'image', frame, prompt: ' A lighthouse in the storm ' };
const restyle = { name: 'Ink', prompt: 'As an ink drawing', transparentBackground: false };
const options = {
  target: { type: 'image-object', slide: 'one', object: 'photo' },
  imageModel: { provider: 'openai', model: 'gpt-image-3-flare', label: 'GPT Image 3 Flare' },
  size: '2048',
  transparentImageProviders: new Map([['openai', 'OpenAI']]),
} as const satisfies GenerationOptions;
const behind = { ...options, target: { type: 'slide-background', slide: 'one' } } as const;

interface Made {
  readonly slide?: object;
  readonly presentation?: object;
  readonly source?: SourceImage;
}

function prepared(
  given: Partial<GenerationOptions> = {},
  { slide = { objects: [photo] }, presentation, source }: Made = {},
) {
  // `theme` must be the key of `theme.master`, or the preparation throws before it looks at the
  // slide. `slides` comes last, so what a test gives for the presentation can't replace it.
  const whole = { id: 'talk', theme: 'paper', ...presentation, slides: [resolved(slide).slide] };
  const whatever = whole as unknown as ResolvedPresentation;
  return prepareImageGeneration(whatever, theme.master, { ...options, ...given }, source);
}

test('a picture is asked for with its prompt, its style and the proportions of its frame', () => {
  const { request, takeName, currentName, namingPrompt } = prepared({}, { presentation: { imageStyle: 'Flat' } });
  expect(request.instructedPrompt).toBe(
    '[image-style]\nFlat\n\n[prompt]\nA lighthouse in the storm\n\n[aspect-ratio]\n3:1\n\n[transparent-background]\nfalse',
  );
  expect({ takeName, currentName, namingPrompt }).toEqual({
    takeName: 'Lighthouse Storm',
    currentName: null,
    namingPrompt: 'A lighthouse in the storm',
  });
});

test('what the picture is made from decides whether it is still the same', () => {
  const first = prepared();
  const withFrame = (width: number, height: number) => ({
    slide: { objects: [{ ...photo, frame: { ...frame, width, height } }] },
  });
  // The first ratio is 3:1. A height of 133 asks for a width of 399, one pixel off 400, so the
  // reference still holds and the digests stay the same. A frame of 600 by 300 is far from it, and
  // its ratio is worked out anew.
  const seen = { aspectRatioReference: first.request.parameters.aspectRatio };
  expect(samePreparation(first, prepared(seen, withFrame(400, 133)))).toBe(true); // made smaller, rounded
  for (const changed of [
    prepared(seen, withFrame(600, 300)),
    prepared({}, { slide: { objects: [{ ...photo, prompt: 'A harbor' }] } }),
    prepared({}, { slide: { objects: [{ ...photo, file: 'media/other.png' }] } }),
  ]) {
    expect(samePreparation(first, changed)).toBe(false);
    // Without a restyle both guards are one digest, so what changes the target changes the
    // placement too.
    expect(changed.placementGuard).not.toBe(first.placementGuard);
  }
});

test('a restyle starts from the original, and may land on another take of it', () => {
  const source = { file: 'media/sea.jpg', sha256: 'a'.repeat(64) };
  const of = (more: object) => ({ slide: { objects: [{ ...photo, prompt: '  ', ...more }] }, source });
  const first = prepared({ restyle }, of({ file: 'media/sea.jpg' }));
  expect(first).toMatchObject({ takeName: 'sea Ink', restyle, request: { purpose: 'restyle', original: source } });
  expect(first).not.toHaveProperty('namingPrompt');
  const again = prepared({ restyle }, of({ file: 'media/sea.jpg', 'restyled-from': 'media/sea.jpg' }));
  // The mark of the original changes the target guard. The placement guard leaves it out and
  // counts a file that is the original itself as none, so it stays the same.
  expect([again.placementGuard, again.targetGuard === first.targetGuard]).toEqual([first.placementGuard, false]);
  expect(() => prepared({ restyle }, of({}))).toThrow('Generate or choose an image first.');
  expect(() => prepared({ restyle: null }, of({ file: 'media/sea.jpg' }))).toThrow('Choose a style');
});

test.each([
  ['Add a prompt.', {}, { ...photo, prompt: ' ' }],
  ['Object "photo" is locked.', {}, { ...photo, locked: true }],
  ['because the image is made from code', {}, { ...photo, source: { type: 'latex', code: 'x' } }],
  ['Unknown image object', {}, { id: 'photo', type: 'shape', 'shape-type': 'ellipse', frame }],
  [
    'Choose an image model from OpenAI',
    { imageModel: { provider: 'google', model: 'gemini', label: 'Nano' } },
    { ...photo, 'transparent-background': true },
  ],
] as const)('refuses with "%s"', (sentence, given, object) => {
  expect(() => prepared(given, { slide: { objects: [object] } })).toThrow(sentence);
});

test('a background is told the color of its slide, unless it has a style of its own', () => {
  const slide = (style?: string) => ({
    slide: { background: { fill: '#102030', image: { prompt: 'Waves', ...(style && { 'image-style': style }) } } },
    presentation: { backgroundImageStyle: 'Lines' },
  });
  const { request } = prepared(behind, slide());
  expect(request.parameters.aspectRatio).toBe('16:9');
  // The style comes first, the treatment after a blank line; the `s` flag lets the pattern run
  // over line ends. White has the higher contrast on #102030.
  expect(request.imageStyle).toMatch(/^Lines\n\nColor treatment .*\nUse white \(#ffffff\) marks .*solid #102030/s);
  expect(prepared(behind, slide('Dots')).request.imageStyle).toBe('Dots');
  const gradient = { type: 'linear', angle: 0, stops: [] } as never;
  const colored = { scheme: 'light', background: { fill: gradient } };
  expect(backgroundColorTreatment(colored, theme.master, false)).toBeUndefined();
});

// The three longest words stay, in the order of the prompt: `night` has five letters and gives way
// to `clouds` with six. A word that is left alone gets `Image` after it.
test.each([
  ['an old map of the sea', 'Old Map Sea'],
  ['The Ox and the Elk', 'Ox Elk'],
  ['a lighthouse', 'Lighthouse Image'],
  ['…!', 'Generated Image'],
  ['Mountain, mountain under turquoise clouds by night', 'Mountain Turquoise Clouds'],
])('"%s" is called %s', (prompt, name) => {
  expect(pictureNameFromPrompt(prompt)).toBe(name);
});

test('OpenAI draws in steps of 16 pixels and within its limits', () => {
  expect(openAiImageSize('16:9', '1536')).toBe('1536x864');
  expect(openAiImageSize('21:9', '2048', 2)).toBe('2048x1024');
  // These reach the limits: a square of 1 grows from 16 to 816 pixels a side to have enough of
  // them, and one of 9999 is cut to 3840 and then to 2880, which is exactly the most.
  for (const ratio of ['1:1', '16:9', '9:16', '1000:1', '1:1000', '201:100', '3:1', '29:10']) {
    for (const size of ['1', '1024', '2048', '3840', '9999']) {
      const [width = 0, height = 0] = openAiImageSize(ratio, size).split('x').map(Number);
      expect([width % 16, height % 16]).toEqual([0, 0]);
      expect(Math.max(width / height, height / width)).toBeLessThanOrEqual(3);
      expect(Math.max(width, height)).toBeLessThanOrEqual(3840);
      expect(width * height).toBeGreaterThanOrEqual(655_360);
      expect(width * height).toBeLessThanOrEqual(8_294_400);
    }
  }
  expect(() => openAiImageSize('1:1', 'large')).toThrow('OpenAI image size settings are invalid');
});
