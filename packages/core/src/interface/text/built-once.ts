import type { Platform } from '../../messages/interface-platform.ts';

/** A catalogue is built once for each platform, when somebody first asks for it. */
export function builtOnce<Catalogue>(build: (platform: Platform) => Catalogue): (platform: Platform) => Catalogue {
  const built = new Map<Platform, Catalogue>();
  return (platform) => {
    let catalogue = built.get(platform);
    if (!catalogue) built.set(platform, (catalogue = build(platform)));
    return catalogue;
  };
}
