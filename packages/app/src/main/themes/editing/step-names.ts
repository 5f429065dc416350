/** What edits of a theme are called in the history. */
import { text } from '@velmora/core/interface/text/current-text';
import { commandMenuText } from '@velmora/core/interface/commands/command-catalogue';
import { colorRoleName } from '@velmora/core/interface/naming/theme-colors';
import { textStyleName, textStylePropertyName } from '@velmora/core/interface/naming/text-styles';
import { isFontRole } from '@velmora/core/themes/fonts';
import type { ThemeSetting } from '../../../shared/contracts/theme-editing.ts';

/**
 * The texts are looked up in `text` on each call and not kept between calls. Where `historySteps`
 * holds a function, as with `changeProperty` or `insert`, it builds the name around the thing that
 * was edited. A type without a case of its own falls to `default`, so a new kind of setting
 * compiles without a change here and gets the general name.
 */
export function settingStepName(setting: ThemeSetting): string {
  const { historySteps, master, inspector, colorPicker } = text;
  switch (setting.type) {
    case 'setName':
      return historySteps.rename;
    // A layout that starts `from` another one counts as a duplicate; only `undefined` makes it a
    // new one.
    case 'createLayout':
      return setting.from === undefined ? historySteps.newLayout : historySteps.duplicateLayout;
    case 'insertPlaceholder':
      return historySteps.insert(setting.object.type);
    case 'deleteLayouts':
      // One key gives the singular; two or more, and an empty list as well, give the plural.
      return setting.keys.length === 1 ? historySteps.deleteLayout : historySteps.deleteLayouts;
    case 'setSchemeFile':
      return historySteps.replaceMedia;
    case 'setGuides':
      return historySteps.changeGuides;
    case 'setGrid':
      return historySteps.changeProperty(master.grid.title);
    case 'setFontFamily':
      // A role that `isFontRole` doesn't know has no title of its own, so the step takes the
      // general font label.
      return historySteps.changeProperty(
        isFontRole(setting.role) ? master.fonts.infoTitle(setting.role) : master.textStyles.font.label,
      );
    case 'setSchemeColor':
      return historySteps.changeProperty(master.colors.role(colorRoleName(setting.role)));
    case 'setBrandColor':
      return historySteps.changeProperty(colorPicker.themeColor.brand);
    case 'setDefaultTextStyle':
      // The step reads like the menu command with the same effect; a setting without a style is
      // the clearing one.
      return commandMenuText(setting.defaultTextStyle ? 'use-default-text-style' : 'clear-default-text-style');
    case 'setPlaceholder':
      return historySteps.changeProperty(inspector.placeholder.use.label);
    case 'setTextStyleProperty': {
      const property = textStylePropertyName(setting.property);
      const style = textStyleName(setting.name);
      // A property without a name leaves the style's name alone in the step.
      return historySteps.changeProperty(property ? master.textStyles.ofStyle(style, property) : style);
    }
    case 'setDefaultStepDuration':
      return historySteps.changeProperty(master.motion.stepDuration.label);
    case 'setScheme':
      return historySteps.changeProperty(master.colors.scheme);
    case 'setBackground':
    case 'setBackgroundFile':
      return historySteps.changeProperty(inspector.sections.background);
    case 'setLayoutOrder':
      return historySteps.arrange;
    default:
      return historySteps.changeTheme;
  }
}
