/**
 * Kinds of text. Each phrase completes a sentence after "must be".
 */

export const descriptionMessages = {
  'describe.color': () => 'a color role or a hex color',
  'describe.hex-color': () => 'a hex color, such as "#E85D3F"',
  'describe.opaque-color': () => 'a color role or a hex color without alpha, such as "#000000"',
  'describe.calendar-date': () => 'a valid calendar date in YYYY-MM-DD form, such as "2026-03-14"',
  'describe.locale': () => 'a language tag, such as "sv" or "sv-SE"',
  'describe.utc-time': () => 'a UTC timestamp to the millisecond, such as "2026-10-17T19:30:00.000Z"',
  'describe.relative-file-path': () => 'a file path in the presentation’s folder',
  'describe.prompt': () => 'text without NUL characters',
  'describe.image-style': () => 'text that isn’t blank and has no NUL character',
  'describe.image-style-or-none': () => 'text that isn’t blank and has no NUL character, or "none"',
  'describe.image-style-not-none': () =>
    'text that isn’t blank, has no NUL character, and isn’t "none" with or without white space around it',
  'describe.one-line': () => 'one line with no control characters or line breaks',
  'describe.path-data': () => 'SVG path data',
  'describe.text-model-fingerprint': () => 'velmora/text-model/<rule>:sha256:<hex>',
  'describe.picture-fingerprint': () => 'velmora/<type>/<rule>:sha256:<hex>',
  'describe.text-style-name': () => 'a text style name',
  'describe.model-node-name': () => 'the name of one of the model’s nodes',
  'describe.stable-id': () => 'an id, such as "title-card"',
  'describe.object-id': () => 'an object’s id',
  'describe.sha256': () => '64 lowercase hexadecimal digits',
  'describe.format-version': () => 'a format version in quotes, such as "1.0"',
  'describe.theme-key': () => 'a theme key, such as "basic"',
  'describe.theme-file-path': () =>
    'a file path that is in the theme’s folder, isn’t hidden, isn’t manifest.json, and isn’t in the previews or example folder',
  'describe.presentation-audio-file': () => 'an audio file in the presentation’s media or generated folder',
  'describe.object-parameter': () => 'an object’s id, a dot, and a parameter, such as "card.opacity"',
  'describe.constraint-id': () => 'an id, such as "look"',
  'describe.guide-id': () => 'an id, such as "guide-a1b2"',
  'describe.presentation-image': () => 'an image in the presentation’s media or generated folder',
  'describe.scheme-name': () => 'a scheme name',
  'describe.scheme-color': () => 'a hex color, such as "#E85D3F", or a brand color, such as "{brand.colors.coral}"',
  'describe.brand-color-name': () => 'a brand color’s name, such as "coral"',
  'describe.step-id': () => 'an id, such as "show-chart"',
  'describe.keyframe-id': () => 'a keyframe’s id, such as "card-settles"',
  'describe.glb': () => 'a GLB’s path relative to the presentation’s folder',
  'describe.supported-image': () =>
    'the path to a supported image file in the presentation’s media or generated folder, such as "media/photo.png"',
  'describe.theme-supported-image': () =>
    'the path to a supported image file in the theme’s folder but not in the previews or example folder',
  'describe.icon-name': () => 'a bundled Lucide icon’s name',
  'describe.nonblank-line': () => 'one line that isn’t blank and has no control characters or line breaks',
  'describe.comment-author-id': () =>
    '"local:" followed by a lowercase UUID, "dropbox:" followed by a Dropbox account id that starts with "dbid:", or "microsoft:" followed by a Microsoft account id that is a lowercase UUID or 16 lowercase hexadecimal digits',
  'describe.nonblank-text': () => 'text that isn’t blank and has no NUL character',
  'describe.well-formed-text': () => 'text with no unpaired surrogate such as \\ud800',
} satisfies Readonly<Record<string, () => string>>;
