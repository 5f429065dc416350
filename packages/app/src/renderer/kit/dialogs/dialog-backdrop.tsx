/**
 * What lies between a dialog and its page. The page is told of it by a class: found by `:has()`, each element that comes
 * or goes anywhere would have the page look through all its lists anew.
 */
import { Dialog } from '@base-ui/react/dialog';
import { type ComponentProps, useLayoutEffect } from 'react';

let shown = 0;

function showing(change: 1 | -1): void {
  shown += change;
  document.body.classList.toggle('has-dialog', shown > 0);
}

export function DialogBackdrop({ forceRender }: Pick<ComponentProps<typeof Dialog.Backdrop>, 'forceRender'>) {
  useLayoutEffect(() => {
    showing(1);
    return () => showing(-1);
  }, []);
  return <Dialog.Backdrop forceRender={forceRender} className="dialog-backdrop" />;
}
