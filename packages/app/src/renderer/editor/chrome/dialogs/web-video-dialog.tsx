/** Asks for the address of a video of the web. It stays while the video can't be had, and tells why. */
import { Dialog } from '@base-ui/react/dialog';
import { text } from '@velmora/core/interface/text/current-text';
import { parseWebVideoUrl } from '@velmora/core/objects/records/web-video-links';
import { type FormEvent, useState } from 'react';
import { useStore } from 'zustand';
import { MessageText } from '../../../kit/controls/message-text.tsx';
import { DialogActions } from '../../../kit/dialogs/dialog-actions.tsx';
import { DialogPopup } from '../../../kit/dialogs/dialog-popup.tsx';
import { TextField } from '../../../kit/fields/text-field.tsx';
import { useFullKeyboardAccess } from '../../../kit/focus/full-keyboard-access.ts';
import { failureSentence } from '../../../session/failure-sentences.ts';
import { saveWebVideo } from '../../commands/web-videos.ts';
import { runtimeNow } from '../../state/editor-page.ts';
import { type WebVideoRequest, webVideoRequest } from '../../state/web-video-request.ts';

export function WebVideoDialog() {
  const request = useStore(webVideoRequest, (state) => state.request);
  const close = () => webVideoRequest.setState({ request: null });
  return (
    <Dialog.Root open={request !== null} onOpenChange={(open) => !open && close()}>
      <Dialog.Portal>
        <Dialog.Backdrop className="dialog-backdrop" />
        <DialogPopup open={request !== null}>
          {request && <WebVideoForm request={request} onClose={close} />}
        </DialogPopup>
      </Dialog.Portal>
    </Dialog.Root>
  );
}

function WebVideoForm({ request, onClose }: { readonly request: WebVideoRequest; readonly onClose: () => void }) {
  const words = text.webVideo;
  const replaces = request.objectId !== undefined;
  const confirm = replaces ? words.replace : words.insert;
  const { fullKeyboardAccess } = useFullKeyboardAccess();
  const [address, setAddress] = useState(request.address);
  const [failure, setFailure] = useState<string | null>(null);
  const [isBusy, setBusy] = useState(false);
  const submit = async (event: FormEvent) => {
    event.preventDefault();
    if (address.trim() === '' || isBusy) return;
    if (!parseWebVideoUrl(address)) {
      setFailure(words.invalid);
      return;
    }
    setBusy(true);
    setFailure(null);
    try {
      await saveWebVideo(address, request);
      if (webVideoRequest.getState().request === request) onClose();
    } catch (error) {
      setFailure(failureSentence(error, runtimeNow().snapshot));
      setBusy(false);
    }
  };
  const tabIndex = fullKeyboardAccess ? 0 : -1;
  return (
    <form onSubmit={(event) => void submit(event)}>
      <Dialog.Title>{replaces ? words.replaceTitle : words.insertTitle}</Dialog.Title>
      <Dialog.Description className="dialog-description">{words.description}</Dialog.Description>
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
      <DialogActions
        hint={isBusy && <p className="dialog-hint">{words.loading}</p>}
        status={
          failure !== null && (
            <p className="dialog-error" role="alert">
              <MessageText message={failure} />
            </p>
          )
        }
      >
        <button type="button" className="button" tabIndex={tabIndex} data-info={words.cancelInfo} onClick={onClose}>
          {text.dialog.cancel}
        </button>
        <button
          type="submit"
          className="button primary"
          tabIndex={tabIndex}
          disabled={address.trim() === '' || isBusy}
          data-info-title={confirm.title}
          data-info={confirm.info}
          data-info-reason={isBusy ? words.loading : undefined}
        >
          {confirm.label}
        </button>
      </DialogActions>
    </form>
  );
}
