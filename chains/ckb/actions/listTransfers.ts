import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { describeCoinTransfer } from '../../base/actions/describeCoinTransfer'
import { describeTokenTransfer } from '../../base/actions/describeTokenTransfer'
import { readAddress, writeAddress } from '../addresses/ckbAddress'
import { readTokenAmount } from '../cells/tokens'
import { isSameScript } from '../transactions/ckbTx'
import type { CkbScript, CkbTx } from '../transactions/ckbTx'

/** Tokens, and the coins that have to go with them. What returns to the account is left out. */
export async function listTransfers({
  tx: { outputs, outputsData },
  from,
  typedTo = '',
  network,
  getToken,
}: {
  tx: CkbTx
  from: string
  /** The recipient as the user gave it: a lock has several addresses. */
  typedTo?: string
  network: ServerNetwork
  /** Nothing for one that nobody knows. An empty text is the coin. */
  getToken: (id: string) => Promise<TokenInfo | null>
}): Promise<DecodedTxTransferInfo[]> {
  const hasLock = (address: string, lock: CkbScript) => {
    const found = readAddress(address)
    return 'lock' in found && isSameScript(found.lock, lock)
  }
  const parts = outputs.map((output, at) => ({ ...output, data: outputsData[at] ?? '0x' }))
  const paid = parts.filter(({ lock }) => !hasLock(from, lock))
  // Who pays to himself means the first.
  const transfers = (paid.length > 0 ? paid : parts.slice(0, 1)).map(
    async ({ lock, type, data, capacity }): Promise<DecodedTxTransferInfo[]> => {
      const to = hasLock(typedTo, lock) ? typedTo : writeAddress(lock)
      const units = BigInt(capacity)
      const coins = describeCoinTransfer({ token: await getToken(''), network, from, to, units })
      const held = readTokenAmount({ type, data })
      if (!type || held === undefined) return [coins]
      const id = type.args
      return [describeTokenTransfer({ token: await getToken(id), id, from, to, units: held }), coins]
    },
  )
  return (await Promise.all(transfers)).flat()
}
