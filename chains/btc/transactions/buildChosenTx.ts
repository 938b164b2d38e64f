/*
 * Turns the terms of a payment and a fee rate into a finished Bitcoin transaction that is not yet
 * signed. selectCoins does the arithmetic; its result becomes either an error or the inputs,
 * outputs, fee and size given back. The change is put in among the requested outputs, and the
 * inputs are shuffled.
 */
import { EOutputsTypeForCoinSelect } from '@shared/enums/coinSelectOutputs'
import { InsufficientBalance, LowerTransactionAmountError } from '@shared/errors'
import { appLocale } from '@shared/locale/appLocale'
import { ETranslations } from '@shared/locale/ETranslations'
import type { BtcEncodedTx, BtcOutputForCoinSelect, BtcTxOutput } from '@shared/types/btcEncodedTx'
import type { CoinTerms } from '@chains/display/coins/selectCoins'
import { selectCoins } from '@chains/display/coins/selectCoins'

const { OpReturn, SendMax } = EOutputsTypeForCoinSelect

const pickIndex = (count: number) => Math.floor(Math.random() * count)

/** The order would tell which output is the change. */
function shuffle<Item>(items: readonly Item[]): Item[] {
  const shuffled = [...items]
  // Walks from the end and swaps each place with one at or before it, itself included. With three
  // items, place 2 swaps with 0, 1 or 2, then place 1 with 0 or 1, so that every order can come
  // up.
  for (let last = shuffled.length - 1; last > 0; last -= 1) {
    const other = pickIndex(last + 1)
    const [a, b] = [shuffled[last], shuffled[other]]
    if (a !== undefined && b !== undefined) [shuffled[last], shuffled[other]] = [b, a]
  }
  return shuffled
}

const translate = (id: ETranslations) => appLocale.intl.formatMessage({ id })

function writeOutput(
  { type, address, value, script }: BtcOutputForCoinSelect,
  maxAmount: bigint | undefined,
): BtcTxOutput {
  // A text output pays nobody, so its script travels in the payload. For SendMax the amount comes
  // from the coin selection, as the output itself holds only a placeholder.
  if (type === OpReturn) return { address: '', value: '0', payload: { opReturn: script } }
  return { address, value: type === SendMax ? String(maxAmount) : value }
}

/** The transaction that these terms give at a fee rate, in the smallest unit for a virtual byte. */
export function buildChosenTx({ feeRate, ...terms }: CoinTerms & { feeRate: string }): BtcEncodedTx {
  const { isEnough, tooMany, inputs, fee, txSize, change, maxAmount } = selectCoins({ ...terms, feeRate })
  // Has to come before the general check, which would otherwise report too many coins as a lack of
  // funds.
  if (!isEnough && tooMany > 0n) {
    throw new LowerTransactionAmountError({ message: translate(ETranslations.send_too_many_coins) })
  }
  if (!isEnough) {
    const message = [
      translate(ETranslations.earn_insufficient_balance),
      translate(ETranslations.send_toast_btc_fork_insufficient_fund),
    ].join(' ')
    throw new InsufficientBalance({ message })
  }
  const outputs = terms.outputsForCoinSelect.map((output) => writeOutput(output, maxAmount))
  if (change !== undefined && terms.changeForCoinSelect) {
    const { address, path: bip44Path } = terms.changeForCoinSelect
    const payload = { isChange: true, bip44Path }
    // Who reads the text, as swap providers do, takes the first output for the deposit.
    const hasText = terms.outputsForCoinSelect.some(({ type }) => type === OpReturn)
    // The text stands last in the list that buildOutputs makes, so one payment and a text give
    // place 1: payment, change, text. Without a text, one payment gives place 0 or 1.
    const place = hasText ? outputs.length - 1 : pickIndex(outputs.length + 1)
    outputs.splice(place, 0, { address, value: change.toString(), payload })
  }
  return {
    ...terms,
    inputs: shuffle(inputs).map(({ txId: txid, vout, amount: value, address, path }) => ({
      txid,
      vout,
      value,
      address,
      path,
    })),
    outputs,
    fee: fee.toString(),
    txSize,
  }
}
