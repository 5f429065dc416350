/** Has a picture drawn anew: in a style of the library, without its background, or with a change that is described. */
import './image-authoring.css';
import { text } from '@velmora/core/interface/text/current-text';
import type { Restyle } from '@velmora/core/objects/records/property-values';
import { useRef } from 'react';
import type { StyleEntry } from '../../../../shared/contracts/image-generation.ts';
import type { MenuEntryItem } from '../../../kit/control-props.ts';
import { MenuRow } from '../../../kit/controls/rows.tsx';
import { Spinner } from '../../../kit/controls/spinner.tsx';
import { messageSentence } from '../../../session/failure-sentences.ts';
import { TextButton } from '../rows/text-button.tsx';
import { GenerationBusySlot } from './busy-slot.tsx';
import type { AuthoredImage, ImageAuthoring } from './controller.ts';
import {
  instructionRestyle,
  REMOVED_BACKGROUND,
  restyleLabel,
  restyleMatches,
  restyleOf,
  styleLabel,
} from './restyles.ts';

interface RestyleProps {
  readonly image: AuthoredImage;
  readonly authoring: ImageAuthoring;
}

/** Pictures that were drawn anew can always be given back, also where no model can be used. */
export function RestyleSection({ image, authoring }: RestyleProps) {
  const { context, disabled, generating, target } = authoring;
  const { showAiTools } = context;
  // Without AI tools the section remains only for a picture with a restyle, because its menu then
  // still offers the way back.
  if (!showAiTools && !image.restyle) return null;
  const { removeBackground, describe } = text.imageAuthoring.edit;
  const isObject = target.type === 'image-object';
  const reason = emptyReason(image);
  // Prepared here with the button's label as its name; it is applied only on a press, with no
  // dialog in between.
  const withoutBackground = instructionRestyle(REMOVED_BACKGROUND, true, removeBackground.label);
  // A picture with a prompt shows its progress around the generate button of the prompt rows, so
  // the slot here is busy only for one without a prompt. Removing the background is offered for
  // picture objects, not for backgrounds of slides.
  return (
    <section className={isObject ? 'scene-inspector-section' : undefined} aria-label={text.imageAuthoring.style.label}>
      <div className="scene-inspector-stack">
        <RestyleRow image={image} authoring={authoring} />
        {showAiTools && (
          <GenerationBusySlot busy={generating && image.prompt === undefined}>
            <div className={isObject ? 'scene-pair' : 'scene-inspector-stack'}>
              {isObject && (
                <TextButton
                  {...removeBackground}
                  reason={reason}
                  disabled={disabled}
                  onPress={() => void restyled(authoring, withoutBackground)}
                />
              )}
              <TextButton
                {...describe}
                reason={reason}
                disabled={disabled}
                onPress={() => authoring.open('instruction')}
              />
            </div>
          </GenerationBusySlot>
        )}
      </div>
    </section>
  );
}

/** Why an empty frame can't be drawn anew. */
const emptyReason = ({ file, restyledFrom }: AuthoredImage): string | undefined =>
  (restyledFrom ?? file) === undefined ? messageSentence({ code: 'image-generation.no-source' }) : undefined;

const NONE = 'none';
const CHOOSE = 'choose';
/**
 * The prefix keeps ids of the library apart from the two fixed ones: a style with the id "none"
 * becomes "style:none" and can't be mistaken for taking the style away.
 */
const STYLE = 'style:';

function RestyleRow({ image, authoring }: RestyleProps) {
  const words = text.imageAuthoring.style;
  const { context, disabled, generating, restyling } = authoring;
  // The entries of the last loaded menu, for choose to look up. A ref is enough, as nothing
  // rendered depends on them.
  const styles = useRef<readonly StyleEntry[]>([]);
  // Tests restyling itself, not its restyle, which may be null. While a style is being taken away
  // the row already shows "None" and not the old style.
  const shown = restyling ? restyling.restyle : image.restyle;

  const loadItems = async (): Promise<readonly MenuEntryItem[]> => {
    // Taking the style away needs no model, so the host isn't asked for a list that couldn't be
    // used.
    if (!context.showAiTools) return [{ id: NONE, label: words.none }];
    styles.current = await listedStyles(authoring);
    const entries = styles.current.map(({ id, definition }) => ({
      id: STYLE + id,
      label: styleLabel(definition.name),
      checked: restyleMatches(image.restyle, definition),
      enabled: !generating,
    }));
    // With no styles, or after a failed list, one separator goes as well: "None", separator,
    // "Choose". Unlike the styles, "None" stays enabled during a generation.
    return [
      { id: NONE, label: words.none, checked: !image.restyle },
      ...(entries.length > 0 ? [SEPARATOR, ...entries] : []),
      SEPARATOR,
      { id: CHOOSE, label: words.choose, enabled: !generating },
    ];
  };
  const choose = (id: string): void => {
    if (id === CHOOSE) return authoring.open('library');
    if (id === NONE) return void restyled(authoring, null);
    // An id that isn't among the loaded entries finds nothing, and the choice has no effect.
    const style = styles.current.find((entry) => STYLE + entry.id === id);
    if (style) void restyled(authoring, restyleOf(style.definition));
  };
  return (
    <MenuRow
      label={words.label}
      infoTitle={words.title}
      info={words.info}
      shown={shown ? restyleLabel(shown) : words.none}
      authored={Boolean(shown)}
      mark={restyling && <Spinner label={text.imageStyle.applying} />}
      reason={image.restyle ? undefined : emptyReason(image)} // a style that was left behind can be taken away
      disabled={disabled}
      loadItems={loadItems}
      onChoose={choose}
    />
  );
}

/**
 * Declared below its use, which works because loadItems runs only after the module has been
 * evaluated.
 */
const SEPARATOR = { type: 'separator' } as const;

async function listedStyles({ context }: ImageAuthoring): Promise<readonly StyleEntry[]> {
  try {
    return (await context.bridge.imageStyles({ action: 'list', previews: false })).entries;
  } catch (error) {
    // The failure is reported and the list comes back empty, so the menu still opens with its
    // fixed entries.
    context.onFailure(error);
    return [];
  }
}

/** From a row, where nothing but a notice can tell why it failed. */
async function restyled({ applyRestyle, context }: ImageAuthoring, restyle: Restyle | null): Promise<void> {
  // Callers drop this promise with void, so an error that isn't caught here would end as an
  // unhandled rejection and the author would see nothing.
  try {
    await applyRestyle(restyle);
  } catch (error) {
    context.onFailure(error);
  }
}
