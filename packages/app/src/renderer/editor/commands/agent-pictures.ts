/** Pictures that go with a request to the agent. Those that its provider wouldn't take are refused at once. */
import { attachmentSizeProblem, SHRUNK_TO } from '@velmora/core/ai/attachment-limits';
import { CLOUD_PROVIDERS, KEY_OF } from '@velmora/core/ai/model-choices/role-choices';
import { text } from '@velmora/core/interface/text/current-text';
import { AGENT_PICTURE_TYPES } from '../../../shared/contracts/agent-chat.ts';
import { failureSentence } from '../../session/failure-sentences.ts';
import { showNotice } from '../../session/notices.ts';
import { agentNow, changeComposer, type ComposerPicture, type ComposerPlace } from '../state/agent-chat.ts';
import { runtimeNow } from '../state/editor-page.ts';

/**
 * Sizes are compared in base64 characters, the form in which pictures are kept, and not in bytes
 * of the file.
 */
interface Sized {
  readonly name: string;
  readonly characters: number;
}

/** Why the provider won't take them, or null. */
function attachmentSizeRefusal(provider: string | null, attachments: readonly Sized[]): string | null {
  const problem = attachmentSizeProblem(provider, attachments);
  if (!problem) return null;
  const { attachmentSize, attachmentsSize, anyService } = text.agent;
  // The search narrows a plain string to a name that KEY_OF knows. No provider, or one outside
  // that list, is called by the general words for a service.
  const cloud = CLOUD_PROVIDERS.find((each) => each === provider);
  const service = cloud ? text.settings.providers[KEY_OF[cloud]] : anyService;
  const { attachment, megabytes } = problem;
  // A problem without an attachment concerns all of them together, so the sentence names no file.
  return attachment === undefined
    ? attachmentsSize(service, megabytes)
    : attachmentSize(attachment, service, megabytes);
}

const shownSession = () => runtimeNow().snapshot?.sessionId;

/** @param sessionId the presentation they are for: the window may show another one by the time they are read */
export async function attachPictures(
  place: ComposerPlace,
  files: readonly File[],
  sessionId = shownSession(),
): Promise<void> {
  // Read once, so that all files of one call are measured against the same provider, even if
  // another model is chosen meanwhile.
  const provider = agentNow().chat?.model?.provider ?? null;
  const kept: ComposerPicture[] = [];
  for (const file of files) {
    try {
      // Pictures kept so far aren't in the composer yet. They are added here, or several files
      // that fit singly could be too much together.
      const picture = await takenPicture(file, provider, [...agentNow().composers[place].pictures, ...kept]);
      if (typeof picture === 'string') showNotice(picture);
      else kept.push(picture);
    } catch (error) {
      showNotice(failureSentence(error, runtimeNow().snapshot), 'transient', { failure: true });
    }
  }
  // Nobody will show these pictures after a change of presentation, so their object URLs are
  // released here.
  if (sessionId !== shownSession()) {
    for (const { url } of kept) URL.revokeObjectURL(url);
  } else if (kept.length > 0) {
    // The composer is read again, because pictures may have been added or removed there while the
    // files were read.
    changeComposer(place, { pictures: [...agentNow().composers[place].pictures, ...kept] });
  }
}

/** Or why not. */
async function takenPicture(
  file: File,
  provider: string | null,
  others: readonly ComposerPicture[],
): Promise<ComposerPicture | string> {
  const name = file.name || text.agent.view.pastedPicture;
  const mimeType = AGENT_PICTURE_TYPES.find((type) => type === file.type);
  if (!mimeType) return text.agent.attachmentType(name);
  const longest = provider === null ? undefined : SHRUNK_TO[provider];
  // Base64 takes 4 characters for each 3 bytes begun: 10 bytes give 4 * 4 = 16. The size is thus
  // known before the file is read.
  const own = { name, characters: 4 * Math.ceil(file.size / 3) };
  const sizes = (pictures: readonly ComposerPicture[]): readonly Sized[] =>
    pictures.map((picture) => ({ name: picture.name, characters: picture.data.length }));
  const sentAsTheyAre = sizes(others.filter(({ isShrunk }) => !isShrunk));
  // Whether a picture gets shrunk is known only once it is decoded. Where the provider has a
  // longest side, this first check therefore names no provider and counts every picture in full.
  const refusal =
    longest === undefined
      ? attachmentSizeRefusal(provider, [...sentAsTheyAre, own])
      : attachmentSizeRefusal(null, [...sizes(others), own]);
  if (refusal !== null) return refusal;

  // A file can claim a picture type and still not decode. It gets the same answer as a wrong type.
  const drawn = await createImageBitmap(file).catch(() => null);
  if (!drawn) return text.agent.attachmentType(name);
  const isShrunk = longest !== undefined && Math.max(drawn.width, drawn.height) > longest;
  drawn.close();
  // Now it is known that this picture goes as it is, so it counts against the provider's own
  // limits, with the others that aren't shrunk.
  const late = isShrunk ? null : attachmentSizeRefusal(provider, [...sentAsTheyAre, own]);
  if (late !== null) return late;
  return { name, mimeType, data: await base64Of(file), isShrunk, url: URL.createObjectURL(file) };
}

function base64Of(file: Blob): Promise<string> {
  return new Promise((settle, fail) => {
    const reader = new FileReader();
    // Cuts the head of the data URL up to its first comma: "data:image/png;base64,AAAA" becomes
    // "AAAA".
    reader.addEventListener('load', () => settle((reader.result as string).replace(/^[^,]*,/, '')));
    reader.addEventListener('error', () => fail(reader.error ?? new Error('The file can’t be read')));
    reader.readAsDataURL(file);
  });
}

export function removePicture(place: ComposerPlace, picture: ComposerPicture): void {
  URL.revokeObjectURL(picture.url);
  changeComposer(place, { pictures: agentNow().composers[place].pictures.filter((each) => each !== picture) });
}
