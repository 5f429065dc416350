/** What all layouts share: schemes and their colours, fonts, text styles, the grid and how long animations last. */
import { schemeName } from '@velmora/core/interface/naming/theme-colors';
import { text } from '@velmora/core/interface/text/current-text';
import { BUNDLED_FONT_FAMILIES } from '@velmora/core/media/fonts/shipped-fonts';
import { DEFAULT_STEP_DURATION, MAX_STEP_DURATION, MIN_STEP_DURATION } from '@velmora/core/objects/motion-defaults';
import { selectableFontFamily } from '@velmora/core/themes/fonts';
import type { FontRoleName } from '@velmora/core/themes/records';
import { RENDER_FONT_ROLES } from '@velmora/core/values/colors';
import { Marked } from '../../../kit/controls/segmented-control.tsx';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { NumberField } from '../../../kit/fields/number-field.tsx';
import { FontMenu } from '../../controls/font-menu.tsx';
import { useRuntime } from '../../state/editor-page.ts';
import { showTheme } from '../../state/theme-editing.ts';
import { useInspector } from '../frame/context.ts';
import { RowGroup } from '../rows/row-group.tsx';
import { SchemeChooser } from '../slide-tab/scheme-chooser.tsx';
import { previewSlide } from '../slide-tab/slide-edits.ts';
import { borrowFont, useComputerFonts } from './computer-fonts.ts';
import { ThemeBackgroundRows } from './background-rows.tsx';
import { GridRows } from './grid-rows.tsx';
import { SchemeColorRows } from './scheme-color-rows.tsx';
import { TextStyleRows } from './text-style-rows.tsx';
import { editTheme, useMaster } from './theme-facts.ts';

/**
 * Scheme, fonts, colours, background, text styles, grid and motion, each in a section that edits
 * the master. The scheme chooser at the top is different: it changes which scheme is shown,
 * through showTheme, and so also which colours the colour rows edit.
 */
export function MasterPane() {
  const { onPreparePanelChange: prepare } = useInspector();
  // Looked up once here and handed to all font rows, so that one focus listener serves them
  // together.
  const computerFonts = useComputerFonts();
  const { previewScheme, fonts, colors, textStyles, grid, motion } = text.master;
  const schemes = useMaster((master) => master.schemes.map(({ name }) => name)) ?? [];
  // Until a scheme has been chosen for the preview, light is the one shown and edited.
  const scheme = useRuntime(({ snapshot }) => snapshot?.editedTheme?.previewScheme) ?? schemeName('light');
  return (
    <>
      <RowGroup>
        <SchemeChooser
          label={previewScheme.label}
          infoTitle={previewScheme.title}
          info={previewScheme.info}
          schemes={schemes}
          shown={{ value: scheme, mixed: false }}
          onChoose={(next) => void showTheme({ shown: true, target: { kind: 'master' }, scheme: next })}
        />
      </RowGroup>
      <InspectorSection title={fonts.title} onPrepare={prepare}>
        {RENDER_FONT_ROLES.map((role) => (
          <FontRow key={role} role={role} computer={computerFonts} />
        ))}
      </InspectorSection>
      <InspectorSection title={colors.title} onPrepare={prepare}>
        <SchemeColorRows scheme={scheme} />
      </InspectorSection>
      <ThemeBackgroundRows layout={null} />
      <InspectorSection title={textStyles.title} onPrepare={prepare}>
        <TextStyleRows />
      </InspectorSection>
      <InspectorSection title={grid.title} onPrepare={prepare}>
        <GridRows />
      </InspectorSection>
      <InspectorSection title={motion.title} onPrepare={prepare}>
        <MasterMotionRows />
      </InspectorSection>
    </>
  );
}

/** What a choice begins with that is copied from the computer. */
const COMPUTER = 'computer ';

/**
 * The menu has up to three groups: the current family if it does not ship with the application,
 * the shipped ones, and those of the computer. A choice from the last group carries a prefix in
 * its value, which tells it from a family of the same name in the theme.
 */
