/** A colour of the author's own, by sliders, by digits, from the clipboard or from a point of the screen. */
import { Ellipsis, Pipette } from 'lucide';
import { useEffect, useRef, useState, type KeyboardEvent, type PointerEvent } from 'react';
import { canonicalHexColor, hexColorDigits } from '@velmora/core/base/colors/colors';
import { clamp } from '@velmora/core/base/numbers/rounding';
import { text } from '@velmora/core/interface/text/current-text';
import { IconButton } from '../controls/icon-button.tsx';
import { placeBelow, useMenus } from '../controls/menu-service.ts';
import { Refusal } from '../controls/refusal.tsx';
import { useFieldDraft } from '../fields/field-draft.ts';
import { fieldKey } from '../fields/field-keys.ts';
import { framePreview } from '../fields/frame-preview.ts';
import { IntegerField } from '../fields/integer-field.tsx';
import { useFieldSession } from '../fields/use-field-session.ts';
import { useLatest } from '../latest.ts';
import { copyColor, pastedColor } from './color-clipboard.ts';
import type { ColorButtonProps } from './color-props.ts';
import { hexOf, pickedHex, type PickedColor } from './hsv.ts';

/**
 * Where the sliders stand when there is no colour to read. It is opaque, so the opacity slider
 * starts at its upper end.
 */
const BLACK: PickedColor = { hue: 0, saturation: 0, brightness: 0, opacity: 1 };

interface CustomColorProps {
  /** `null` when nothing is chosen that has a colour. */
  readonly hex: string | null;
  /**
   * Takes opacity out of the picker: its slider and percent field are gone, and more than six hex
   * digits are refused.
   */
  readonly opaque: boolean;
  readonly onPreview: (hex: string | null) => void;
  readonly onCommit: (hex: string) => void;
  readonly onEditorSessionChange?: ColorButtonProps['onEditorSessionChange'];
}

/**
 * Keeps the colour being tried as slider values and gives hex digits to its owner. Moving
 * something shows a preview through `show`; letting go, or finishing a field, writes through
 * `commit`. The owner's new `hex` then comes back as a prop and is compared with what the sliders
 * already hold.
 */
export function CustomColor(props: CustomColorProps) {
  const { hex, opaque } = props;
  // The preview below is made once and outlives many renders, so it reads the callbacks through
  // this; props captured on the first render would go stale.
  const latest = useLatest(props);
  const [color, setColor] = useState(() => pickedHex(hex ?? '') ?? BLACK);
  // The `hex` that was last taken over. Comparing it during the render, not in an effect, lets
  // React start again with the new colour before the old one is painted.
  const [known, setKnown] = useState(hex);
  // The sliders keep the hue of a grey, which its digits don't tell.
  if (known !== hex) {
    setKnown(hex);
    // After a commit from here the same digits come back, and the sliders stay exactly as they
    // were. Other digits replace them, with the present colour lending its hue where they have
    // none. Without a colour, or with digits that can't be read, the sliders stay put.
    if (hex !== null && hex !== hexOf(color)) setColor(pickedHex(hex, color) ?? color);
  }
  const [preview] = useState(() => framePreview<string>((next) => latest.current.onPreview(next)));
  // Closing the picker ends the preview, even in the middle of a drag.
  useEffect(() => () => preview.end(), [preview]);

  // Set when a change is shown and cleared when it is committed. It tells a slider that was moved
  // from one that merely had the focus.
  const isTried = useRef(false);
  // Merges one or two parts into the colour and leaves the rest: a new hue keeps the opacity.
  const show = (part: Partial<PickedColor>) => {
    const next = { ...color, ...part };
    isTried.current = true;
    setColor(next);
    preview.show(hexOf(next));
  };
  // The flag goes down first, so the key or pointer event that follows doesn't write the same
  // colour again. The preview is ended only after the commit, so it isn't taken back before the
  // colour is written.
  const commit = (next: PickedColor) => {
    isTried.current = false;
    setColor(next);
    preview.flush();
    latest.current.onCommit(hexOf(next));
    preview.end();
  };
  /** Whoever only passes by leaves a colour of the theme what it is, and none at all none. */
  const writeTried = () => isTried.current && commit(color);
  /**
   * Keys change a slider step by step, and are done when one is let go or the next is pressed, which may lead elsewhere.
   * Who closes the picker while the pointer holds the slider doesn't want the colour.
   */
  const key = ({ repeat, currentTarget }: KeyboardEvent) =>
    !repeat && !currentTarget.matches(':active') && writeTried();
  // What both bands share. Hue moves by whole degrees, opacity by hundredths.
  const slider = (part: 'hue' | 'opacity', most: number) => ({
    type: 'range',
    min: 0,
    max: most,
    step: part === 'hue' ? 1 : 0.01,
    value: color[part],
    // React calls this for each step of a drag, not just at its end, so it may only preview.
    // Writing waits for the pointer or key handlers.
    onChange: (event: { readonly currentTarget: HTMLInputElement }) =>
      show({ [part]: Number(event.currentTarget.value) }),
    onPointerUp: writeTried,
    onKeyDown: key,
    onKeyUp: key,
  });
  // The opacity is left out, so the band keeps its paint even when its own slider stands at 0.
  const solid = hexOf({ ...color, opacity: 1 });
  const words = text.colorPicker;
  return (
    <section className="color-custom">
      <ColorField color={color} onShow={show} onCommit={(part) => commit({ ...color, ...part })} />
      <input
        {...slider('hue', 360)}
        className="color-band is-hue"
        style={{ '--paint': hexOf({ hue: color.hue, saturation: 1, brightness: 1, opacity: 1 }) }}
        aria-label={words.hue.label}
        data-info-title={words.hue.label}
        data-info={words.hue.info}
      />
      {!opaque && (
        <input
          {...slider('opacity', 1)}
          className="color-band is-opacity"
          style={{ '--paint': solid }}
          aria-label={words.opacity.label}
          data-info-title={words.opacity.label}
          data-info={words.opacity.info}
        />
      )}
      <ColorNumbers {...props} color={color} onColor={commit} />
    </section>
  );
}

