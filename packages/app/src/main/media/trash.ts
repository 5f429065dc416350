/** The trash of the system, from which people take back what they delete by mistake. */
export async function moveToTrash(paths: readonly string[]): Promise<void> {
  const { default: trash } = await import('trash');
  // Names are no patterns: `photo[1].png` would take `photo1.png` along.
  await trash(paths, { glob: false });
}
