/** The font of all words: one of the theme's roles, or a family by its name. */
import { text } from '@velmora/core/interface/text/current-text';
import { BUNDLED_FONT_FAMILIES } from '@velmora/core/media/fonts/shipped-fonts';
import { isFontRole, selectableFontFamily } from '@velmora/core/themes/fonts';
import type { ThemeFonts } from '@velmora/core/themes/records';
import { RENDER_FONT_ROLES } from '@velmora/core/values/colors';
import { DEFAULT_OPTION } from '../../../kit/fields/select-field.tsx';
import { AnimatedPropertyRow } from '../../controls/animated-row.tsx';
import { type FontChoice, type FontGroup, FontMenu } from '../../controls/font-menu.tsx';
import { openTheme } from '../../state/theme-editing.ts';
import { useRowFact } from '../moment/row-facts.ts';
import { type PropertyReading, useProperty, useRowEdits } from '../rows/row-edits.ts';
import { rowHelp } from '../rows/selection-rows.tsx';
import { useFollowsTextStyle } from './text-kinds.ts';

export function FontFamilyRow() {
  const { rows, followsTextStyle, fontRoleSetIn } = text.inspector.style;
  const reading = useProperty<string>('fontFamily');
  const edits = useRowEdits('fontFamily', reading.ids);
  const fonts = useRowFact(({ style }) => style.fonts);
  const { value, fallback, mixed } = reading;
  const follows = useFollowsTextStyle('fontFamily');
  // The help is a list of sentences in the order in which they are read: the row's own, then that
  // the value comes from the text style, then which family the role has in this theme.
  const info = [rowHelp(rows.font, reading)];
  if (follows) info.push(followsTextStyle);
  // The role check comes before the lookup, because the theme's fonts are keyed by role. A family
  // chosen by name adds no sentence.
  if (fonts && value !== undefined && isFontRole(value)) {
    info.push(fontRoleSetIn(text.master.fonts.roles[value], fonts[value].family));
  }
  // Choosing the default entry, or the very value the object would fall back to, resets the
  // property instead of writing a copy. With a fallback of "heading", picking "heading" leaves the
  // object without a value of its own, so it goes on following its source. In a preview the
  // default entry becomes null for the same reason.
  return (
    <AnimatedPropertyRow property="fontFamily" label={rows.font.label} of={reading.control}>
      <div className="scene-property-row" data-info-title={rows.font.label} data-info={text.notices.sentences(info)}>
        <span>{rows.font.label}</span>
        <FontMenu
          value={mixed ? null : (value ?? null)}
          shown={mixed ? text.inspector.words.mixed : fontLabel(value ?? '', fonts)}
          groups={fontGroups(reading, fonts)}
          onChoose={(chosen) =>
            void (chosen === DEFAULT_OPTION || chosen === fallback ? edits.reset() : edits.set(chosen))
          }
          onPreview={(pointedAt) => edits.preview(pointedAt === DEFAULT_OPTION ? null : pointedAt)}
          onFindMore={() => void openTheme({ kind: 'master' })}
        />
      </div>
    </AnimatedPropertyRow>
  );
}

/**
 * Builds the two groups of the menu: roles and families in use that aren't listed elsewhere come
 * first, and the shipped families follow under a title.
 */
function fontGroups(
  { count, value, fallback }: PropertyReading<string>,
  fonts: ThemeFonts | null,
): readonly FontGroup[] {
  const { inheritedChoice } = text.inspector.style;
  // The family says what an entry can be drawn in: for a role it is that of the theme, and
  // undefined while no theme fonts are known. The fallback is marked as inherited for a single
  // object; several objects get a separate default entry instead.
  const choice = (name: string): FontChoice => {
    const label = fontLabel(name, fonts);
    const family = isFontRole(name) ? fonts?.[name].family : name;
    return { value: name, label: count === 1 && name === fallback ? inheritedChoice(label) : label, family };
  };
  const shipped = BUNDLED_FONT_FAMILIES.map(({ family }) => family).filter(selectableFontFamily);
  // Keeps a family that is in use but not shipped in the menu, so that the present value can still
  // be found there. If value and fallback are both "Foo", indexOf gives 0 for each and only the
  // one at index 0 stays. Missing values, roles and shipped families drop out, as they have no
  // entry to add here.
  const others = [value, fallback].filter(
    (name, index, all) =>
      name !== undefined && all.indexOf(name) === index && !isFontRole(name) && !shipped.includes(name),
  ) as readonly string[];
  return [
    {
      items: [
        ...(count > 1 ? [{ value: DEFAULT_OPTION, label: text.inspector.words.useDefault }] : []),
        ...[...RENDER_FONT_ROLES, ...others].map(choice),
      ],
    },
    { title: text.master.fonts.included, items: shipped.map(choice) },
  ];
}

function fontLabel(name: string, fonts: ThemeFonts | null): string {
  if (!isFontRole(name)) return name;
  const role = text.master.fonts.roles[name];
  // Without theme fonts the role's name stands alone, since there is no family to put beside it.
  return fonts ? text.inspector.style.fontRoleWithFamily(role, fonts[name].family) : role;
}
