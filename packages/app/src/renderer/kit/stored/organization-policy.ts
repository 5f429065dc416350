/** What an organization's administrator allows. Pages read it before they show what it may forbid. */
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { OrganizationPolicy } from '../../../shared/contracts/settings.ts';

const store = createStore<OrganizationPolicy>(() => ({
  publishing: true,
  dropboxSignIn: true,
  oneDriveSignIn: true,
  cloudAi: true,
}));

export function installOrganizationPolicy(bridge: { organizationPolicy(): OrganizationPolicy }): void {
  store.setState(bridge.organizationPolicy(), true);
}

export const organizationPolicyNow = (): OrganizationPolicy => store.getState();

export function useOrganizationPolicy<Answer>(read: (policy: OrganizationPolicy) => Answer): Answer {
  return useStore(store, read);
}
