import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { ECustomRpcSpeed } from './ECustomRpcSpeed'

const FAST_MS = 500
/** Slower ones leave the user waiting for each balance. */
const SLOWEST_MS = 5000

/** Asks the node, which also has to belong to its network. */
export async function rateCustomRpc(node: { networkId: string; rpcUrl: string }): Promise<ECustomRpcSpeed> {
  try {
    const { responseTime } = await backgroundApiProxy.serviceCustomRpc.getCustomRpcStatus(node)
    if (responseTime > SLOWEST_MS) return ECustomRpcSpeed.NotAvailable
    return responseTime > FAST_MS ? ECustomRpcSpeed.Normal : ECustomRpcSpeed.Fast
  } catch {
    return ECustomRpcSpeed.NotAvailable
  }
}
