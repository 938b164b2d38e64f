/*
 * Turns the inputs and outputs of a Bitcoin-like transaction into the question its owner is asked.
 * Outputs marked as change are left out, and the rest become a text or a recipient with an amount.
 * The fee is what the inputs hold beyond all outputs, change included. Callers set the change mark
 * themselves, with the help of isChangePath.
 */
import { Script } from '@scure/btc-signer'
import { scriptPkToAddress } from '@chains/btc/sdk/addresses'
import type { BtcForkNetwork } from '@chains/btc/sdk/btcForkNetworks'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { DeviceFailure, type Question } from '../../firmware/DeviceSide'
import { readText } from '../showMessage'
import { showCoins, showTransaction } from '../showTransaction'

const { bytesToHex } = bytesHelpers

type Payment = {
  title: string
  network: BtcForkNetwork
  /** What is spent. */
  inputs: readonly { amount: bigint }[]
  outputs: readonly { script: Uint8Array; amount: bigint; isChange: boolean }[]
  /** Others may add coins and recipients after the signature. */
  isOpen?: boolean
}

const sum = (coins: readonly { amount: bigint }[]) => coins.reduce((total, { amount }) => total + amount, 0n)

/** An address of an account whose coins are spent. All others are shown, also this wallet's. */
export const isChangePath = (
  address_n: readonly number[],
  spent: readonly (readonly number[])[],
): boolean => {
  // With coins of m/84'/0'/0' spent, m/84'/0'/0'/1/7 counts as change, and so does a receiving
  // address under /0/. Another account or a kind of 2 doesn't. The default of 2 makes a path
  // without a kind fail.
  const [purpose, coin, account, kind = 2] = address_n
  return (
    address_n.length === 5 &&
    kind < 2 &&
    spent.some((own) => own[0] === purpose && own[1] === coin && own[2] === account)
  )
}

/** All that leaves the account. What returns to it is no payment. */
export function describePayment({ title, network, inputs, outputs, isOpen }: Payment): Question {
  const fee = sum(inputs) - sum(outputs)
  // An open payment may lack coins for now, since others can still add them.
  if (fee < 0n && !isOpen) throw new DeviceFailure('Failure_DataError', 'More is paid than there is')
  const coin = { symbol: network.coinName, decimals: 8 }
  const rows = outputs
    .filter(({ isChange }) => !isChange)
    .flatMap(({ script, amount }) => {
      const text = findText(script)
      // Only an output of zero is shown as text alone. With an amount on it, coins would be lost,
      // so script and amount are both shown.
      if (text !== undefined && amount === 0n) return [{ label: 'Text', value: text }]
      return [
        { label: 'To', value: nameRecipient({ script, network }) },
        { label: 'Amount', value: showCoins(amount, coin) },
      ]
    })
  // No fee is given here, because it isn't settled until the others are done.
  if (isOpen) return { ...showTransaction(title, rows), warning: 'Others can still change this payment.' }
  return showTransaction(title, [...rows, { label: 'Fee', value: showCoins(fee, coin) }])
}

/** Of an output that pays nobody. */
function findText(script: Uint8Array): string | undefined {
  try {
    const [first, text, ...others] = Script.decode(script)
    // Just one piece of data may follow RETURN. Anything else is shown as a script, so no part of
    // it goes unseen.
    const isText = first === 'RETURN' && text instanceof Uint8Array && others.length === 0
    return isText ? readText(bytesToHex(text)) : undefined
  } catch {
    return undefined
  }
}

function nameRecipient({ script, network }: { script: Uint8Array; network: BtcForkNetwork }): string {
  try {
    return scriptPkToAddress(script, network)
  } catch {
    // A script without an address form is shown in hex instead of stopping the payment.
    return `Script ${bytesToHex(script)}`
  }
}
