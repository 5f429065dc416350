/** Everything a colour can be chosen by: the scheme's colours, sliders, digits, a point of the screen, saved swatches. */
import { Ellipsis, Pipette } from 'lucide';
import { useEffect, useRef, useState, type PointerEvent } from 'react';
import { canonicalHexColor, hexColorDigits, isHexColor, opaqueHexColor } from '@velmora/core/base/colors/colors';
import { clamp } from '@velmora/core/base/numbers/rounding';
import { colorRoleName } from '@velmora/core/interface/naming/theme-colors';
import { text } from '@velmora/core/interface/text/current-text';
import type { ColorButtonProps, ColorChoice } from '../control-props.ts';
import { IconButton } from '../controls/icon-button.tsx';
import { placeBelow, useMenus } from '../controls/menu-service.ts';
import { Refusal } from '../controls/refusal.tsx';
import { useEditorHost, type ThemeColorChange } from '../editor-host.ts';
import { useFieldDraft } from '../fields/field-draft.ts';
import { fieldKey } from '../fields/field-keys.ts';
import { framePreview } from '../fields/frame-preview.ts';
import { IntegerField } from '../fields/integer-field.tsx';
import { useFieldSession } from '../fields/use-field-session.ts';
import { encodeInfoRows } from '../help/info-rows.ts';
import { useLatest } from '../latest.ts';
import { choicePaint, sameChoice } from './color-choice.ts';
import { copyColor, pastedColor } from './color-clipboard.ts';
import { hexOf, pickedHex, type PickedColor } from './hsv.ts';
import { Swatches } from './swatches.tsx';

const BLACK: PickedColor = { hue: 0, saturation: 0, brightness: 0, opacity: 1 };

export function ColorPicker(props: ColorButtonProps) {
  const [change, setChange] = useState<ThemeColorChange | null>(null);
  if (change) return <ThemeColorPicker {...props} change={change} onBack={() => setChange(null)} />;
  return <ChoicePicker {...props} onChange={setChange} />;
}

function ChoicePicker({
  onChange,
  ...props
}: ColorButtonProps & { readonly onChange: (change: ThemeColorChange) => void }) {
  const { value, specials = [], roles, colorValues, onCommit, opaque = false } = props;
  const { swatches } = useEditorHost();
  const hex = canonicalHexColor(choicePaint(value, specials, colorValues) ?? '');
  const commitHex = (next: string) => onCommit({ type: 'hex', hex: next });
  return (
    <>
      {specials.map((special) => {
        const choice: ColorChoice = { type: 'special', id: special.id };
        return (
          <button
            key={special.id}
            type="button"
            className={sameChoice(value, choice) ? 'scene-list-row is-selected' : 'scene-list-row'}
            aria-pressed={sameChoice(value, choice)}
            onClick={() => onCommit(choice)}
          >
            <i
              className={special.paint ? 'paint' : 'paint is-none'}
              style={{ background: special.paint ?? undefined }}
            />
            {special.label}
          </button>
        );
      })}
      {roles.length > 0 && <RoleColors {...props} onChange={onChange} />}
      <CustomColor
        hex={isHexColor(hex) ? hex : null}
        opaque={opaque}
        onPreview={(next) => props.onPreview?.(next === null ? null : { type: 'hex', hex: next })}
        onCommit={commitHex}
        onEditorSessionChange={props.onEditorSessionChange}
      />
      {swatches && (
        <Swatches
          colors={swatches.colors}
          chosen={value.type === 'hex' ? value.hex : null}
          current={isHexColor(hex) ? hex : null}
          onChange={(colors) => swatches.change(colors)}
          onChoose={(next) => commitHex(opaque ? opaqueHexColor(next) : next)}
        />
      )}
    </>
  );
}

/** The same controls for a colour of the theme, which changes everywhere. */
function ThemeColorPicker({
  change,
  onBack,
  label,
}: ColorButtonProps & { readonly change: ThemeColorChange; readonly onBack: () => void }) {
  const { back } = text.colorPicker;
  const [written, setWritten] = useState(change.color);
  return (
    <>
      <button
        type="button"
        className="button"
        data-info={back.info}
        data-info-title={back.label(label)}
        onClick={onBack}
      >
        {back.label(label)}
      </button>
      <h3 data-info={change.info} data-info-title={change.label}>
        {change.label}
      </h3>
      <CustomColor
        hex={written}
        opaque
        onPreview={(color) => change.preview(color)}
        onCommit={(color) => {
          setWritten(color);
          change.commit(color);
        }}
      />
    </>
  );
}

