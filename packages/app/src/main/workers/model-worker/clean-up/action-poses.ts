/** An Action as poses at even steps of time, in which form it can be closed, moved and written anew. */
import { multiplyQuaternions, slerpQuaternion, type Turn } from '@velmora/core/base/numbers/quaternions';
import { type GltfTrack, sampleGltfTrack, type TrackPath } from '@velmora/core/media/models/gltf-tracks';
import type { NodePose, NodePoses } from '@velmora/core/media/models/node-matrices';
import type { Animation, Document } from '@gltf-transform/core';

/** Poses in a second, and in all: a file may say that its Action takes a year. */
const SAMPLE_RATE = 30;
const MOST_SAMPLES = 20_000;

export interface PoseTrack {
  /** By its index in the file. */
  readonly node: number;
  readonly path: TrackPath;
  /** One for each time. */
  readonly values: readonly (readonly number[])[];
}

export interface ActionPoses {
  /** In seconds from the start of the span, both ends included. */
  readonly times: readonly number[];
  readonly tracks: readonly PoseTrack[];
}

export function sampleActionPoses(channels: readonly GltfTrack[], start: number, length: number): ActionPoses {
  const steps = Math.min(Math.max(1, Math.round(length * SAMPLE_RATE)), MOST_SAMPLES);
  const times = Array.from({ length: steps + 1 }, (_, step) => (length * step) / steps);
  const tracks = channels.map((track): PoseTrack => {
    const values = times.map((time) => sampleGltfTrack(track, start + time));
    return { node: track.node, path: track.path, values };
  });
  return { times, tracks };
}

/** What the tracks give their nodes at one of the times. */
export function poseOf(tracks: readonly PoseTrack[], step: number): NodePoses {
  const poses = new Map<number, NodePose>();
  for (const { node, path, values } of tracks) poses.set(node, { ...poses.get(node), [path]: values[step]! });
  return poses;
}

/** The last pose becomes the first one. What differs between them is spread over the whole way. */
export function closeLoop({ times, tracks }: ActionPoses): ActionPoses {
  const last = times.length - 1;
  return {
    times,
    tracks: tracks.map((track) => {
      const [from, to] = [track.values[0]!, track.values[last]!];
      if (track.path === 'rotation') {
        const turn = multiplyQuaternions(from as unknown as Turn, inverse(to));
        const values = track.values.map((value, step) =>
          multiplyQuaternions(slerpQuaternion(STILL, turn, step / last), value as unknown as Turn),
        );
        return { ...track, values: values.with(last, values[0]!) };
      }
      const values = track.values.map((value, step) =>
        value.map((part, index) => part + ((from[index]! - to[index]!) * step) / last),
      );
      return { ...track, values: values.with(last, values[0]!) };
    }),
  };
}

const STILL: Turn = [0, 0, 0, 1];

const inverse = ([x, y, z, w]: readonly number[]): Turn => [-x!, -y!, -z!, w!];

/** Writes the poses in the place of all that the animation did. */
export function rebuildAnimation(document: Document, animation: Animation, { times, tracks }: ActionPoses): void {
  for (const channel of animation.listChannels()) channel.dispose();
  for (const sampler of animation.listSamplers()) sampler.dispose();
  const root = document.getRoot();
  const buffer = root.listBuffers()[0] ?? document.createBuffer();
  const nodes = root.listNodes();
  const accessor = (type: 'SCALAR' | 'VEC3' | 'VEC4', values: readonly number[]) =>
    document.createAccessor().setType(type).setArray(new Float32Array(values)).setBuffer(buffer);
  const input = accessor('SCALAR', times);
  for (const { node, path, values } of tracks) {
    const output = accessor(path === 'rotation' ? 'VEC4' : path === 'weights' ? 'SCALAR' : 'VEC3', values.flat());
    const sampler = document.createAnimationSampler().setInput(input).setOutput(output).setInterpolation('LINEAR');
    const channel = document.createAnimationChannel().setTargetNode(nodes[node]!).setTargetPath(path);
    animation.addSampler(sampler).addChannel(channel.setSampler(sampler));
  }
}
