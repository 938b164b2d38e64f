import type { DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { describeCoinTransfer } from '../../base/actions/describeCoinTransfer'
import { describeTokenTransfer } from '../../base/actions/describeTokenTransfer'
import { readTransferScript } from '../krc20/transferScript'
import type { EncodedTxKaspa } from '../transactions/encodedTx'

/** What a payment moves, by what will be signed. The coins that go along with a token come back. */
export async function describeTransfer({
  encodedTx: { outputs, commitScriptHex, changeAddress: from },
  network,
  getToken,
}: {
  encodedTx: EncodedTxKaspa
  network: ServerNetwork
  /** Nothing for one that nobody knows. An empty text is the coin. */
  getToken: (tick: string) => Promise<TokenInfo | null>
}): Promise<DecodedTxTransferInfo> {
  if (commitScriptHex === undefined) {
    const { address: to, value: units } = outputs[0] ?? { address: '', value: '0' }
    return describeCoinTransfer({ token: await getToken(''), network, from, to, units })
  }
  const { tick, amt, to } = readTransferScript(commitScriptHex)
  return describeTokenTransfer({ token: await getToken(tick), id: tick, from, to, units: amt })
}