type FieldPart = Pick<PickedColor, 'saturation' | 'brightness'>;

/** Saturation runs to the right, brightness up. Two sliders that nobody sees make it work by keys. */
function ColorField(props: {
  readonly color: PickedColor;
  /**
   * Gets both parts while the pointer is held down and moves.
   */
  readonly onShow: (part: Partial<PickedColor>) => void;
  /**
   * Gets both parts when a drag ends, but a single one from a hidden slider, which commits at each
   * change without a preview before it.
   */
  readonly onCommit: (part: Partial<PickedColor>) => void;
}) {
  const { color, onShow, onCommit } = props;
  // The last point of a drag, and at the same time the sign that one is going on. A ref changes at
  // once, so a release right after a move still finds the newest point.
  const held = useRef<FieldPart | null>(null);
  // In a field 200 wide and 100 high, a point 50 from the left and 20 from the top gives
  // saturation 0.25 and brightness 0.8. The clamp is needed because a captured pointer can be
  // outside the field.
  const partAt = ({ currentTarget, clientX, clientY }: PointerEvent): FieldPart => {
    const { left, top, width, height } = currentTarget.getBoundingClientRect();
    return {
      saturation: clamp((clientX - left) / width, 0, 1),
      brightness: clamp(1 - (clientY - top) / height, 0, 1),
    };
  };
  const move = (event: PointerEvent) => {
    held.current = partAt(event);
    onShow(held.current);
  };
  // The hue at its fullest, which is what the upper right corner of the field stands for.
  const pure = hexOf({ hue: color.hue, saturation: 1, brightness: 1, opacity: 1 });
  return (
    <div
      className="color-field"
      style={{ '--paint': pure }}
      onPointerDown={(event) => {
        if (event.button !== 0) return;
        event.preventDefault();
        // Moves and the release now come here even from beyond the edge, so a drag that leaves the
        // field still ends in a commit.
        event.currentTarget.setPointerCapture(event.pointerId);
        // The press itself counts as a move, so a click without dragging chooses a colour too.
        move(event);
      }}
      onPointerMove={(event) => held.current && move(event)}
      onPointerUp={() => {
        if (held.current) onCommit(held.current);
        held.current = null;
      }}
    >
      {(['saturation', 'brightness'] as const).map((part) => (
        <input
          key={part}
          type="range"
          min={0}
          max={1}
          step={0.01}
          value={color[part]}
          aria-label={text.colorPicker[part].label}
          data-info-title={text.colorPicker[part].label}
          data-info={text.colorPicker[part].info}
          onChange={(event) => onCommit({ [part]: Number(event.currentTarget.value) })}
        />
      ))}
      <i
        className="color-knob"
        style={{
          left: `${color.saturation * 100}%`,
          top: `${(1 - color.brightness) * 100}%`,
          background: hexOf({ ...color, opacity: 1 }),
        }}
      />
    </div>
  );
}

/**
 * The colour in digits and percent, with the eyedropper and the clipboard. Two ways lead out:
 * `onColor` goes through the sliders' own commit and keeps their hue, while `onCommit` gives
 * digits straight to the owner, and the sliders follow when they come back as `hex`.
 */
