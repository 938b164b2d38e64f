import { accountHelpers } from '@shared/accounts/accountHelpers'
import { EDecodedTxActionType } from '@shared/enums/decodedTx'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { DecodedTxAction, DecodedTxTransferInfo } from '@shared/types/decodedTx'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenInfo } from '@shared/types/tokenInfo'
import { describeCoinTransfer } from '../../base/actions/describeCoinTransfer'
import { isSameAddress } from '../addresses/tonAddress'
import type { ClientTon } from '../client/ClientTon'
import { decodePayload } from '../messages/decodePayload'
import type { DecodedPayload } from '../messages/decodePayload'
import type { TonMessage } from '../transactions/TonEncodedTx'

type Context = {
  owner: string
  network: ServerNetwork
  /** As the user wrote them, who compares what is shown with that. */
  recipients: string[]
  client: Pick<ClientTon, 'findJetton'>
  getToken: (address: string) => Promise<TokenInfo | null>
  buildTransfer: (transfer: DecodedTxTransferInfo) => Promise<DecodedTxAction>
}

type Jetton = NonNullable<DecodedPayload['jetton']>

/**
 * In nanotons: jettons need less than this to move. What is left of it comes back, if their contract is honest. Anybody
 * can write one that keeps it all, so that more than this counts as paid.
 */
const mostUsed = 200_000_000n

/** What a message does, by its own bytes and the chain: what a site says beside them counts for nothing. */
export async function buildActions({
  message: { address, amount, payload },
  ...context
}: Context & { message: TonMessage }): Promise<DecodedTxAction[]> {
  const { owner, recipients } = context
  const writeAsTyped = (to: string) => recipients.find((text) => isSameAddress(text, to)) ?? to
  const { type, jetton: told, burnt } = decodePayload(payload)
  const jetton = told && { ...told, toAddress: writeAsTyped(told.toAddress) }
  const units = BigInt(amount)
  if (type === EDecodedTxActionType.ASSET_TRANSFER && !jetton) {
    return [await buildCoinTransfer({ context, to: writeAsTyped(address), units })]
  }
  const isOfJettons = jetton !== undefined || burnt !== undefined
  // Null where nobody can tell whether they are the account's.
  const held =
    isOfJettons && (await context.client.findJetton({ jettonWallet: address, owner }).catch(() => null))
  // Whoever gets a message gets the coins that come with it. Only the account's own jettons could go as well.
  const takesNoMore = jetton ? held !== null : burnt === undefined
  const unknownAction = { from: owner, to: address, ...(takesNoMore && { takesNoMore }) }
  const unknown = { type: EDecodedTxActionType.UNKNOWN, unknownAction }
  if (jetton && held) {
    const transfer = await buildJettonTransfer({ context, jetton, master: held.master })
    // The jettons go, whatever else their recipient is told.
    const actions = type === EDecodedTxActionType.UNKNOWN ? [unknown, transfer] : [transfer]
    const coins = findPaidCoins({ owner, address, units, jetton })
    // One nanoton only carries the comment.
    return coins.units > 1n ? [...actions, await buildCoinTransfer({ context, ...coins })] : actions
  }
  const coins = units > 0n ? [await buildCoinTransfer({ context, to: address, units })] : []
  if (!held || !burnt) return [unknown, ...coins]
  const ending = { toAddress: address, amount: burnt }
  return [unknown, await buildJettonTransfer({ context, jetton: ending, master: held.master }), ...coins]
}

/** Who gets what of the coins that go along with jettons. */
function findPaidCoins({
  owner,
  address,
  units,
  jetton: { toAddress, responseAddress = toAddress, forwardAmount },
}: {
  owner: string
  /** The contract that holds the jettons. */
  address: string
  units: bigint
  jetton: Jetton
}): { to: string; units: bigint } {
  if (responseAddress !== owner) return { to: responseAddress, units }
  const forwarded = BigInt(forwardAmount)
  return units - forwarded > mostUsed ? { to: address, units } : { to: toAddress, units: forwarded }
}

async function buildCoinTransfer({
  context: { owner, network, getToken, buildTransfer },
  to,
  units,
}: {
  context: Context
  to: string
  units: bigint
}): Promise<DecodedTxAction> {
  return buildTransfer(describeCoinTransfer({ token: await getToken(''), network, from: owner, to, units }))
}

async function buildJettonTransfer({
  context: { owner, getToken, buildTransfer },
  jetton: { toAddress: to, amount: units },
  master,
}: {
  context: Context
  jetton: Pick<Jetton, 'toAddress' | 'amount'>
  master: string
}): Promise<DecodedTxAction> {
  const token = await getToken(master)
  return buildTransfer({
    from: owner,
    to,
    amount: writeAmount({ units, decimals: token?.decimals ?? 0 }),
    tokenIdOnNetwork: token?.address || master,
    icon: token?.logoURI ?? '',
    name: token?.name ?? '',
    // An amount of nothing in particular could be anything.
    symbol: token?.symbol || accountHelpers.shortenAddress({ address: master }),
    isNFT: false,
    isNative: false,
  })
}
