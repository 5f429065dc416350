/** What lies behind the objects of a slide: a fill, and a picture on it. */
import { sameData } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import type { Background, BackgroundImage } from '@velmora/core/objects/records/backgrounds';
import type { Crop, Point } from '@velmora/core/objects/records/property-values';
import { shownBackground } from '@velmora/core/scene/slide-facts';
import { SelectRow } from '../../../kit/controls/rows.tsx';
import type { CommitAnswer } from '../../../kit/control-props.ts';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { FillProperty } from '../../../kit/color/fill-rows.tsx';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { NumberField } from '../../../kit/fields/number-field.tsx';
import { fromPercent, toPercent } from '../../../kit/fields/percent.ts';
import { dispatchCommand, offersCommand } from '../../commands/dispatch.ts';
import { takeBackImports } from '../../commands/media-files.ts';
import { bringingIn } from '../../commands/place-media.ts';
import { backgroundOperation, resetBackgroundOperation } from '../../plans/backgrounds.ts';
import { fillInColors } from '../../plans/slide-fill.ts';
import { editorBridge, mediaBridge, runtimeNow } from '../../state/editor-page.ts';
import { useInspector } from '../frame/context.ts';
import { BackgroundImageAuthoring } from '../image-authoring/background.tsx';
import { useCommandEnabled } from '../rows/command-buttons.tsx';
import { useColors } from '../rows/paint.tsx';
import { TextButton } from '../rows/text-button.tsx';
import { chosenSlides, editSlides, previewSlide, shared, useChosenSlides } from './slide-edits.ts';

/**
 * Reads the chosen slides once and hands the result to the rows. `shown` is the background as it
 * appears and `isOwn` says whether the slide has one itself, so a slide can show a background that
 * it doesn't own.
 */
export function BackgroundSection() {
  const { onPreparePanelChange } = useInspector();
  const slides = useChosenSlides((slide) => ({
    id: slide.id,
    shown: shownBackground(slide) ?? {},
    isOwn: Boolean(slide.background),
  }));
  return (
    <InspectorSection title={text.inspector.sections.background} onPrepare={onPreparePanelChange}>
      <FillRows backgrounds={slides.map(({ shown }) => shown)} />
      <ImageRows slides={slides} />
      {slides.length === 1 && <BackgroundImageAuthoring slide={slides[0]!.id} />}
      <ActionsRow slides={slides} />
    </InspectorSection>
  );
}

function FillRows({ backgrounds }: { readonly backgrounds: readonly Background[] }) {
  const { onPreparePanelChange } = useInspector();
  const colors = useColors();
  // A background without a fill counts as null, so slides without one agree with each other and
  // differ from those that have one.
  const fill = shared(backgrounds.map((background) => background.fill ?? null));
  // The preview fills in colours from the current colour values first; a null passes through
  // unchanged.
  return (
    <FillProperty
      {...colors}
      fill={fill.value}
      mixed={fill.mixed}
      defaultColor="background"
      allowNone
      onPrepare={onPreparePanelChange}
      onPreview={(value) => previewSlide('fill', value && fillInColors(value, colors.colorValues))}
      onCommit={(change) => {
        if (!change) return;
        // The change is applied to the fill of each slide in turn, not to the shared one, which
        // has no single value in a mixed selection.
        const changed = (shown: Background) => ({ fill: change(shown.fill ?? null) });
        // `drafted` names the same key as the preview above, which ties the commit to what was
        // tried out.
        void editSlides((slides) => backgroundOperation(slides, changed), { drafted: 'fill' });
      }}
    />
  );
}

interface SlideBackground {
  readonly shown: Background;
  readonly isOwn: boolean;
}

function ImageRows({ slides }: { readonly slides: readonly SlideBackground[] }) {
  const words = text.inspector.slide.background;
  const { title, info, choose, replace } = words.chooseImage;
  // Only a picture with a file counts. One such slide is enough for the button to say that it
  // replaces, and for the rows about its look.
  const images = slides.flatMap(({ shown }) => (shown.image?.file === undefined ? [] : [shown.image]));
  const button = images.length > 0 ? replace : { label: choose, title };
  return (
    <>
      <div className="scene-property-row">
        <span>{words.image}</span>
        <TextButton {...button} info={info} onPress={() => void chooseImage()} />
      </div>
      {images.length > 0 && (
        <ImageLookRows
          images={images}
          onChange={(change, drafted) =>
            editSlides((chosen) => backgroundOperation(chosen, ({ image }) => ({ image: change(image) })), {
              ...(drafted && { drafted }),
            })
          }
        />
      )}
    </>
  );
}

/** Asks for a picture. It lies behind the slides that were selected when the author was asked. */
async function chooseImage(): Promise<void> {
  // The session is noted here and compared after the wait, because the author may open something
  // else while the picker is up.
  const { snapshot } = runtimeNow();
  // Taken before the picker opens and handed to the edit, so selecting other slides in the
  // meantime doesn't move the picture to them.
  const slideIds = chosenSlides(runtimeNow()).map(({ id }) => id);
  // Open editors must be ready for a change before the picker is shown; if they aren't, nothing is
  // asked.
  if (!snapshot || !editorSessions.prepareForChange()) return;
  const { sessionId } = snapshot;
  await bringingIn(async () => {
    const image = await mediaBridge().pickMediaFile({ sessionId, mediaType: 'image' });
    // Stops if nothing was picked or the session is no longer the one that the picture was picked
    // for.
    if (!image || runtimeNow().snapshot?.sessionId !== sessionId) return;
    // Read after the picture was picked, so a cancelled choice doesn't ask for the settings.
    const { backgroundImageOpacity } = (await editorBridge().settingsSnapshot()).appSettings;
    const { file } = image;
    await editSlides((slides) => backgroundOperation(slides, { image: { file } }, backgroundImageOpacity), {
      slideIds,
    });
    // Waits for the edit first, so the import isn't handled while the new background is still
    // pending.
    await takeBackImports([image], sessionId);
  });
}