function ColorNumbers({
  hex,
  opaque,
  color,
  onColor,
  onCommit,
  onEditorSessionChange,
}: CustomColorProps & { readonly color: PickedColor; readonly onColor: (color: PickedColor) => void }) {
  const menus = useMenus();
  const [problem, setProblem] = useState<string | null>(null);
  const words = text.colorPicker;
  const pick = async () => {
    // The cast is for TypeScript's sake. The button that leads here is rendered only where the
    // browser has an EyeDropper.
    const dropper = new (globalThis as unknown as { EyeDropper: EyeDropperClass }).EyeDropper();
    const picked = await dropper.open().catch(() => null); // Escape ends it without a colour
    const next = picked && pickedHex(toHex(picked.sRGBHex), color);
    // A point of the screen tells no opacity, so a colour at 50% stays at 50% and just its hue,
    // saturation and brightness change.
    if (next) onColor({ ...next, opacity: opaque ? 1 : color.opacity });
  };
  const act = async (id: string | null) => {
    setProblem(null);
    // Copies the stored colour, not one that a slider is still trying.
    if (id === 'copy' && hex) await copyColor(hex);
    // From here on only pasting is left; a null id also ends here, with nothing done but an old
    // message cleared.
    if (id !== 'paste') return;
    // Told about `opaque`, as the clipboard may hold a colour with opacity. When nothing usable
    // comes back, the message stays until the next choice from the menu.
    const pasted = await pastedColor(opaque);
    if (pasted) onCommit(pasted);
    else setProblem(words.noColor);
  };
  return (
    <>
      <div className={opaque ? 'color-numbers is-opaque' : 'color-numbers'}>
        <HexField hex={hex} opaque={opaque} onCommit={onCommit} onEditorSessionChange={onEditorSessionChange} />
        {!opaque && (
          <label
            className="scene-number-with-unit"
            data-info-title={words.percent.label}
            data-info={words.percent.info}
          >
            <IntegerField
              bare
              label={words.percent.label}
              min={0}
              max={100}
              value={Math.round(color.opacity * 100)}
              onCommit={(percent) => {
                // An emptied field counts as fully opaque; 40 becomes 0.4.
                onColor({ ...color, opacity: (percent ?? 100) / 100 });
                return true;
              }}
              onEditorSessionChange={onEditorSessionChange}
            />
            <span className="unit">%</span>
          </label>
        )}
        {'EyeDropper' in globalThis && <IconButton icon={Pipette} {...words.eyedropper} onClick={() => void pick()} />}
        <IconButton
          icon={Ellipsis}
          {...words.actions}
          aria-haspopup="menu"
          onClick={(event) =>
            void menus.menu(
              [
                { id: 'copy', label: words.copy, enabled: hex !== null },
                { id: 'paste', label: words.paste },
              ],
              placeBelow(event),
              (id) => void act(id),
            )
          }
        />
      </div>
      {problem && <Refusal message={problem} />}
    </>
  );
}

/**
 * Edits the digits without their `#`. The draft holds what is typed and the session decides when
 * it is written or dropped; both ways of writing go through `write`.
 */
function HexField({ hex, opaque, onCommit, onEditorSessionChange }: Omit<CustomColorProps, 'onPreview'>) {
  const words = text.colorPicker.hex;
  const outside = hex?.slice(1) ?? '';
  const draft = useFieldDraft(outside);
  const [invalid, setInvalid] = useState(false);
  const isDirty = () => draft.shown.text !== draft.outside;
  const write = (final: boolean) => {
    // A `#` that was typed or pasted along is taken off before one is put in front, so `2E8B57`
    // and `#2E8B57` read alike.
    const digits = hexColorDigits(`#${draft.shown.text.trim().replace(/^#/, '')}`);
    // Comes before the digits are judged, so passing through an empty field that nobody touched is
    // no error.
    if (!isDirty()) return true;
    // Digits beyond six carry an opacity, which an opaque colour has no place for. The text stays
    // in the field, marked as invalid, for the author to mend.
    if (!digits || (opaque && digits.length > 6)) {
      setInvalid(true);
      return false;
    }
    // The draft gets the digits in capitals, the owner their canonical form with the `#`.
    return draft.submit(digits.toUpperCase(), final, () => {
      onCommit(canonicalHexColor(`#${digits}`));
      return true;
    });
  };
  const session = useFieldSession({
    onEditorSessionChange,
    cancelDraft: () => {
      setInvalid(false);
      draft.reset();
    },
    commitDraft: write,
    // Goes through the same checks as a commit, but isn't final.
    flushDraft: () => write(false),
    dirty: isDirty,
  });
  return (
    <label
      className="scene-number-with-unit"
      data-info-title={words.label}
      data-info={opaque ? words.opaqueInfo : words.info}
    >
      <span className="unit">#</span>
      <input
        aria-label={words.label}
        aria-invalid={invalid || undefined}
        spellCheck={false}
        autoComplete="off"
        value={draft.shownOver(outside).text}
        onFocus={(event) =>
          session.begin(event.currentTarget) ? event.currentTarget.select() : event.currentTarget.blur()
        }
        onChange={(event) => {
          setInvalid(false);
          if (session.begin(event.currentTarget)) draft.edit(event.currentTarget.value);
        }}
        onBlur={() => session.blur()}
        onKeyDown={(event) => fieldKey(event, session)}
      />
    </label>
  );
}

/** The browser's own, which only some have. */
type EyeDropperClass = new () => { open(): Promise<{ readonly sRGBHex: string }> };

/** Some browsers tell the point's colour as `rgba(…)`. */
function toHex(color: string): string {
  if (color.startsWith('#')) return color;
  // The first three numbers are the channels; an alpha after them is dropped. `rgba(46, 139, 87,
  // 1)` gives `#2e8b57`, and the padding makes a channel of 5 into `05`, without which the digits
  // would shift.
  const channels = color.match(/\d+(\.\d+)?/g)?.slice(0, 3) ?? [];
  return `#${channels.map((channel) => Math.round(Number(channel)).toString(16).padStart(2, '0')).join('')}`;
}
