/**
 * Where a colour is chosen: one of the theme's, one of the author's own, or a saved swatch. Colours of the theme are
 * changed here, too.
 */
import { useState } from 'react';
import { canonicalHexColor, isHexColor, opaqueHexColor } from '@velmora/core/base/colors/colors';
import { colorRoleName } from '@velmora/core/interface/naming/theme-colors';
import { text } from '@velmora/core/interface/text/current-text';
import { useMenus } from '../controls/menu-service.ts';
import { useEditorHost, type ThemeColorChange } from '../editor-host.ts';
import { encodeInfoRows } from '../help/info-rows.ts';
import { choicePaint, sameChoice } from './color-choice.ts';
import type { ColorButtonProps, ColorChoice } from './color-props.ts';
import { CustomColor } from './custom-color.tsx';
import { Swatches } from './swatches.tsx';

/**
 * Holds which of two views is shown. While `change` is null a colour is chosen for the property;
 * once a role's menu sets it, the same popover edits that colour of the theme until the way back
 * clears it.
 */
export function ColorPicker(props: ColorButtonProps) {
  const [change, setChange] = useState<ThemeColorChange | null>(null);
  if (change) return <ThemeColorPicker {...props} change={change} onBack={() => setChange(null)} />;
  return <ChoicePicker {...props} onChange={setChange} />;
}

/**
 * `onChange` is split off so that `props` are again plain button props. It is passed on only to
 * the roles, the one place where a change of the theme begins.
 */
function ChoicePicker({
  onChange,
  ...props
}: ColorButtonProps & { readonly onChange: (change: ThemeColorChange) => void }) {
  const { value, specials = [], roles, colorValues, onCommit, opaque = false } = props;
  const { swatches } = useEditorHost();
  // A mixture or a role unknown to the scheme has no paint, so this needn't be a hex colour. That
  // is why it is tested before each use below, and null is passed on instead.
  const hex = canonicalHexColor(choicePaint(value, specials, colorValues) ?? '');
  // Every hex from the custom controls or the swatches is committed through here. A saved swatch
  // may be transparent, so its opacity is removed beforehand where the property must be opaque.
  const commitHex = (next: string) => onCommit({ type: 'hex', hex: next });
  return (
    <>
      {specials.map((special) => {
        // Specials are compared by their id, so one is never marked as selected merely because its
        // paint looks like the current colour.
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
          onChange={swatches.change}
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
  // `change` keeps the colour that it had when it was chosen from the menu. The committed one is
  // therefore remembered here. The state starts afresh for the next change, because the way there
  // leads through the other view, which unmounts this one.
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
          // Without this the controls would still be given the colour from before the commit.
          setWritten(color);
          change.commit(color);
        }}
      />
    </>
  );
}

/**
 * A click gives the property the role itself, not its present colour. The context menu instead
 * leads to changing what the role looks like in the theme.
 */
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
    // A host without theme colours counts as one without changes, and then no menu opens.
    const changes = themeColors?.changes(role) ?? [];
    if (changes.length === 0) return;
    // A single change is named after the role that it alters. With two or more, each needs its own
    // label to be told apart.
    const items = changes.map(({ id, label }) => ({
      id,
      label: changes.length === 1 ? changeLabel(colorRoleName(role)) : label,
    }));
    void menus.menu(items, place, (id) => {
      // The menu answers with an id only, so the change is looked up again. Passing it up makes
      // `ColorPicker` switch its view.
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
          // Only a role can mark its swatch. A hex value that equals the role's colour leaves it
          // unmarked, since it wouldn't follow the theme.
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
                // Comes before the changes are looked up, so the browser's menu stays away even
                // for a role that has none.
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
