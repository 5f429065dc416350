/** What unpacks compressed meshes. Each is loaded for the first model that needs it. */

export async function geometryDecoders(extensions: readonly string[]): Promise<Record<string, unknown>> {
  const decoders: Record<string, unknown> = {};
  if (extensions.includes('EXT_meshopt_compression')) {
    const { MeshoptDecoder } = await import('meshoptimizer/decoder');
    await MeshoptDecoder.ready;
    decoders['meshopt.decoder'] = MeshoptDecoder;
  }
  if (extensions.includes('KHR_draco_mesh_compression')) {
    const draco = await import('draco3dgltf');
    decoders['draco3d.decoder'] = await draco.default.createDecoderModule();
  }
  return decoders;
}
