import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenInfo } from '@shared/types/tokenInfo'
import type { Transfer } from '../transactions/transfers'

type Context = {
  /** Nothing for a call that does something else. */
  transfer: Transfer | undefined
  from: string
  network: ServerNetwork
  /** In token units: what a payment of everything leaves with. */
  readAll: () => Promise<string>
  /** By its id; the coin for the empty text. */
  getToken: (id: string) => Promise<TokenInfo | null | undefined>
  buildTransfer: (transfer: DecodedTxTransferInfo) => Promise<DecodedTxAction>
}

export async function buildActions({
  transfer,
  from,
  network,
  readAll,
  getToken,
  buildTransfer,
}: Context): Promise<DecodedTxAction[]> {
  const token = transfer && (await getToken(transfer.assetId ?? ''))
  const isNative = transfer?.assetId === undefined
  // The amount of an asset that nobody knows could be anything. The coin has a name in any case.
  if (!transfer || !(isNative || token)) {
    return [{ type: EDecodedTxActionType.UNKNOWN, unknownAction: { from, to: '' } }]
  }
  const { to, units } = transfer
  const { decimals, symbol } = (!isNative && token) || network
  const action = await buildTransfer({
    from,
    to,
    amount: units === undefined ? await readAll() : writeAmount({ units, decimals }),
    tokenIdOnNetwork: token?.address ?? '',
    icon: token?.logoURI ?? network.logoURI,
    name: token?.name ?? symbol,
    symbol,
    isNFT: false,
    isNative,
  })
  return [action]
}
