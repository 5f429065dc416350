/** A slide of a joined presentation: its scene, the scene that its last click leaves, and what they depend on. */
import type { ActionLengths } from '../animation/records.ts';
import { NO_ACTIONS } from '../animation/steps/action-lengths.ts';
import { Carried, lazily, Memo } from '../base/caches/carried.ts';
import { domainHash } from '../base/digests.ts';
import { MAX_PRESENTATION_ANIMATION_TIME } from '../base/limits.ts';
import { preparedResourceKey } from '../base/names/resource-keys.ts';
import type { LayoutAdvice, ResourceLookup } from '../scene/advice/advice-record.ts';
import { slideAdvice } from '../scene/advice/slide-advice.ts';
import type { DeckContext } from '../scene/build/slide-context.ts';
import { buildSlideScene } from '../scene/build/slide-scene.ts';
import type { ResolvedSlide } from '../scene/resolution-types.ts';
import { sceneResources } from '../scene/scene-resources.ts';
import type { SlideScene } from '../scene/types.ts';
import type { ThemeMaster } from '../themes/records.ts';
import type { RenderDependencies } from './files.ts';
import { boundScene } from './readiness.ts';
import type { RenderMemo } from './render-memo.ts';
import { type RigBinding, slideActions } from './slide-rigs.ts';

export interface JoinedSlide {
  readonly slideId: string;
  /** Without its notes: it may have been drawn when they were others. */
  readonly slide: Omit<ResolvedSlide, 'notes'>;
  readonly scene: SlideScene;
  /** Built when it is first read. */
  readonly finalScene: SlideScene;
  readonly sceneRevision: string;
  /** Changes with any font and with any file that the slide shows. */
  readonly resources: string;
  /** What reads badly although it is drawn as the author said. Looked for when it is first read. */
  readonly layoutIssues: readonly LayoutAdvice[];
  /** Its models that have been read. */
  readonly models?: RigBinding;
  /** How long the Actions of its models last. */
  readonly actions: ActionLengths;
  /** Some of its files haven't been read yet, or are being looked at again. */
  readonly arriving?: true;
  readonly checking?: true;
}

/** What all slides of a presentation share. */
export interface JoinedDeck {
  readonly deck: DeckContext;
  readonly master: ThemeMaster;
  readonly memo?: RenderMemo | undefined;
  readonly resourceOf: ResourceLookup;
}

type GivenSlide = Omit<JoinedSlide, 'finalScene' | 'sceneRevision' | 'layoutIssues' | 'actions'>;

const joined = new Memo<SlideScene, JoinedSlide>();

/** The very same record while nothing changes that it depends on. */
export function joinedSlide(shared: JoinedDeck, given: GivenSlide): JoinedSlide {
  const { deck, master, memo } = shared;
  const { scene, slide, resources, models, arriving, checking } = given;
  const depends = [deck, master, memo, slide, resources, models, arriving, checking];
  return joined.get<unknown[]>(scene, () => joinedAnew(shared, given), ...depends);
}

function joinedAnew(shared: JoinedDeck, given: GivenSlide): JoinedSlide {
  const { slide, scene, resources, models } = given;
  const actions = models ? slideActions(slide, models) : NO_ACTIONS;
  const finalScene = lazily(() => finalSlideScene(shared, { ...given, actions }));
  return {
    ...given,
    actions,
    sceneRevision: sceneRevision(scene),
    get finalScene() {
      return finalScene();
    },
    get layoutIssues() {
      return advice.get<unknown[]>(scene, () => slideAdvice(slide, scene, shared.resourceOf), slide, resources);
    },
  };
}

const advice = new Memo<SlideScene, readonly LayoutAdvice[]>();

const revisions = new Carried<SlideScene, string>();
let lastRevision = 0;

/** Scenes are never changed, so another revision is another scene. */
function sceneRevision(scene: SlideScene): string {
  let revision = revisions.get(scene);
  if (revision === undefined) revisions.set(scene, (revision = String(++lastRevision)));
  return revision;
}

// The last moment

/** The slide once every step has played. Without animation that is the very scene it begins with. */
function finalSlideScene(
  { deck, master, memo }: JoinedDeck,
  { slide, scene, models, actions }: Pick<JoinedSlide, 'slide' | 'scene' | 'models' | 'actions'>,
): SlideScene {
  if (slide.steps.length === 0 && !slide.initial) return scene;
  const last = slide.steps.at(-1);
  const moment = last ? { stepId: last.id, time: MAX_PRESENTATION_ANIMATION_TIME } : { stepId: null, time: 0 };
  const resolution = boundScene(slide, deck, master, { memo, rigs: models }, 'final scene', () =>
    buildSlideScene(deck, slide, master, { moment, actions, ...(models && { rigs: models.rigs }) }),
  );
  return resolution.status === 'ready' ? resolution.scene : scene;
}

// Files

export function resourceLookup({ records }: Pick<RenderDependencies, 'records'>): ResourceLookup {
  const byKey = lazily(() => new Map(records.map((record) => [record.key, record])));
  return (reference, kind) => byKey().get(preparedResourceKey(reference, kind));
}

type SceneRevisions = (scene: SlideScene) => string;

const summed = new Memo<RenderDependencies['records'], SceneRevisions>();

/** Sums up the files that each scene depends on: all fonts, and what it shows. */
export function sceneResourceRevisions({ records }: Pick<RenderDependencies, 'records'>): SceneRevisions {
  return summed.get(records, () => {
    const revisionOf = newRevisions(records);
    const known = new Memo<SlideScene, string>();
    return (scene) => known.get(scene, revisionOf);
  });
}

function newRevisions(records: RenderDependencies['records']): SceneRevisions {
  const byKey = new Map(records.map((record, index) => [record.key, index]));
  const fonts = records.flatMap(({ kind }, index) => (kind === 'font' ? [index] : []));
  // Most slides of a presentation show the same files: none but the fonts.
  const revisions = new Map<string, string>();
  return (scene) => {
    const shown = sceneResources(scene).flatMap(({ reference, kind }) => {
      return byKey.get(preparedResourceKey(reference, kind)) ?? [];
    });
    const used = [...new Set([...fonts, ...shown])].sort((a, b) => a - b);
    const known = revisions.get(used.join());
    if (known !== undefined) return known;
    const revision = domainHash(
      'velmora-slide-resources-v1',
      used.flatMap((index) => [records[index]!.key, records[index]!.revision]),
    );
    revisions.set(used.join(), revision);
    return revision;
  };
}
