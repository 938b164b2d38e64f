import { memoize } from '@shared/helpers/memoize'
import { getTimeDurationMs } from '@shared/helpers/timingHelpers'
import { readFields } from '@shared/helpers/readFields'
import type { JsonRpcCall } from '../../base/nodes/JsonRPCRequest'
import { readRuntime } from '../runtime/readRuntime'
import type { Runtime } from '../runtime/readRuntime'
import { readText } from './readText'

export type KnownRuntime = {
  runtime: Runtime
  metadata: string
  specName: string
  specVersion: number
  transactionVersion: number
}

type AskSameNode = (calls: JsonRpcCall[]) => Promise<unknown[]>

const askVersion: JsonRpcCall = ['state_getRuntimeVersion', []]
const askMetadata: JsonRpcCall = ['state_getMetadata', []]

/** By network, the newest first. An open payment may still be written by the rules before. */
const known = new Map<string, KnownRuntime[]>()

export const findRuntime = ({ networkId, specVersion }: { networkId: string; specVersion: number }) =>
  known.get(networkId)?.find((candidate) => candidate.specVersion === specVersion)

/** A network changes its rules every few months: only then its long description is fetched anew. */
export const loadRuntime = memoize(
  async ({ networkId, ask }: { networkId: string; ask: AskSameNode }): Promise<KnownRuntime> => {
    const [earlier, ...older] = known.get(networkId) ?? []
    if (earlier) {
      const { specName, specVersion } = readFields((await ask([askVersion]))[0])
      if (specName === earlier.specName && specVersion === earlier.specVersion) return earlier
    }
    // Both from one node: another one may not have heard of the change yet.
    const [version, description] = await ask([askVersion, askMetadata])
    const { specName, specVersion, transactionVersion } = readFields(version)
    const metadata = readText('state_getMetadata', description)
    const newest = {
      runtime: readRuntime(metadata),
      metadata,
      specName: readText('state_getRuntimeVersion', specName),
      specVersion: Number(specVersion),
      transactionVersion: Number(transactionVersion),
    }
    known.set(networkId, earlier ? [newest, earlier, ...older] : [newest])
    return newest
  },
  { maxAge: getTimeDurationMs({ seconds: 10 }), key: ({ networkId }) => networkId },
)
