/** Pictures by OpenAI's models. */
import { openAiImageSize } from '@velmora/core/ai/picture-requests/openai-size';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { openAiFacts } from '../providers/error-answers.ts';
import { Refusal } from '../providers/failures.ts';
import { cloudFetch, goodResponse, jsonRequest, readJson } from '../providers/requests.ts';
import type { PictureAccess, PictureRequest } from './picture-request.ts';

/** Asked once, whatever comes: a lost answer has cost already. Fails with a `Refusal`. */
export async function openAiPicture(request: PictureRequest, { key, hosts }: PictureAccess): Promise<Uint8Array> {
  const { model, prompt, aspectRatio, transparent, size, quality = 'auto', sourceImage } = request;
  // All values are strings, because the same fields go out either as JSON or, through `formOf`, as
  // parts of a form.
  const fields = {
    model: model.model,
    prompt,
    size: openAiImageSize(aspectRatio, size),
    quality,
    background: transparent ? 'transparent' : 'opaque',
    output_format: 'png',
    moderation: 'auto',
  };
  const headers = { authorization: `Bearer ${key}` };
  // A source picture makes it an edit, which is sent as a form. The shared headers name no content
  // type, since that of a form needs the boundary that is chosen when it is encoded.
  const asked = sourceImage
    ? cloudFetch(`${hosts.openai}/v1/images/edits`, { method: 'POST', headers, body: formOf(fields, sourceImage) })
    : cloudFetch(`${hosts.openai}/v1/images/generations`, jsonRequest(fields, headers));
  // `asked` is still a promise here: `goodResponse` takes it unawaited, with `openAiFacts` for
  // reading a refusal.
  const body = await readJson(await goodResponse(asked, undefined, openAiFacts));
  if (!body) throw new Refusal(); // it broke off
  const [first] = Array.isArray(body.data) ? (body.data as readonly unknown[]) : [];
  const data = isRecord(first) ? first.b64_json : undefined;
  if (typeof data !== 'string') throw new AuthorError(text.ai.openAi.noImageData);
  // Decoding base64 doesn't throw in Node: characters that don't belong are skipped. A string
  // without usable data therefore shows only as zero bytes, which the next check catches.
  const bytes = Buffer.from(data, 'base64');
  if (bytes.length === 0) throw new AuthorError(text.ai.openAi.emptyImage);
  return bytes;
}

function formOf(fields: Readonly<Record<string, string>>, { mimeType, data }: { mimeType: string; data: string }) {
  const form = new FormData();
  for (const [name, value] of Object.entries(fields)) form.append(name, value);
  // The file name has to fit the type: "image/jpeg" gives "source.jpg", "image/webp" gives
  // "source.webp".
  const extension = mimeType === 'image/jpeg' ? 'jpg' : mimeType.replace('image/', '');
  form.append('image[]', new Blob([Buffer.from(data, 'base64')], { type: mimeType }), `source.${extension}`);
  return form;
}
