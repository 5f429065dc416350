/** The file of a picture or a video, and what its frame shows of it. While its crop is open, the crop stands here alone. */
import './media-tab.css';
import { text } from '@velmora/core/interface/text/current-text';
import { useEditorUi } from '../../state/editor-ui-store.ts';
import { type AuthoringSlots, ImageObjectAuthoring } from '../image-authoring/image-object.tsx';
import { NOT_SHOWN, useRowFact } from '../moment/row-facts.ts';
import { DescriptionRows } from '../rows/description.tsx';
import { RowGroup } from '../rows/row-group.tsx';
import { AdjustSection } from './adjust.tsx';
import { CodePictureRows } from './code-picture-rows.tsx';
import { CropPanel } from './crop-panel.tsx';
import { DrawingColorRow, MaskRow, ScaleModeRow } from './frame-rows.tsx';
import { MediaActions } from './media-actions.tsx';
import { ObjectArtworkRows } from './scheme-artwork.tsx';
import { UnplayableVideo } from './unplayable-video.tsx';
import { VideoRows } from './video-rows.tsx';

/**
 * Shows one of three things: the open crop of this object, the rows of a video or a code picture,
 * or the rows of an ordinary image inside its authoring wrapper. A picture made from code leaves
 * out replacing, cropping, scale mode, mask and adjustments, and has the rows of its code in their
 * place.
 */
export function MediaTab() {
  const crop = useEditorUi(({ canvasOpen }) => (canvasOpen?.kind === 'crop' ? canvasOpen.crop.controller : null));
  // A drawing is known by the ending of its file in any letter case, so "logo.SVG" gets the colour
  // row. An image without a file is tested as an empty name and does not.
  const { id, kind, isCode, isDrawing } = useRowFact(({ objects: [medium] }) => {
    if (medium?.type !== 'image' && medium?.type !== 'video') return NOT_SHOWN;
    return {
      id: medium.id,
      kind: medium.type,
      isCode: medium.type === 'image' && medium.source !== undefined,
      isDrawing: medium.type === 'image' && /\.svg$/i.test(medium.file ?? ''),
    };
  });
  // A crop that is open for another object leaves this tab as it is. The key gives each object a
  // fresh panel, so a zoom remembered during a drag cannot pass to the next one.
  if (crop?.objectId === id) return <CropPanel key={id} crop={crop} kind={kind} />;
  // A function and not an element, because the wrapper for images calls it with the slots for
  // prompt and restyling. The key on the group starts the rows anew for each object.
  const rows = ({ prompt, restyle }: AuthoringSlots) => (
    <div key={id} role="group" aria-label={text.inspector.media[kind]}>
      {kind === 'video' && <UnplayableVideo id={id} />}
      {!isCode && (
        <>
          {prompt}
          <RowGroup>
            <MediaActions />
          </RowGroup>
          <ObjectArtworkRows />
          <RowGroup>
            <ScaleModeRow kind={kind} />
            {kind === 'image' && <MaskRow />}
            {isDrawing && <DrawingColorRow />}
          </RowGroup>
        </>
      )}
      {isCode && <CodePictureRows />}
      {isCode && isDrawing && (
        <RowGroup>
          <DrawingColorRow />
        </RowGroup>
      )}
      {kind === 'video' && <VideoRows />}
      {restyle}
      {!isCode && <AdjustSection />}
      <RowGroup>
        <DescriptionRows />
      </RowGroup>
    </div>
  );
  // Videos and code pictures have no such slots. With an empty object both are undefined and
  // render nothing.
  if (kind !== 'image' || isCode) return rows({});
  return (
    <ImageObjectAuthoring key={id} objectId={id}>
      {rows}
    </ImageObjectAuthoring>
  );
}
