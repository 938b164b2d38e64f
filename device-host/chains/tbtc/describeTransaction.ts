/*
 * Turns an indexed transaction into a history entry from one account's point of view. The
 * account's scripts are matched first; whether one is among the inputs decides the direction, and
 * from that follow the sender, the recipient and the value. Amounts in the lists stay in the
 * smallest unit, while value and fee are formatted as coins.
 */
import { EOnChainHistoryTxStatus, EOnChainHistoryTxType } from '@shared/endpoints/serverEnums'
import type { OnChainHistoryTx } from '@shared/types/onChainHistory'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { assetKey } from '../assetKey'
import { formatAmount } from '../formatAmount'
import type { ChainAccount } from '../LocalChain'
import { writeAddress } from './addresses'
import type { OwnAddress } from './createAccountBook'
import type { IndexedTx, Output } from './createBlockIndex'

export const sumUp = (outputs: readonly Output[]): bigint =>
  outputs.reduce((total, { value }) => total + value, 0n)

/**
 * The index keeps no inputs for a coinbase, so the difference would be negative there. Otherwise
 * 100,000,000 in and 99,999,800 out leave 200.
 */
export const getFee = ({ isCoinbase, inputs, outputs }: IndexedTx): bigint =>
  isCoinbase ? 0n : sumUp(inputs) - sumUp(outputs)

/** A transaction in a block, as the account sees it: whole, with a mark at what is its own. */
export const describeTransaction = ({
  network: { id: networkId, decimals },
  account,
  addresses,
  tx,
}: {
  network: ServerNetwork
  account: ChainAccount
  /** All of the account. */
  addresses: readonly OwnAddress[]
  tx: IndexedTx
}): OnChainHistoryTx => {
  const own = new Map(addresses.map((address) => [address.script, address]))
  const isOwn = ({ script }: Output) => own.has(script)
  const isForeign = (output: Output) => !isOwn(output)
  // The last part but one of the path tells: m/84'/1'/0'/1/0 gives 1, which is change.
  const isChange = ({ script }: Output) => own.get(script)?.path?.split('/').at(-2) === '1'
  const toCoins = (amount: bigint) => formatAmount({ amount, decimals })

  const { txid, inputs, block, time } = tx
  // Outputs that have no address are not shown, but getFee still counts them, as it takes the
  // whole transaction.
  const outputs = tx.outputs.filter(({ script }) => writeAddress(script))
  const isPaying = inputs.some(isOwn)
  // Without another recipient the account has paid itself.
  const paidToOthers = outputs.filter(isForeign)
  const paidToSelf = outputs.filter((output) => !isChange(output))
  // The first list that isn't empty wins: 0.3 to a stranger shows 0.3 without the change, and a
  // payment to change alone falls through to all outputs.
  const paid = [isPaying ? paidToOthers : outputs.filter(isOwn), paidToSelf, outputs].find(
    (found) => found.length > 0,
  )
  // Without a fitting input the first one stands in; a coinbase has none, and the sender stays
  // empty.
  const [payer = inputs[0]] = inputs.filter(isPaying ? isOwn : isForeign)
  const from = (payer && writeAddress(payer.script)) ?? ''
  const to = (paid?.[0] && writeAddress(paid[0].script)) ?? ''

  const asset = { key: assetKey({ networkId, contract: '' }), token: '' }
  const type = isPaying ? EOnChainHistoryTxType.Send : EOnChainHistoryTxType.Receive
  return {
    networkId,
    tx: txid,
    key: `${networkId}_${account.xpub ?? account.address}_${txid}`,
    status: EOnChainHistoryTxStatus.Success,
    type,
    label: type,
    from,
    to,
    sends: inputs.map((input) => ({
      ...asset,
      from: writeAddress(input.script) ?? '',
      to,
      amount: input.value.toString(),
      isOwn: isOwn(input),
    })),
    receives: outputs.map((output) => ({
      ...asset,
      from,
      to: writeAddress(output.script) ?? '',
      amount: output.value.toString(),
      isOwn: isOwn(output),
    })),
    timestamp: time,
    block: block?.height,
    nonce: 0,
    value: toCoins(sumUp(paid ?? [])),
    gasFee: toCoins(getFee(tx)),
    gasFeeFiatValue: '0',
    riskLevel: 0,
  }
}
