/*
 * Shows a label with a colour button behind it and translates between the text that is stored and
 * the choices the button works with. colorChoiceModel turns the props into a value, special
 * choices and a default role, and chosenColor turns a choice back into text for previews and
 * commits. While the value is mixed, that takes the place of the model's value.
 */
import { ColorButton } from './color-button.tsx';
import { chosenColor, colorChoiceModel } from './color-choice.ts';
import type { ColorChoice, ColorRowProps } from './color-props.ts';

/** A colour with its name before it. An empty text stands for the default. */
export function ColorRow(props: ColorRowProps) {
  const { label, authored = false, ariaLabel, mixed = false, onPreview, onCommit } = props;
  const model = colorChoiceModel(props);
  const commit = (choice: ColorChoice) => {
    // Picking the role that is the default anyway stores the default, not the role's name, so the
    // row goes on following it.
    const isDefault = choice.type === 'role' && choice.role === model.defaultRole;
    onCommit(isDefault ? '' : (chosenColor(choice) ?? ''));
  };
  return (
    <div className={props.disabled ? 'scene-property-row is-disabled' : 'scene-property-row'}>
      <span className={authored ? 'author-words' : undefined}>{label}</span>
      <ColorButton
        label={ariaLabel ?? label}
        authoredLabel={authored && ariaLabel === undefined ? label : undefined}
        info={props.info}
        reason={props.reason}
        value={mixed ? { type: 'mixed' } : model.value}
        roles={props.roles}
        colorValues={props.colorValues}
        specials={model.specials}
        defaultRole={model.defaultRole}
        opaque={props.opaque}
        disabled={props.disabled}
        onPreview={onPreview && ((choice) => onPreview(choice && (chosenColor(choice) ?? null)))}
        onCommit={commit}
        onEditorSessionChange={props.onEditorSessionChange}
      />
    </div>
  );
}