interface ImageLookRowsProps {
  readonly images: readonly BackgroundImage[];
  /** @param drafted what was tried out before */
  readonly onChange: (change: ImageChange, drafted?: 'opacity') => CommitAnswer;
}

/**
 * Gives only the part of the look that changes, worked out from each slide's own picture.
 */
type ImageChange = (image: BackgroundImage | undefined) => Pick<BackgroundImage, 'opacity' | 'crop'>;

/** How strong the picture is, and which part of it shows. */
export function ImageLookRows({ images, onChange }: ImageLookRowsProps) {
  const words = text.inspector.slide.background;
  // A picture without an opacity counts as 1, which is 100 percent, so it agrees with one that has
  // 1 written out.
  const opacity = shared(images.map((image) => toPercent(image.opacity ?? 1)));
  const position = shared(images.map(({ crop }) => positionOf(crop)));
  // Emptying the opacity field commits 100. The custom position is offered only while it is the
  // shown one, since it describes a focal point that no name fits.
  return (
    <>
      <NumberField
        {...words.opacity}
        {...opacity}
        unit="%"
        digits={2}
        min={0}
        max={100}
        defaultValue={100}
        authored={opacity.mixed || opacity.value !== 100}
        slider
        onPreview={(percent) => previewSlide('opacity', percent === null ? null : fromPercent(percent))}
        onCommit={(percent) => onChange(() => ({ opacity: fromPercent(percent ?? 100) }), 'opacity')}
      />
      <SelectRow<Position | typeof CUSTOM>
        {...words.position}
        {...position}
        options={[
          ...POSITIONS.map(([value]) => ({ value, label: words.position.positions[value] })),
          ...(position.value === CUSTOM ? [{ value: CUSTOM, label: words.position.custom } as const] : []),
        ]}
        onChange={(value) => {
          const focalPoint = POSITIONS.find(([name]) => name === value)?.[1];
          // 'custom' has no point in the list, so choosing it leaves the crop as it is.
          if (!focalPoint) return;
          // Only the focal point moves. Each picture keeps its own scale, and one that wasn't
          // cropped gets a scale of 1.
          void onChange((image) => ({ crop: { scale: image?.crop?.scale ?? 1, focalPoint } }));
        }}
      />
    </>
  );
}

type Position = keyof (typeof text)['inspector']['slide']['background']['position']['positions'];

const CUSTOM = 'custom';
/**
 * Points are fractions of the picture: x runs from 0 at the left to 1 at the right, y from 0 at
 * the top to 1 at the bottom.
 */
const POSITIONS: readonly (readonly [Position, Point])[] = [
  ['center', { x: 0.5, y: 0.5 }],
  ['top', { x: 0.5, y: 0 }],
  ['bottom', { x: 0.5, y: 1 }],
  ['left', { x: 0, y: 0.5 }],
  ['right', { x: 1, y: 0.5 }],
  ['top-left', { x: 0, y: 0 }],
  ['top-right', { x: 1, y: 0 }],
  ['bottom-left', { x: 0, y: 1 }],
  ['bottom-right', { x: 1, y: 1 }],
];

/**
 * No crop means the centre. The point must match an entry exactly: x 0.5 and y 0 is 'top', while x
 * 0.5 and y 0.25 is custom.
 */
function positionOf(crop: Crop | undefined): Position | typeof CUSTOM {
  if (!crop) return 'center';
  return POSITIONS.find(([, point]) => sameData(point, crop.focalPoint))?.[0] ?? CUSTOM;
}

function ActionsRow({ slides }: { readonly slides: readonly SlideBackground[] }) {
  const { applyToAll, resetBackground, removeThemeImage } = text.inspector.slide.background;
  const { label } = text.commands['apply-background-to-all-slides'];
  const canApply = useCommandEnabled('apply-background-to-all-slides');
  // Applying to all needs one slide as the source. With several, the button gets a reason, and a
  // reason alone disables a `TextButton`.
  const isSeveral = slides.length > 1;
  // Removing is offered if at least one slide shows a picture. If none of the pictures has a
  // prompt, the button explains itself with the words for a theme's picture.
  const images = slides.flatMap(({ shown }) => (shown.image?.file === undefined ? [] : [shown.image]));
  const { removeImage } = text.imageAuthoring;
  // One slide with a background of its own is enough for the reset to be available.
  const hasOwn = slides.some(({ isOwn }) => isOwn);
  // Whether the command is offered decides if its button is there at all, and with it the layout;
  // whether it is enabled decides only if it can be pressed.
  const applies = offersCommand('apply-background-to-all-slides');
  return (
    <>
      {images.length > 0 && (
        <TextButton
          label={removeImage.label}
          info={images.some(({ prompt }) => prompt !== undefined) ? removeImage.info : removeThemeImage}
          onPress={() => void editSlides((chosen) => backgroundOperation(chosen, { image: null }))}
        />
      )}
      <div className={applies ? 'scene-pair' : 'scene-inspector-stack'}>
        <TextButton
          label={resetBackground.label}
          info={resetBackground.info}
          reason={hasOwn ? undefined : resetBackground.unavailable}
          onPress={() => void editSlides(resetBackgroundOperation)}
        />
        {applies && (
          <TextButton
            label={label}
            info={applyToAll.info}
            reason={isSeveral ? applyToAll.multipleInfo : undefined}
            disabled={!canApply}
            onPress={() => void dispatchCommand('apply-background-to-all-slides')}
          />
        )}
      </div>
    </>
  );
}
