/** Where no system shows the menus of applications, this does: it brings up their bar. */
import { Menu } from 'lucide';
import { text } from '@velmora/core/interface/text/current-text';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import { encodeInfoRows } from '../help/info-rows.ts';
import { pageHost } from '../page/page-host.ts';
import { Icon } from './icon.tsx';

export function ApplicationMenuButton({ className }: { readonly className: string }) {
  // On macOS nothing is rendered, so a caller can place the button without asking for the platform
  // first.
  if (interfacePlatform() === 'macos') return null;
  const { label, info, rows } = text.toolbar.menu;
  // Preventing the default of the mouse press keeps the browser from focusing the button, so
  // whatever field is being edited keeps the keyboard. The click that opens the menu still
  // arrives.
  return (
    <button
      type="button"
      className={className}
      aria-label={label}
      aria-haspopup="menu"
      data-info-title={label}
      data-info={info}
      data-info-keys={encodeInfoRows(rows)}
      onMouseDown={(event) => event.preventDefault()}
      onClick={() => pageHost().openApplicationMenu()}
    >
      <Icon of={Menu} />
    </button>
  );
}
