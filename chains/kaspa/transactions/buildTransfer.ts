/*
 * Turns a requested transfer into a payment that is ready to be signed. Coins go straight to the
 * recipient. For a token, the payment goes to the address of a script that holds the transfer, and
 * the recipient is named only in there. composeTx then picks the coins and the fee, and a shortage
 * that it reports is thrown as an error for the user.
 */
import { KelvraInternalError, MinimumTransferAmountError } from '@shared/errors'
import { parseAmount } from '@shared/numbers/parseAmount'
import { writeAmount } from '@shared/numbers/writeAmount'
import { writeTokenAmount } from '@shared/tokens/writeTokenAmount'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { TokenInfo } from '@shared/types/tokenInfo'
import type { TransferInfo } from '@shared/types/transferInfo'
import { readOnlyTransfer } from '../../base/payments/readOnlyTransfer'
import { DUST_AMOUNT } from '../core/constants'
import { buildCommitTxInfo } from '../krc20/buildCommitTxInfo'
import { checkIsTick } from '../krc20/transferScript'
import { composeTx } from './composeTx'
import type { EncodedTxKaspa } from './encodedTx'
import { explainShortage } from './explainShortage'
import type { Coins } from './explainShortage'
import { sumAmounts, toInput, toOutput } from './kaspaTx'

/** Goes along with a token, and comes back but for a fee. */
const BASE_KAS_TO_P2SH_ADDRESS = '0.3'

export function readPayment(transfersInfo: TransferInfo[]): TransferInfo {
  const transfer = readOnlyTransfer(transfersInfo)
  // The result isn't used: the call is there so that an address without a script fails at this
  // point, before a payment is built.
  toOutput({ address: transfer.to, amount: 0n })
  return transfer
}

const describeTokenTransfer = (
  { address: tick, decimals }: TokenInfo,
  { to, amount }: Pick<TransferInfo, 'to' | 'amount'>,
) => {
  // A token's address is its tick here, and it is written into the script as it stands, so
  // anything but 4 to 6 letters is refused first.
  if (!checkIsTick(tick)) throw new KelvraInternalError(`Not a token of Kaspa: ${tick}`)
  // With 8 decimals, an amount of 2 becomes "200000000".
  return { tick, amt: parseAmount({ amount, decimals }).toString(), to }
}

export function buildTransfer({
  transfer: { tokenInfo, ...transfer },
  changeAddress,
  coins,
  price,
  network,
}: {
  transfer: Pick<TransferInfo, 'to' | 'amount' | 'tokenInfo'>
  changeAddress: string
  coins: Coins
  /** Of a unit of mass, in sompi. */
  price: string
  network: Pick<ServerNetwork, 'decimals' | 'symbol'>
}): EncodedTxKaspa {
  const { decimals, symbol } = network
  const commit =
    tokenInfo && !tokenInfo.isNative
      ? buildCommitTxInfo({
          accountAddress: changeAddress,
          transfer: describeTokenTransfer(tokenInfo, transfer),
        })
      : undefined
  // For a token, the requested amount counts tokens and is already in the script. What is paid in
  // KAS is the fixed 0.3, or 30000000 sompi with 8 decimals.
  const amount = parseAmount({ amount: commit ? BASE_KAS_TO_P2SH_ADDRESS : transfer.amount, decimals })
  if (amount < BigInt(DUST_AMOUNT)) {
    const least = writeTokenAmount({ amount: writeAmount({ units: String(DUST_AMOUNT), decimals }), symbol })
    throw new MinimumTransferAmountError({ info: { amount: least } })
  }
  // Only an amount equal to all free coins counts as sending everything, and the fee then comes
  // out of it: with coins of 5 and 4 KAS, a payment of 9 arrives as 9 less the fee. One sompi less
  // would need change and a fee on top, and ends in a shortage.
  const terms = {
    coins: coins.free,
    payment: { address: commit?.commitAddress ?? transfer.to, amount },
    commitScriptHex: commit?.commitScriptHex,
    hasMaxSend: amount === sumAmounts(coins.free.map(toInput)),
    changeAddress,
    feeInfo: { price },
  }
  // No limit is given, so composeTx sets it to what the payment weighs, with both halves counted
  // for a token.
  const tx = composeTx(terms)
  // Where too little would be left, all there is goes along with a token.
  const encodedTx = commit && 'shortage' in tx ? composeTx({ ...terms, hasMaxSend: true }) : tx
  // After a second try for a token, this is the shortage of that try, not of the first.
  if ('shortage' in encodedTx) throw explainShortage({ ...encodedTx, coins, network })
  return encodedTx
}
