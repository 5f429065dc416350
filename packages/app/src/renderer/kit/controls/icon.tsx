/** The icons of the interface, drawn from the shapes of the icon set: `<Icon of={Bold} />`. */
import type { IconNode } from 'lucide';
import { createElement, memo } from 'react';

export type { IconNode } from 'lucide';

export interface IconProps {
  readonly of: IconNode;
  readonly className?: string;
}

/** What stands in a field in place of its name: an icon, or the letter that the language has for it. */
export function ShortName({ of }: { readonly of: IconNode | string }) {
  return typeof of === 'string' ? of : <Icon of={of} />;
}

export const Icon = memo(function Icon({ of, className }: IconProps) {
  return (
    <svg className={className ? `icon ${className}` : 'icon'} viewBox="0 0 24 24" aria-hidden="true">
      {of.map(([tag, attributes], index) => createElement(tag, { key: index, ...attributes }))}
    </svg>
  );
});
