/**
 * The platform whose words the author reads: "this Mac" or "this PC". Host and pages each know it by a name of
 * their own.
 */

export type Platform = 'macos' | 'other';

export function interfacePlatform(): Platform {
  const { process, navigator } = globalThis as {
    process?: { readonly platform?: string };
    navigator?: { readonly platform?: string };
  };
  const name = process?.platform ?? navigator?.platform ?? '';
  return name === 'darwin' || name.startsWith('Mac') ? 'macos' : 'other';
}
