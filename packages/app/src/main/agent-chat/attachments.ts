/** Pictures on their way to a model: in a format and a size that its provider takes. */
import { attachmentSizeProblem, SHRUNK_TO } from '@velmora/core/ai/attachment-limits';
import type { ContentPart, PictureData } from '@velmora/core/ai/chat-records';
import { CLOUD_PROVIDERS } from '@velmora/core/ai/model-choices/role-choices';
import { providerName } from '@velmora/core/interface/naming/provider-names';
import { text } from '@velmora/core/interface/text/current-text';
import { readFromBytes } from '@velmora/core/media/part-readings';
import { displayedSize, encodedPictureFacts } from '@velmora/core/media/pictures/encoded-pictures';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { HiddenPages } from '@velmora/shell/desktop-shell';
import type { AgentAttachmentRecord } from '../../shared/contracts/agent-chat.ts';
import { pictureDrawnAlone } from '../media/redraw-picture.ts';

/**
 * The record that the chat keeps of an attachment, together with the picture's encoded bytes.
 */
export interface AttachedPicture extends AgentAttachmentRecord {
  readonly bytes: Uint8Array;
}

/** @throws an `AuthorError` for what is no picture, or too much for the provider */
export async function picturesForModel(
  hiddenPages: HiddenPages,
  provider: string,
  pictures: readonly AttachedPicture[],
): Promise<readonly ContentPart[]> {
  const parts: (ContentPart & PictureData)[] = [];
  for (const picture of pictures) {
    // A provider without an entry in SHRUNK_TO gives undefined, which fittedPicture takes as no
    // limit.
    const { mimeType, bytes } = await fittedPicture(hiddenPages, SHRUNK_TO[provider], picture);
    parts.push({ type: 'image', mimeType, data: Buffer.from(bytes).toString('base64') });
  }
  // Sizes count base64 characters, as that is what gets sent: 3,000 bytes become 4,000 characters.
  // The parts are in the order of the pictures, so the index finds the name. Measuring after the
  // shrinking means that a large photo is refused only if it is still too much.
  const sizes = parts.map(({ data }, index) => ({ name: pictures[index]!.name, characters: data.length }));
  const problem = attachmentSizeProblem(provider, sizes);
  if (!problem) return parts;
  // Finding it in the list narrows the plain string to a provider that has a name. Another one is
  // spoken of in general words.
  const cloud = CLOUD_PROVIDERS.find((each) => each === provider);
  const service = cloud ? providerName(cloud) : text.agent.anyService;
  const { attachment, megabytes } = problem;
  throw new AuthorError(
    attachment === undefined
      ? text.agent.attachmentsSize(service, megabytes)
      : text.agent.attachmentSize(attachment, service, megabytes),
  );
}

async function fittedPicture(
  hiddenPages: HiddenPages,
  longest: number | undefined,
  { name, mimeType, bytes }: AttachedPicture,
): Promise<Pick<AttachedPicture, 'bytes'> & { readonly mimeType: string }> {
  // The type that was claimed isn't enough: the bytes must read as a picture of that type, or the
  // author is told which attachment is wrong.
  const facts = readFromBytes(encodedPictureFacts(bytes.length, mimeType), bytes);
  if (!facts) throw new AuthorError(text.agent.attachmentType(name));
  const { width, height } = displayedSize(facts);
  // With a limit of 2000, a picture of 4000 by 3000 gets scale 0.5 and becomes 2000 by 1500.
  // Without a limit the scale is infinite.
  const scale = (longest ?? Infinity) / Math.max(width, height);
  // Pictures are never enlarged. One that fits keeps its own bytes and type, also a GIF.
  if (scale >= 1) return { mimeType, bytes };
  // At least one pixel has to remain: 8000 by 1 at scale 0.25 would otherwise round to a height of
  // 0.
  const size = { width: Math.max(1, Math.round(width * scale)), height: Math.max(1, Math.round(height * scale)) };
  // A GIF that is redrawn becomes a PNG, and the returned type must say so, or it wouldn't match
  // the bytes.
  const drawnMime = mimeType === 'image/gif' ? 'image/png' : mimeType;
  return {
    mimeType: drawnMime,
    bytes: await pictureDrawnAlone(hiddenPages, { bytes, mime: mimeType, drawnMime }, size),
  };
}

/** Each request repeats all pictures of the conversation, and a slide with photos is six times as large as a PNG. */
export async function asJpeg(hiddenPages: HiddenPages, { mimeType, data }: PictureData): Promise<PictureData> {
  const bytes = Buffer.from(data, 'base64');
  // Only a PNG is converted. Other types, and a PNG that can't be read, go on as they came.
  const facts =
    mimeType === 'image/png' ? readFromBytes(encodedPictureFacts(bytes.length, mimeType), bytes) : undefined;
  if (!facts) return { mimeType, data };
  const source = { bytes, mime: mimeType, drawnMime: 'image/jpeg' } as const;
  // Drawn at its displayed size, so only the format changes and not the scale.
  const drawn = await pictureDrawnAlone(hiddenPages, source, displayedSize(facts));
  return { mimeType: 'image/jpeg', data: Buffer.from(drawn).toString('base64') };
}