function FontRow({ role, computer }: { readonly role: FontRoleName; readonly computer: readonly string[] }) {
  const words = text.master.fonts;
  const { family, files } = useMaster(({ fonts }) => fonts[role]) ?? { family: '', files: [] };
  const shipped = BUNDLED_FONT_FAMILIES.map((font) => font.family).filter(selectableFontFamily);
  const choice = (name: string) => ({ value: name, label: name, family: name });
  // Missing means that the theme names a family that is neither shipped nor present as files in
  // the theme. The row is then marked and its help says whether this computer has the font.
  const isMissing = family !== '' && !shipped.includes(family) && files.length === 0;
  // A family that does not ship gets an entry of its own at the top, so that the current value can
  // be found in the menu.
  const own = shipped.includes(family) ? [] : [{ items: [choice(family)] }];
  // If the theme uses Harbour Sans and holds its files, the computer's entry for it is left out as
  // a double. If the files are missing the entry stays, because choosing it is how a copy gets
  // into the theme.
  const copied = computer
    .filter((name) => name !== family || isMissing) // the theme may have a copy of it yet
    .map((name) => ({ ...choice(name), value: COMPUTER + name }));
  // The prefix decides the source and is cut off before the name is stored: computer Harbour Sans
  // becomes the family Harbour Sans with the source computer. Other values are family names
  // already and are sent without a source.
  const choose = (next: string) =>
    next.startsWith(COMPUTER)
      ? editTheme({ type: 'setFontFamily', role, family: next.slice(COMPUTER.length), source: 'computer' })
      : editTheme({ type: 'setFontFamily', role, family: next });
  return (
    <div
      className="scene-property-row"
      data-info-title={isMissing ? words.missingTitle : words.infoTitle(role)}
      data-info={isMissing ? words.missing(family, computer.includes(family)) : words.info(role)}
    >
      <span>{words.roles[role]}</span>
      <Marked by={isMissing}>
        <FontMenu
          label={words.infoTitle(role)}
          value={family}
          shown={family}
          groups={[
            ...own,
            { title: words.included, items: shipped.map(choice) },
            ...(copied.length > 0 ? [{ title: words.computer, items: copied }] : []),
          ]}
          onChoose={(next) => void choose(next)}
          onPreview={(pointedAt) => tryFont(role, pointedAt)}
        />
      </Marked>
    </div>
  );
}

/** Null ends the trying. A font of the computer has no copy in the theme yet, so the page takes it from there. */
function tryFont(role: FontRoleName, pointedAt: string | null): void {
  // Cuts the same prefix off as choosing does. A shipped family or the end of the trying gives
  // null here.
  const copied = pointedAt?.startsWith(COMPUTER) ? pointedAt.slice(COMPUTER.length) : null;
  // Comes before the preview, so that the font is registered with the page when the slide is drawn
  // with it. Calling it with null matters as well: it drops the font borrowed for the entry
  // pointed at before.
  borrowFont(copied);
  // The slide gets the bare family name wherever the font comes from.
  const family = copied ?? pointedAt;
  previewSlide('themeFont', family === null ? null : { role, family });
}

function MasterMotionRows() {
  const { label, ariaLabel, info } = text.master.motion.stepDuration;
  // Null while the master sets no duration. The field then counts as not authored and has the
  // default to fall back on, and a reset commits null, which takes the master's own value away
  // again. Dragging covers 0.1 to 60 seconds, apart from the limits for typed values.
  const duration = useMaster(({ defaultStepDuration }) => defaultStepDuration) ?? null;
  return (
    <NumberField
      label={label}
      ariaLabel={ariaLabel}
      info={info}
      value={duration}
      authored={duration !== null}
      defaultValue={DEFAULT_STEP_DURATION}
      resetValue={null}
      min={MIN_STEP_DURATION}
      max={MAX_STEP_DURATION}
      dragRange={{ min: 0.1, max: 60 }}
      step={0.1}
      digits={2}
      unit="s"
      onCommit={(seconds) =>
        editTheme({ type: 'setDefaultStepDuration', defaultStepDuration: seconds }, 'stepDuration')
      }
    />
  );
}
