import type { EvmEncodedTx } from '@shared/types/evmEncodedTx'
import { readQuantity } from '../../base/numbers/readQuantity'
import type { JsonRPCRequest } from '../../base/nodes/JsonRPCRequest'

type GasLimits = { gasLimit: string; gasLimitForDisplay: string }

/** What the node expects the transaction to use, and the limit to sign with. */
export async function estimateGas({
  client,
  encodedTx: { from, to, value, data },
}: {
  client: JsonRPCRequest
  encodedTx: EvmEncodedTx
}): Promise<GasLimits> {
  const answer = await client.call('eth_estimateGas', [{ from, to: to || undefined, value, data }])
  const expected = readQuantity({ name: 'gas estimate', value: answer })
  // A contract may need more once other transactions came before; a plain transfer never does.
  const limit = data === '0x' ? expected : (expected * 12n + 9n) / 10n
  return { gasLimit: limit.toString(), gasLimitForDisplay: expected.toString() }
}
