/** What can be done with the file of a picture or a video as a whole. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { dispatchCommand, offersCommand } from '../../commands/dispatch.ts';
import { chooseMedia } from '../../commands/place-media.ts';
import { canvasSlot } from '../../state/canvas-slots.ts';
import { useEditorUi } from '../../state/editor-ui-store.ts';
import { useThemeShown } from '../../state/theme-editing.ts';
import { editOnCanvas } from '../frame/edit-on-canvas.ts';
import { useInspector } from '../frame/context.ts';
import { useRowFact } from '../moment/row-facts.ts';
import { useCommandEnabled } from '../rows/command-buttons.tsx';
import { TextButton } from '../rows/text-button.tsx';
import { EditPictureButton } from './edit-picture-button.tsx';
import { useShownFile } from './shown-file.ts';

/**
 * The buttons depend on three things: whether there is a file, whether a slide or a page of a
 * theme is shown, and whether the picture is artwork that belongs to a level above the one shown.
 * Without a file, just the chooser and a disabled crop button remain.
 */
export function MediaActions() {
  const { id, type, file } = useShownFile();
  // A picture that has a prompt but no file yet already counts as something to replace, so its
  // button says so.
  const isPrompted = useRowFact(({ objects: [medium] }) => medium?.type === 'image' && medium.prompt !== undefined);
  // While the light table is up the crop cannot be entered. The reason for that is given if there
  // is a file; without one the button is disabled with no reason.
  const isCovered = useEditorUi((ui) => ui.lightTable);
  // The pages of a theme show no frame without its picture.
  const isOfSlide = !useThemeShown();
  const inspector = useInspector();
  // What counts as artwork depends on the page. On a slide it is a picture whose scope is 'theme';
  // on a page of a theme it is one whose provenance is the level 'master'. An object without an
  // entry there is not artwork.
  const isArtwork = useRowFact(({ slide, objects: [medium] }) => {
    if (medium?.type !== 'image') return false;
    return isOfSlide ? medium.scope === 'theme' : ownEntry(slide?.provenance.objects, medium.id)?.level === 'master';
  });
  const { themeArtwork, masterArtwork } = text.images.editor;
  // This blocks editing in another program alone. Replacing and cropping stay possible for
  // artwork.
  const reason = isArtwork ? (isOfSlide ? themeArtwork : masterArtwork) : undefined;
  const { replace, choose, crop, remove } = text.inspector.media;
  // Picks the words. Any type but 'video' takes those for images.
  const kind = type === 'video' ? 'video' : 'image';
  const given =
    file !== null || isPrompted ? { label: replace.label, title: replace.title, info: replace.info(kind) } : choose;
  return (
    <>
      <div className="scene-pair">
        <TextButton {...given} onPress={() => void chooseMedia(id)} />
        <button
          type="button"
          className="button"
          disabled={file === null || isCovered}
          data-info-title={crop.label}
          data-info={crop.info[kind]}
          data-info-keys={encodeInfoRows(crop.rows[kind])}
          data-info-reason={file !== null && isCovered ? text.inspector.noCanvas : undefined}
          onClick={() => editOnCanvas(() => canvasSlot('crop')?.enter(id))}
        >
          {crop.label}
        </button>
      </div>
      {file !== null && isOfSlide && (
        <div className="scene-pair">
          <TextButton
            label={remove.label[kind]}
            info={remove.info(kind)}
            onPress={() =>
              void inspector.onEdit(({ id: slideId }) => ({ type: 'replaceMedia', slideId, objectId: id, file: null }))
            }
          />
          {offersCommand('reveal-in-media') && <RevealButton />}
        </div>
      )}
      {file !== null && type === 'image' && <EditPictureButton objectId={id} reason={reason} />}
    </>
  );
}

/**
 * A component of its own, so that the state of the command is read just where the command is
 * offered at all.
 */
function RevealButton() {
  const isEnabled = useCommandEnabled('reveal-in-media');
  return (
    <TextButton
      label={text.commands['reveal-in-media'].label}
      info={text.inspector.media.revealInMedia.info}
      disabled={!isEnabled}
      onPress={() => void dispatchCommand('reveal-in-media', { surface: 'objects' })}
    />
  );
}
