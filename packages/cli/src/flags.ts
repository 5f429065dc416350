/** The flags of all commands, in the order in which help lists them. */
export const FLAGS = {
  json: { flag: '--json', help: 'Print the outcome as one line of JSON.' },
  check: { flag: '--check', help: 'Only tell which files would change.' },
} as const;

export type FlagKey = keyof typeof FLAGS;
export type Flags = Readonly<Record<FlagKey, boolean>>;
