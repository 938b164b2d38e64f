/*
 * Turns one ledger entry into the history item that a single address sees. The entry's moves are
 * split into those that leave the address and those that reach it, and type, value and the main
 * pair of from and to follow from these two lists. The wire is decoded again to learn who signed.
 */
import { EOnChainHistoryTxStatus, EOnChainHistoryTxType } from '@shared/endpoints/serverEnums'
import type { OnChainHistoryTx } from '@shared/types/onChainHistory'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { assetKey } from '../assetKey'
import { formatAmount } from '../formatAmount'
import type { LedgerEntry } from './createLedger'
import type { Move } from './readMoves'
import { readTransaction } from './readTransaction'

/**
 * Paying wins, so an address that both gives and gets in one transaction, as in a swap, sees a
 * Send.
 */
const nameType = ({ isPaying, isPaid }: { isPaying: boolean; isPaid: boolean }) => {
  if (isPaying) return EOnChainHistoryTxType.Send
  return isPaid ? EOnChainHistoryTxType.Receive : 'Contract Interaction'
}

/** As the address sees it. */
export const describeTransaction = ({
  network: { id: networkId, decimals },
  address,
  entry: { signature, slot, time, wire, addresses, failure, fee, moves },
}: {
  network: ServerNetwork
  address: string
  entry: LedgerEntry
}): OnChainHistoryTx => {
  const toTransfer = ({ mint, from, to, amount }: Move) => ({
    key: assetKey({ networkId, contract: mint }),
    token: mint,
    from,
    to,
    amount: amount.toString(),
  })
  // A token's maker may move it out of any account, and what fails may name anybody.
  const isUnsigned = readTransaction(wire).signers.includes(address) ? undefined : true
  const sends = moves.filter(({ from }) => from === address)
  const receives = moves.filter(({ to }) => to === address)
  // Without any move, from falls back to the entry's first address, the fee payer, and to stays
  // empty.
  const [main] = [...sends, ...receives]
  const type = nameType({ isPaying: sends.length > 0, isPaid: receives.length > 0 })
  // One side only, never the difference: who sends 5 coins and gets 2 back sees 5. A transfer of
  // tokens alone has the value 0.
  const coins = (sends.length > 0 ? sends : receives).filter(({ mint }) => mint === '')
  const value = coins.reduce((total, { amount }) => total + amount, 0n)
  return {
    networkId,
    tx: signature,
    key: `${networkId}_${address}_${signature}`,
    status: failure ? EOnChainHistoryTxStatus.Failed : EOnChainHistoryTxStatus.Success,
    type,
    label: type,
    from: main?.from ?? addresses[0] ?? '',
    to: main?.to ?? '',
    sends: sends.map((move) => ({ ...toTransfer(move), isUnsigned })),
    receives: receives.map(toTransfer),
    timestamp: time,
    block: slot,
    nonce: 0,
    value: formatAmount({ amount: value, decimals }),
    gasFee: formatAmount({ amount: fee, decimals }),
    gasFeeFiatValue: '0',
    riskLevel: 0,
  }
}
