/** Pictures that a model of the author makes for a slide. Making one costs money, so a program first asks what it would do. */
import { isLowercaseCanonicalUuid } from '../../base/text/stable-ids.ts';
import { type AgentMethod, toolHints } from '../agent-method.ts';
import { assertKeys, fieldRefusal, optionalField, readBoolean, readId, readRecord } from '../field-checks.ts';
import { requestSchema, resultSchema, textSchema, unionSchema } from '../schemas.ts';

/**
 * Describes the two calls by which a program gets a picture made: one that tells what would
 * happen, and one that spends the token the first gave out. Both carry schemas for what goes in
 * and comes out, and a `check` that turns an unknown value into a typed request or throws a
 * refusal. No picture is made in these methods. The token is the one thing that passes from the
 * first call to the second, so slide, object and restyling have to be settled when the first is
 * made.
 */
export interface PrepareImageRequest {
  readonly slideId: string;
  /** Absent for what lies behind the slide. */
  readonly objectId?: string;
  /** The picture that is there is drawn anew. */
  readonly restyled?: true;
}

/**
 * `status` tells the two forms apart, so a caller must test it before it reads `token` or
 * `reason`. A blocked answer carries no token, and with it nothing that the second call would
 * accept.
 */
export type PreparedImage =
  | {
      readonly status: 'ready';
      readonly token: string;
      readonly provider: string;
      readonly model: string;
      readonly aspectRatio: string;
      /**
       * Spelled with a hyphen here and in the result schema, so code reads it with brackets. Both
       * places must change together.
       */
      readonly 'transparent-background': boolean;
    }
  | { readonly status: 'blocked'; readonly reason: string; readonly running: boolean };

export interface GeneratedImage {
  /** In the media of the presentation. */
  readonly file: string;
  /** `saved`: no slide shows it. */
  readonly status: 'applied' | 'saved';
}

export const PREPARE_IMAGE = {
  kind: 'presentation',
  title: 'See what generating an image would do',
  description:
    'Tells which model would make the image of an image object, or the background image of a slide, and gives the token ' +
    'that images_generate takes. Write the image’s prompt into the presentation first. Costs nothing.',
  hints: toolHints(false, false, true, false),
  inputSchema: requestSchema(
    {
      slideId: textSchema('The slide’s id.'),
      objectId: textSchema('The image object; without it the slide’s background is meant.'),
      restyled: { type: 'boolean', description: 'Redraw the image that is there, as its restyle says.' },
    },
    ['slideId'],
  ),
  resultSchema: unionSchema('What would be done, or why nothing can be.', [
    {
      description: 'The image can be generated.',
      properties: {
        status: { const: 'ready' },
        token: textSchema('What images_generate takes, once and within ten minutes.'),
        provider: textSchema('Who would be paid.'),
        model: textSchema('The model.'),
        aspectRatio: textSchema('The proportions, such as 16:9.'),
        'transparent-background': { type: 'boolean', description: 'Whether the image has no background.' },
      },
    },
    {
      description: 'It can’t be generated now.',
      properties: {
        status: { const: 'blocked' },
        reason: textSchema('Why.'),
        running: { type: 'boolean', description: 'The same image is being generated already.' },
      },
    },
  ]),
  check(params, { at }): PrepareImageRequest {
    const request = readRecord(params, at, 'takes { slideId, objectId?, restyled? }.');
    assertKeys(request, at, ['slideId'], ['objectId', 'restyled']);
    // `restyled: false` means the same as leaving it out. The value is still read as a boolean
    // first, so that a wrong type is refused and not passed over.
    const isRestyled = request.restyled !== undefined && readBoolean(request.restyled, `${at}.restyled`);
    const object = optionalField(request, 'objectId', at, readId);
    // Spreading `false` adds nothing, so the request has `restyled` as `true` or lacks the key.
    // For `{ slideId, restyled: false }` the result is just `{ slideId }`, which is what the type
    // allows.
    return { slideId: readId(request.slideId, `${at}.slideId`), ...object, ...(isRestyled && { restyled: true }) };
  },
} satisfies AgentMethod;

export const GENERATE_IMAGE = {
  kind: 'presentation',
  ai: true,
  cost: 'images',
  title: 'Generate an image',
  description:
    'Has the image made that images_prepare told of, and puts it on its slide as one step that the author can undo. The ' +
    'author pays for it. It takes up to some minutes. When the slide has changed meanwhile, the image is only saved.',
  // The same token never pays for a second image.
  hints: toolHints(true, false, true, true),
  inputSchema: requestSchema({ token: textSchema('The token that images_prepare gave.') }, ['token']),
  resultSchema: resultSchema('The image.', {
    file: textSchema('Its file in the presentation’s media folder.'),
    status: { enum: ['applied', 'saved'], description: 'Whether the slide shows it, or it is only among the media.' },
  }),
  unhurried: true,
  afterLostAnswer: 'The image may still be generated. The same call again waits for it, and pays for no other one.',
  // Looks at the form of the token and no further. Whether it was given out, used or has run out
  // isn't decided here.
  check(params, { at }): { readonly token: string } {
    const { token, ...others } = readRecord(params, at, 'takes { token } from images_prepare.');
    // Putting the record together again gives it a `token` key even when the caller sent none. Its
    // value is then undefined, and the UUID test below has the last word on it.
    assertKeys({ token, ...others }, at, ['token']);
    if (!isLowercaseCanonicalUuid(token))
      throw fieldRefusal(`${at}.token`, 'must be the token images_prepare returned.');
    return { token };
  },
} satisfies AgentMethod;
