import { describeCoin } from '../../base/coins/describeCoin'
import { DUST_AMOUNT } from '../core/constants'
import { getRevealMass } from '../krc20/buildTokenTxs'
import { chooseCoins, takeAllCoins } from './chooseCoins'
import type { TxShortage } from './chooseCoins'
import type { EncodedTxKaspa, KaspaUtxo } from './encodedTx'
import { getFee, sumAmounts, toOutput } from './kaspaTx'
import type { KaspaTx } from './kaspaTx'
import { getMass } from './mass'

type Terms = {
  coins: readonly KaspaUtxo[]
  payment: { address: string; amount: bigint }
  /** The payment gets all there is, less the fee. */
  hasMaxSend: boolean
  changeAddress: string
  /** Without a limit, the fee is for what the payment weighs. */
  feeInfo: { price: string; limit?: string }
  /** Of a token. The fee is for both halves, and the second one's comes out of what the first one pays. */
  commitScriptHex?: string
}

export function composeTx({
  coins,
  payment,
  hasMaxSend,
  changeAddress,
  feeInfo: { price, limit },
  commitScriptHex,
}: Terms): EncodedTxKaspa | TxShortage {
  const revealMass = getRevealMass({ commitScriptHex, changeAddress })
  const revealFee = getFee({ price, limit: String(revealMass) })
  const weigh = (tx: KaspaTx) => {
    const mass = getMass(tx) + revealMass
    const feeInfo = { price, limit: limit ?? String(mass) }
    const isTooLow = getFee(feeInfo) < BigInt(mass)
    return { feeInfo, isTooLow, ownFee: getFee(feeInfo) - revealFee }
  }
  const terms = { coins, payment: toOutput(payment) }
  const choice = hasMaxSend
    ? takeAllCoins(terms)
    : chooseCoins({
        ...terms,
        changeScript: toOutput({ address: changeAddress, amount: 0n }).script,
        getFee: (tx) => weigh(tx).ownFee,
      })
  if ('shortage' in choice) return choice
  const { inputs, tx } = choice
  const { feeInfo, isTooLow, ownFee } = weigh(tx)
  if (isTooLow) return { shortage: 'fee' }
  const amount = hasMaxSend ? sumAmounts(tx.inputs) - ownFee : payment.amount
  if (amount < BigInt(DUST_AMOUNT)) return { shortage: 'balance' }
  // No node would take the second half, and the coins of the first would be locked for good.
  if (amount - revealFee < BigInt(DUST_AMOUNT / 2)) return { shortage: 'highFee' }
  return {
    utxoIds: inputs.map(describeCoin),
    inputs,
    outputs: [{ address: payment.address, value: amount.toString() }],
    feeInfo,
    hasMaxSend,
    mass: Number(feeInfo.limit),
    changeAddress,
    ...(commitScriptHex !== undefined && { commitScriptHex }),
  }
}