function RoleColors({
  roles,
  colorValues,
  value,
  library,
  onCommit,
  onChange,
}: ColorButtonProps & { readonly onChange: (change: ThemeColorChange) => void }) {
  const { themeColors } = useEditorHost();
  const menus = useMenus();
  const { themeColors: words, change: changeLabel } = text.colorPicker;
  const openChanges = (role: string, place: { readonly x: number; readonly y: number }) => {
    const changes = themeColors?.changes(role) ?? [];
    if (changes.length === 0) return;
    const items = changes.map(({ id, label }) => ({
      id,
      label: changes.length === 1 ? changeLabel(colorRoleName(role)) : label,
    }));
    void menus.menu(items, place, (id) => {
      const chosen = changes.find((change) => change.id === id);
      if (chosen) onChange(chosen);
    });
  };
  return (
    <section
      data-info-title={library?.label ?? words.label}
      data-info={library?.info ?? words.info}
      data-info-keys={themeColors && encodeInfoRows(words.rows)}
    >
      <h3>{library?.label ?? words.label}</h3>
      <div className="color-swatches" role="group" aria-label={library?.label ?? words.label}>
        {roles.map((role) => {
          const isChosen = value.type === 'role' && value.role === role;
          return (
            <button
              key={role}
              type="button"
              className={isChosen ? 'is-chosen' : undefined}
              style={{ background: colorValues[role] }}
              aria-label={colorRoleName(role)}
              aria-pressed={isChosen}
              data-info-title={colorRoleName(role)}
              onClick={() => onCommit({ type: 'role', role })}
              onContextMenu={(event) => {
                event.preventDefault();
                openChanges(role, { x: event.clientX, y: event.clientY });
              }}
            />
          );
        })}
      </div>
      {library?.note !== undefined && <p className="muted">{library.note}</p>}
    </section>
  );
}

interface CustomColorProps {
  /** `null` when nothing is chosen that has a colour. */
  readonly hex: string | null;
  readonly opaque: boolean;
  readonly onPreview: (hex: string | null) => void;
  readonly onCommit: (hex: string) => void;
  readonly onEditorSessionChange?: ColorButtonProps['onEditorSessionChange'];
}

function CustomColor(props: CustomColorProps) {
  const { hex, opaque } = props;
  const latest = useLatest(props);
  const [color, setColor] = useState(() => pickedHex(hex ?? '') ?? BLACK);
  const [known, setKnown] = useState(hex);
  // The sliders keep the hue of a grey, which its digits don't tell.
  if (known !== hex) {
    setKnown(hex);
    if (hex !== null && hex !== hexOf(color)) setColor(pickedHex(hex, color) ?? color);
  }
  const [preview] = useState(() => framePreview<string>((next) => latest.current.onPreview(next)));
  useEffect(() => () => preview.end(), [preview]);

  const isTried = useRef(false);
  const show = (part: Partial<PickedColor>) => {
    const next = { ...color, ...part };
    isTried.current = true;
    setColor(next);
    preview.show(hexOf(next));
  };
  const commit = (next: PickedColor) => {
    isTried.current = false;
    setColor(next);
    preview.flush();
    latest.current.onCommit(hexOf(next));
    preview.end();
  };
  /** Keys change a slider step by step; the pointer is done when it lets go. */
  const slider = (part: 'hue' | 'opacity', most: number) => ({
    type: 'range',
    min: 0,
    max: most,
    step: part === 'hue' ? 1 : 0.01,
    value: color[part],
    onChange: (event: { readonly currentTarget: HTMLInputElement }) =>
      show({ [part]: Number(event.currentTarget.value) }),
    // A press that moves nothing leaves a colour of the theme what it is.
    onPointerUp: () => isTried.current && commit(color),
    onKeyUp: () => hexOf(color) !== hex && commit(color),
  });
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
  readonly onShow: (part: Partial<PickedColor>) => void;
  readonly onCommit: (part: Partial<PickedColor>) => void;
}) {
  const { color, onShow, onCommit } = props;
  const held = useRef<FieldPart | null>(null);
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
  const pure = hexOf({ hue: color.hue, saturation: 1, brightness: 1, opacity: 1 });
  return (
    <div
      className="color-field"
      style={{ '--paint': pure }}
      onPointerDown={(event) => {
        if (event.button !== 0) return;
        event.preventDefault();
        event.currentTarget.setPointerCapture(event.pointerId);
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
    const dropper = new (globalThis as unknown as { EyeDropper: EyeDropperClass }).EyeDropper();
    const picked = await dropper.open().catch(() => null); // Escape ends it without a colour
    const next = picked && pickedHex(toHex(picked.sRGBHex), color);
    if (next) onColor({ ...next, opacity: opaque ? 1 : color.opacity });
  };
  const act = async (id: string | null) => {
    setProblem(null);
    if (id === 'copy' && hex) await copyColor(hex);
    if (id !== 'paste') return;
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

function HexField({ hex, opaque, onCommit, onEditorSessionChange }: Omit<CustomColorProps, 'onPreview'>) {
  const words = text.colorPicker.hex;
  const outside = hex?.slice(1) ?? '';
  const draft = useFieldDraft(outside);
  const [invalid, setInvalid] = useState(false);
  const isDirty = () => draft.shown.text !== draft.outside;
  const write = (final: boolean) => {
    const digits = hexColorDigits(`#${draft.shown.text.trim().replace(/^#/, '')}`);
    if (!isDirty()) return true;
    if (!digits || (opaque && digits.length > 6)) {
      setInvalid(true);
      return false;
    }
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
  const channels = color.match(/\d+(\.\d+)?/g)?.slice(0, 3) ?? [];
  return `#${channels.map((channel) => Math.round(Number(channel)).toString(16).padStart(2, '0')).join('')}`;
}
