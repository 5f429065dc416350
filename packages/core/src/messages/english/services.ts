/**
 * The command-line tool, coding agents, exports, image generation and publishing.
 */
import { englishChoice, type Numbers, type Sentences, type Texts, thisComputer } from './words.ts';

/**
 * Gives the English text for failures and requests from formatting, the agent connection, image
 * generation, style files and publishing. Most entries are fixed sentences, yet they are functions
 * too, so a caller treats them like those that fill in a name or number. `thisComputer()` runs
 * when the message is worded, not when the module loads. Some limits are typed into the text, such
 * as the 4 GB for an upload, and must be changed by hand if the limit changes. Others are passed
 * in: a `limit` of 1 gives "at most 1 presentation", 3 gives "at most 3 presentations".
 */
export const serviceMessages = {
  'work.too-much': () => 'This takes too long or needs too much memory. Try something smaller or simpler.',
  'format-command.unreadable': () => 'The presentation couldn’t be read.',
  'format-command.layout-failed': () => 'The slides couldn’t be laid out with their theme.',
  'format-command.changed': () => 'The presentation changed while it was being formatted. Format it again.',
  'outside.no-program': ({ name }: Texts<'name'>) =>
    `No application on ${thisComputer()} opened “${name}”. Choose one for it in the system’s settings, then try again.`,
  'agent.endpoint-failed': () => 'VelMora couldn’t open its connection for coding agents. Restart VelMora.',
  'output.files-changed': () => 'One of the presentation’s files changed while it was being read. Try again.',
  'image-generation.no-prompt': () => 'Add a prompt.',
  'image-generation.no-style': () => 'Choose a style to restyle the image.',
  'image-generation.no-source': () => 'Generate or choose an image first.',
  'image-generation.picture-code': ({ id }: Texts<'id'>) =>
    `VelMora can’t generate or restyle image ${id} because the image is made from code.`,
  'image-generation.no-transparency': ({ model, providers }: { model: string; providers: readonly string[] }) =>
    `The image model “${model}” can’t make a transparent background. Choose an image model from ${englishChoice(providers)}. The image model you choose needs a key from its provider.`,
  'image-styles.invalid-file': () =>
    'This isn’t a styles file VelMora reads. Choose a file exported from the style library.',
  'image-styles.empty-file': () => 'A styles file needs at least one style.',
  'publication.invalid-request': () => 'Invalid publication request.',
  'publication.upload-limit': () => 'This presentation is too large to publish. The limit is 4 GB.',
  'publication.page-limit': () =>
    'This presentation is too large to publish. Skip slides or remove animated 3D models, then publish.',
  'publication.file-list-limit': () => 'This presentation has too many files to publish.',
  'publication.sign-in': () => 'Sign in to VelMora to publish.',
  'publication.sign-in-again': () => 'Sign in to VelMora again to publish.',
  'publication.invalid-account': () => 'Invalid VelMora account.',
  'publication.verify-email': () => 'Verify your VelMora email to publish.',
  'publication.account-verification-unavailable': () => 'The account service is unavailable. Try again.',
  'publication.post-required': () => 'Use POST for publication requests.',
  'publication.upload-id-used': () => 'This upload was already used. Publish again.',
  'publication.upload-unavailable': () => 'This upload is no longer available. Publish again.',
  'publication.upload-expired': () => 'This upload expired. Publish again.',
  'publication.upload-incomplete': () => 'The presentation couldn’t finish uploading. Publish again.',
  'publication.edition-refused': () =>
    'This version of VelMora can’t publish this presentation. Update VelMora, then publish again.',
  'publication.font-unavailable': ({ family }: Texts<'family'>) =>
    `The publishing service doesn’t have the ${family} font yet. Publish again later.`,
  'publication.player-unavailable': () =>
    'The publishing service doesn’t accept presentations from this version of VelMora. Use a released version to publish.',
  'publication.unavailable': () => 'The publishing service is unavailable. Try again.',
  'publication.changed': () => 'This account’s published presentations changed. Choose “Refresh”, then try again.',
  'publication.invalid-presentation': () => 'Invalid presentation identity.',
  'publication.capacity': ({ limit }: Numbers<'limit'>) =>
    `This account can publish at most ${limit} ${limit === 1 ? 'presentation' : 'presentations'}. Delete a view link to publish another.`,
} satisfies Sentences;
