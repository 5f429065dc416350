/** The code of a formula or a diagram, and whether its picture shows it. */
import { text } from '@velmora/core/interface/text/current-text';
import { readsPictureSource } from '@velmora/core/objects/paint/picture-freshness';
import { dispatchCommand } from '../../commands/dispatch.ts';
import { openCodePictureSheet } from '../../commands/code-pictures.ts';
import { pictureNeed } from '../../plans/code-pictures.ts';
import { useThemeShown } from '../../state/theme-editing.ts';
import { NOT_SHOWN, useRowFact } from '../moment/row-facts.ts';
import { useCommandEnabled } from '../rows/command-buttons.tsx';
import { RowGroup } from '../rows/row-group.tsx';

/**
 * Three parts appear independently of each other: a line on the state of the picture, the button
 * that renders it, and the code itself, which opens the sheet for editing.
 */
export function CodePictureRows() {
  const words = text.inspector.media.code;
  // Spreading the source brings in type and code. While the style has no fonts, need cannot be
  // worked out and counts as 'none', so no warning shows.
  const { id, type, code, need } = useRowFact(({ objects: [picture], style: { fonts } }) => {
    if (picture?.type !== 'image' || !readsPictureSource(picture.source)) return NOT_SHOWN;
    return { id: picture.id, ...picture.source, need: fonts ? pictureNeed(picture, fonts) : ('none' as const) };
  });
  const mayRender = useCommandEnabled('render-picture');
  // On the pages of a theme the code cannot be opened from here; the state line and the render
  // button do not depend on this.
  const isOnTheme = useThemeShown();
  // No line when the picture is up to date. 'no-picture' has its own words, and whatever else
  // pictureNeed reports is shown as out of date, worded by the type of the code.
  const status = need === 'none' ? null : need === 'no-picture' ? words.noPicture : words.outOfDate[type];
  return (
    <RowGroup>
      {status && <p className="code-picture-state">{status}</p>}
      {mayRender && (
        <button
          type="button"
          className="button primary"
          data-info={words.renderInfo}
          onClick={() => void dispatchCommand('render-picture', { surface: 'objects' })}
        >
          {text.commands['render-picture'].label}
        </button>
      )}
      {!isOnTheme && (
        <button
          type="button"
          className="button image-prompt code-picture-code"
          data-info={words.info}
          onClick={() => openCodePictureSheet({ objectId: id })}
        >
          <span className="author-words">{code}</span>
          <span className="muted">{words.edit}</span>
        </button>
      )}
    </RowGroup>
  );
}
