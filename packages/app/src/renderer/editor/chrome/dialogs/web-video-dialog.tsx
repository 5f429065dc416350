/** Asks for the address of a video of the web. */
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { useState } from 'react';
import { useStore } from 'zustand';
import { DialogForm } from '../../../kit/dialogs/dialog-form.tsx';
import { ModalDialog } from '../../../kit/dialogs/modal-dialog.tsx';
import { TextField } from '../../../kit/fields/text-field.tsx';
import { saveWebVideo, webVideoRefusal } from '../../commands/web-videos.ts';
import { shownFailure } from '../../state/shown-failure.ts';
import { type WebVideoRequest, webVideoRequest } from '../../state/web-video-request.ts';

/**
 * A request in the store is what opens the dialog, and clearing it is what closes it. The form
 * exists only while there is a request, so the address typed last time is gone when the dialog
 * opens again.
 */
export function WebVideoDialog() {
  const request = useStore(webVideoRequest, (state) => state.request);
  const close = () => webVideoRequest.setState({ request: null });
  return (
    <ModalDialog movable open={request !== null} onClose={close}>
      {request && <WebVideoForm request={request} onClose={close} />}
    </ModalDialog>
  );
}

function WebVideoForm({ request, onClose }: { readonly request: WebVideoRequest; readonly onClose: () => void }) {
  const words = text.webVideo;
  // A request that names an object is about a video already there. Here this only chooses the
  // words; the save gets the whole request either way.
  const replaces = request.objectId !== undefined;
  // The request's address is read once, when the form mounts. From then on the field owns the
  // text.
  const [address, setAddress] = useState(request.address);
  // Failures leave this function as a rejected promise, so the form has to await it. A refused
  // address is thrown before the save begins, as an error that carries the words of the refusal.
  const save = async () => {
    const refusal = webVideoRefusal(address);
    if (refusal !== undefined) throw new AuthorError(refusal);
    await saveWebVideo(address, request);
  };
  return (
    <DialogForm
      title={replaces ? words.replaceTitle : words.insertTitle}
      description={words.description}
      confirm={replaces ? words.replace : words.insert}
      cancelInfo={words.cancelInfo}
      incomplete={address.trim() === ''}
      busyHint={words.saving}
      failureWords={shownFailure}
      onConfirm={save}
      onClose={onClose}
    >
      <div className="dialog-body scene-inspector-stack">
        <label className="scene-property-row" data-info-title={words.url.title} data-info={words.url.info}>
          <span>{words.url.label}</span>
          <TextField
            authored
            autoFocus
            value={address}
            onFocus={(event) => event.currentTarget.select()}
            onChange={setAddress}
          />
        </label>
      </div>
    </DialogForm>
  );
}
