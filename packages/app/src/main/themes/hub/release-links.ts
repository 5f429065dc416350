/** Links that lead from a web page to a theme of the hub: `velmora://theme/1?id=…&release=…`. */
import { isHubId } from './answers.ts';

export interface ThemeReleaseLink {
  readonly hubThemeId: string;
  readonly releaseId: string;
}

export function themeDeepLink(text: string): ThemeReleaseLink | null {
  const link = text.trim();
  if (!URL.canParse(link)) return null;
  const { protocol, host, pathname, searchParams, username, password, hash } = new URL(link);
  // Joined, the three are empty only if each of them is.
  const isPlain = username + password + hash === '';
  if (protocol !== 'velmora:' || host !== 'theme' || pathname !== '/1' || !isPlain) return null;
  const [hubThemeId, releaseId] = [searchParams.get('id'), searchParams.get('release')];
  // The size counts repeated names too: `id=a&id=b&release=c` has three entries and is refused,
  // instead of the first id being taken quietly.
  return searchParams.size === 2 && isHubId(hubThemeId) && isHubId(releaseId) ? { hubThemeId, releaseId } : null;
}
