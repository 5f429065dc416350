/**
 * The steps in which Meshy makes a model, each paid for by itself: a picture of its front, the model, a rig for a
 * character, and Actions for the rig.
 */
import { basename } from 'node:path';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { HiddenPages } from '@velmora/shell/desktop-shell';
import { readStableFileSnapshot } from '@velmora/storage/files/stable-reads';
import type { ModelPreview } from '../../../shared/contracts/model-sheet.ts';
import { nameByContent } from '../../media/file-kinds.ts';
import { containedMediaFile } from '../../media/media-files.ts';
import type { CleanUpRequest, WantedAction } from '../../workers/model-worker/clean-up-request.ts';
import { originalForProvider, Originals } from '../pictures/originals.ts';
import type { SavedModel } from './keep-model.ts';
import { type FinishedTask, type MeshyClient, NoResultError, recordOf, type RunOptions } from './meshy-client.ts';
import { hasExpired, type ServiceRecord, serviceRecordOf, withTask } from './service-record.ts';

export interface ModelStep {
  readonly client: MeshyClient;
  readonly options: RunOptions;
  /** The folder of the presentation. */
  readonly root: string;
  /**
   * Called inside the callback that `client.run` gets, once the result is downloaded. The record
   * is the one that goes with the made file, so that a later step can find the task again.
   */
  readonly keep: (made: CleanUpRequest, record: ServiceRecord) => Promise<SavedModel>;
}

export interface PaidModel extends SavedModel {
  readonly credits: number;
}

// The picture

const FRONT = 'The whole subject is seen straight from the front, upright and centered, with nothing cut off.';
const GROUND = 'It stands alone before a plain light gray background, in soft even light, without shadows or text.';

export function meshyTextToImage(
  { client, options }: Pick<ModelStep, 'client' | 'options'>,
  { prompt, character }: { readonly prompt: string; readonly character: boolean },
): Promise<ModelPreview> {
  // The prompt is closed with exactly one full stop so that the fixed sentences can follow it: " a
  // red fox! " becomes "a red fox." Only one closing mark is replaced, and a question mark stays,
  // with the stop after it.
  const asked = {
    ai_model: 'nano-banana-pro',
    prompt: `${prompt.trim().replace(/[.!]?$/, '.')} ${FRONT} ${GROUND}`,
    ...(character && { pose_mode: 't-pose' }),
  };
  return client.run(
    '/openapi/v1/text-to-image',
    asked,
    async ({ id, expires, credits, answer }) => {
      // The answer is unchecked data. Anything but an array gives no address, and `required` then
      // throws instead of asking for a download of nothing. Of several pictures only the first is
      // taken.
      const [address] = Array.isArray(answer.image_urls) ? (answer.image_urls as readonly unknown[]) : [];
      const bytes = await client.download(required(address, "Meshy's picture task returned no picture"));
      const { mime } = nameByContent('preview.png', bytes.subarray(0, 16)).type;
      const image = { mimeType: mime, data: Buffer.from(bytes).toString('base64') };
      // The id of the task stands for the picture: `meshyImageTo3d` hands it back as
      // `input_task_id`, so the picture needn't be sent again. Without an expiry the key is left
      // out, not set to undefined.
      return { imageId: id, ...(expires !== undefined && { expires }), credits, image };
    },
    options,
  );
}

// The model

export type ModelSource =
  | { readonly imageId: string }
  | {
      /** Its path in the folder. */
      readonly image: string;
      /**
       * The image is read relative to this folder and must lie within it. It need not be the
       * presentation's own `root`: a picture of the theme comes with the theme's folder.
       */
      readonly folder: string;
      readonly hiddenPages: HiddenPages;
    };

/** The same for all models: as many corners as slides bear well, and materials that take light. */
const BUILT_LIKE = {
  ai_model: 'latest',
  topology: 'triangle',
  should_remesh: true,
  target_polycount: 60_000,
  should_texture: true,
  enable_pbr: true,
};

export async function meshyImageTo3d(
  { client, options, keep }: ModelStep,
  { name, character, source }: { readonly name: string; readonly character: boolean; readonly source: ModelSource },
): Promise<PaidModel> {
  // A picture from a file is read, checked and encoded here, before `client.run`, so one that
  // can't be used fails before the task is asked for.
  const from = 'imageId' in source ? { input_task_id: source.imageId } : { image_url: await pictureAddress(source) };
  return client.run(
    '/openapi/v1/image-to-3d',
    { ...from, ...BUILT_LIKE, pose_mode: character ? 't-pose' : '' },
    async (task) => {
      const { glb } = recordOf(task.answer.model_urls);
      const made = await client.download(required(glb, "Meshy's model task returned no GLB"));
      // The record starts empty because this is a new model: it has no rig yet, and nothing of an
      // earlier file may cling to it.
      return paidModel(task, keep({ kind: 'built', name, source: made }, withTask({}, 'model', task)));
    },
    options,
  );
}

/**
 * Checked before `originalForProvider`, which would draw other readable kinds as PNG. Here they
 * are refused instead, with a sentence that names the file.
 */
const BUILT_FROM = ['image/png', 'image/jpeg', 'image/webp'];

