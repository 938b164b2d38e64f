import { ResponseError } from '@shared/errors'
import { quoting } from '@shared/errors/quoteNode'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import { readQuantity } from '../../base/numbers/readQuantity'
import type { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'

type GasLimits = { gasLimit: string; gasLimitForDisplay: string }

const toCall = ({ from, to, value, data, accessList }: EvmEncodedTx) => ({
  from,
  to: to || undefined,
  value,
  data,
  accessList,
})

/** What the node expects the transaction to use, and the limit to sign with. */
export async function estimateGas({
  client,
  encodedTx,
  precedingTxs = [],
}: {
  client: JsonRPCRequest
  encodedTx: EvmEncodedTx
  /** Those that will be in a block before it. */
  precedingTxs?: EvmEncodedTx[]
}): Promise<GasLimits> {
  const simulated =
    precedingTxs.length > 0
      ? await simulateGas({ client, calls: [...precedingTxs, encodedTx].map(toCall) })
      : undefined
  if (simulated) return simulated
  const answer = await client.call('eth_estimateGas', [toCall(encodedTx)])
  const expected = readQuantity({ name: 'gas estimate', value: answer })
  // A contract may need more once other transactions came before; a plain transfer never does.
  const limit = encodedTx.data === '0x' ? expected : (expected * 12n + 9n) / 10n
  return { gasLimit: limit.toString(), gasLimitForDisplay: expected.toString() }
}

/** Of the last call. Nothing where the node can't do this: then it refuses the last one until the others are in a block. */
async function simulateGas({
  client,
  calls,
}: {
  client: JsonRPCRequest
  calls: ReturnType<typeof toCall>[]
}): Promise<GasLimits | undefined> {
  const request = client.call('eth_simulateV1', [{ blockStateCalls: [{ calls }] }, 'latest'])
  const blocks = await request.catch(() => undefined)
  const block: unknown = Array.isArray(blocks) ? blocks[0] : undefined
  const results = isPlainObject(block) && Array.isArray(block.calls) ? block.calls : []
  const last: unknown = results.at(-1)
  if (!isPlainObject(last)) return undefined
  if (last.status !== '0x1') {
    const { message } = isPlainObject(last.error) ? last.error : {}
    throw quoting(new ResponseError(typeof message === 'string' ? message : 'execution reverted'))
  }
  const expected = readQuantity({ name: 'gas used', value: last.gasUsed })
  // Up to a fifth is only given back at the end, and then comes the usual margin.
  return { gasLimit: ((expected * 3n) / 2n).toString(), gasLimitForDisplay: expected.toString() }
}
