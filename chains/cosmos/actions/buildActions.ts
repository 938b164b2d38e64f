/*
 * Turns one message of a Cosmos transaction into the actions that the user is shown. A plain
 * transfer gives one payment for each coin, other messages a call followed by their payments.
 * `describeCoin` builds each payment, as the native coin or as a token.
 */
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import type { DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { describeCoinTransfer } from '../../base/actions/describeCoinTransfer'
import { describeTokenTransfer } from '../../base/actions/describeTokenTransfer'
import { isBetweenOthers } from '../../base/actions/isBetweenOthers'
import type { CosmosCoin } from '../transactions/CosmosEncodedTx'
import type { MessageContent } from '../transactions/listMessages'

type Context = {
  owner: string
  network: ServerNetwork
  nativeDenom: string
  getToken: (denom: string) => Promise<TokenInfo | null>
  buildTransfer: (transfer: DecodedTxTransferInfo) => Promise<DecodedTxAction>
}

/** What a message does, and the coins that it takes along. */
export async function buildActions({
  message,
  ...context
}: Context & { message: MessageContent }): Promise<DecodedTxAction[]> {
  const { owner } = context
  const { name, isTransfer, isExplained, moved, details } = message
  // A message that moves nothing counts as the account's own, so it ends as a call without
  // payments.
  const { from, to, coins } = moved ?? { from: owner, to: '', coins: [] }
  // On another chain, the account's address stands for nobody.
  const payee = isTransfer ? to : ''
  // This has to come before the payments are built. If a stranger sends 1000 coins to another
  // stranger, the account gains nothing, so addresses and coins go into the call's arguments as
  // JSON and no payment is listed.
  if (isBetweenOthers({ from, to: payee, accountAddress: owner })) {
    const args = [JSON.stringify(moved), ...(details ? [details] : [])]
    const functionCall = { from, to, functionName: name, args }
    return [{ type: EDecodedTxActionType.FUNCTION_CALL, functionCall }]
  }
  const payments = await Promise.all(coins.map((coin) => describeCoin({ ...context, from, to, coin })))
  if (isTransfer) return payments
  const functionCall = { from, to, functionName: name, args: details ? [details] : [], isExplained }
  return [{ type: EDecodedTxActionType.FUNCTION_CALL, functionCall }, ...payments]
}

async function describeCoin({
  from,
  to,
  coin: { denom, amount: units },
  network,
  nativeDenom,
  getToken,
  buildTransfer,
}: Context & { from: string; to: string; coin: CosmosCoin }): Promise<DecodedTxAction> {
  const token = await getToken(denom)
  // The token may be null in both cases; a token then still has its denomination as `id`.
  if (denom === nativeDenom) return buildTransfer(describeCoinTransfer({ token, network, from, to, units }))
  return buildTransfer(describeTokenTransfer({ token, id: denom, from, to, units }))
}