async function pictureAddress({ image, folder, hiddenPages }: Extract<ModelSource, { image: string }>) {
  // No digest is expected here, so whatever the file holds now is taken. The limits of `read`
  // still hold: not empty, and within 20 MB.
  const { bytes } = await new Originals().read(folder, image);
  const { mime } = nameByContent(image, bytes.subarray(0, 16)).type;
  if (!BUILT_FROM.includes(mime)) throw new AuthorError(text.agent.meshy.pictureType(basename(image)));
  const { mimeType, data } = await originalForProvider(bytes, image, hiddenPages);
  // The type must come from the same answer as the data, since the picture may have been redrawn.
  return `data:${mimeType};base64,${data}`;
}

// The rig

const MOST_MODEL_BYTES = 2 ** 27;

async function modelBytes(root: string, file: string): Promise<Uint8Array> {
  const path = await containedMediaFile(root, file);
  return (await readStableFileSnapshot(path, MOST_MODEL_BYTES, 'Model', { containmentRoot: root })).bytes;
}

/**
 * Only an ending is cut, in any case: "models/Fox.GLB" gives "Fox", while "fox.glb.bak" stays
 * whole.
 */
const modelName = (file: string): string => basename(file).replace(/\.glb$/i, '');

const RIG_ACTIONS = [
  ['Walk', 'walking_glb_url'],
  ['Run', 'running_glb_url'],
] as const;

export async function meshyRig(
  { client, options, root, keep }: ModelStep,
  {
    file,
    height,
    name = `${modelName(file)}-rigged`,
  }: {
    readonly file: string;
    /** In meters. */
    readonly height: number;
    readonly name?: string;
  },
): Promise<PaidModel> {
  const record = await serviceRecordOf(root, file);
  // A task without an expiry counts as still there. Only when there is no task, or its time is
  // over, is the whole file sent, which base64 makes a third larger.
  const isThere = record.model !== undefined && !hasExpired(record['model-expires']);
  const source = isThere
    ? { input_task_id: record.model }
    : { model_url: `data:model/gltf-binary;base64,${Buffer.from(await modelBytes(root, file)).toString('base64')}` };
  return client.run(
    '/openapi/v1/rigging',
    { ...source, height_meters: height },
    async (task) => {
      const { rigged_character_glb_url: rigged, basic_animations: basic } = recordOf(task.answer.result);
      const made = await client.download(required(rigged, "Meshy's rigging returned no model"));
      // Walk and Run are extras: one without an address is left out, and the rig is kept all the
      // same. Only the missing character itself is an error.
      const actions = RIG_ACTIONS.flatMap(([action, key]) => {
        const address = recordOf(basic)[key];
        return typeof address === 'string' ? [{ name: action, address }] : [];
      });
      // Fetched side by side, but in the order of `RIG_ACTIONS`. If one download fails, the step
      // fails before anything is kept.
      const sources = await Promise.all(
        actions.map(async (action) => ({ name: action.name, source: await client.download(action.address) })),
      );
      // The model's entries stay in the record, while `withTask` replaces the rig's id together
      // with its expiry, so an old date never stands beside a new task.
      return paidModel(
        task,
        keep({ kind: 'rigged', name, source: made, actions: sources }, withTask(record, 'rig', task)),
      );
    },
    options,
  );
}

// Actions

export async function meshyAnimate(
  { client, options, root, keep }: ModelStep,
  {
    file,
    actions,
    name = modelName(file),
    loop = [],
  }: {
    readonly file: string;
    /** Of Meshy's library. */
    readonly actions: readonly number[];
    readonly name?: string;
    /** Those that are closed on their cycle. */
    readonly loop?: readonly number[];
  },
): Promise<PaidModel> {
  const record = await serviceRecordOf(root, file);
  const { rig, 'rig-expires': expires } = record;
  const { notRigged, rigDeleted } = text.agent.meshy;
  if (rig === undefined) throw new AuthorError(notRigged(basename(file)));
  // `expires` is set here, because `hasExpired` is false for undefined. The first ten characters
  // of an ISO time are its day.
  if (hasExpired(expires)) throw new AuthorError(rigDeleted(expires!.slice(0, 10)));
  const model = await modelBytes(root, file); // nobody knows where it is when Meshy is done
  const library = await client.libraryActions().catch(() => []); // without it they keep the names that Meshy's file has
  // One entry for each id, in the order of `action_ids`, even when nothing is known of it. With
  // actions [4, 9], loop [9] and a library that knows only 4 as "Wave", this gives [{ name: 'Wave'
  // }, { loop: true }].
  const wanted = actions.map((id): WantedAction => {
    const name = library.find((each) => each.id === id)?.name;
    return { ...(name !== undefined && { name }), ...(loop.includes(id) && { loop: true }) };
  });
  return client.run(
    '/openapi/v1/animations',
    { rig_task_id: rig, action_ids: actions },
    async (task: FinishedTask) => {
      const { animation_glb_url: animated } = recordOf(task.answer.result);
      const made = await client.download(required(animated, "Meshy's animation returned no model"));
      // Both files go on: the animated one from Meshy, and the model as it was read before the
      // task began. The record is passed unchanged, since the same rig serves further Actions.
      return paidModel(task, keep({ kind: 'animated', name, source: made, model, actions: wanted }, record));
    },
    options,
  );
}

/**
 * Waits for the saving, so a step gives its answer only once the model is kept, and a failure to
 * keep it fails the step.
 */
const paidModel = async ({ credits }: FinishedTask, saved: Promise<SavedModel>): Promise<PaidModel> => ({
  ...(await saved),
  credits,
});

function required(address: unknown, missing: string): string {
  if (typeof address !== 'string') throw new NoResultError(missing);
  return address;
}
