/*
 * Reads a transaction that a site has built and works out what it does to the account. The hex is
 * split into its raw parts, and the body is decoded only to be looked at: the parts themselves are
 * kept, since encoding them anew could change the hash that is signed. Inputs, outputs, collateral
 * and withdrawals are matched with the account's coins and addresses, which gives the amount
 * spent. Whatever doesn't have the expected shape is refused by throwing.
 */
import { concatBytes } from '@noble/hashes/utils.js'
import { readCbor, splitCbor } from '@shared/cbor/cbor'
import type { CborValue } from '@shared/cbor/cbor'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { describeCoin } from '../../base/coins/describeCoin'
import { getStakeAddress } from '../addresses/readAddress'
import { writeAddress } from '../addresses/writeAddress'
import { sumAmounts } from './assets'
import type { AdaAsset, AdaCoin, AdaOutput, ChangeAddressAda, EncodedTxAda } from './encodedTx'
import { readSet } from './readSet'

// Transactions by the CDDL of Cardano's ledger, eras Babbage and Conway.

const { bytesToHex, hexToBytes } = bytesHelpers

/** Written by CBOR: all programs have run well. */
const IS_VALID = 0xf5

/**
 * It never returns, so it can stand as the other branch of a choice, and the readers below keep
 * their exact types.
 */
const refuse = (): never => {
  throw new KelvraLocalError('Not a Cardano transaction')
}
const toHex = (value: CborValue | undefined) => (value instanceof Uint8Array ? bytesToHex(value) : refuse())
/**
 * CBOR integers arrive as bigint, which is why the fields of a body are looked up by 0n, 1n and so
 * on.
 */
const toNumber = (value: CborValue | undefined) => (typeof value === 'bigint' ? value : refuse())
const toMap = (value: CborValue | undefined) => (value instanceof Map ? value : refuse())

function readAssets(value: CborValue | undefined): AdaAsset[] {
  return Array.from(toMap(value)).flatMap(([policy, names]) =>
    Array.from(toMap(names), ([name, quantity]) => ({
      unit: toHex(policy) + toHex(name),
      quantity: toNumber(quantity).toString(),
    })),
  )
}

/** Older ones are lists, newer ones have numbers for their parts. */
function readOutput(output: CborValue): AdaOutput {
  const [bytes, value] = output instanceof Map ? [output.get(0n), output.get(1n)] : readSet(output)
  // A value is either the bare amount or a pair of the amount and its tokens.
  const [amount, assets] = Array.isArray(value) ? value : [value]
  return {
    address: writeAddress(hexToBytes(toHex(bytes))),
    amount: toNumber(amount).toString(),
    assets: assets === undefined ? [] : readAssets(assets),
  }
}

/** The account's earnings go by its stake address. */
const readWithdrawn = ({ withdrawals, address }: { withdrawals?: CborValue; address: string }): bigint =>
  (withdrawals === undefined ? [] : [...toMap(withdrawals)])
    .filter(([owner]) => writeAddress(hexToBytes(toHex(owner))) === getStakeAddress(address))
    .reduce((sum, [, amount]) => sum + toNumber(amount), 0n)

/** What a site wants signed, which is signed over the site's own bytes. */
export function readSiteTx({
  txHex,
  coins,
  addresses,
  changeAddress,
  network: { decimals, feeMeta },
}: {
  txHex: string
  coins: readonly AdaCoin[]
  /** Of the account. */
  addresses: readonly string[]
  changeAddress: ChangeAddressAda
  network: Pick<ServerNetwork, 'decimals' | 'feeMeta'>
}): EncodedTxAda {
  const [body, witnesses, ...rest] = splitCbor(hexToBytes(txHex))
  // A transaction has four parts: body, witnesses, the mark of validity and further data. The last
  // two must both be there, and stay together as the rest.
  if (!body || !witnesses || rest.length !== 2) return refuse()
  const fields = toMap(readCbor(body))
  const findCoins = (list: CborValue | undefined) => {
    // A set, so that a coin named twice is counted once.
    const ids = new Set(
      readSet(list).map((input) => {
        const [txid, vout] = readSet(input)
        return describeCoin({ txid: toHex(txid), vout: Number(toNumber(vout)) })
      }),
    )
    // Inputs of others aren't among the coins and drop out here, so the sums below are about this
    // account alone.
    return Array.from(ids).flatMap((id) => coins.find((coin) => describeCoin(coin) === id) ?? [])
  }
  const inputs = findCoins(fields.get(0n))
  // What goes to an address of the account counts as change, whoever put it there.
  const outputs = readSet(fields.get(1n))
    .map(readOutput)
    .map((output) => ({ ...output, ...(addresses.includes(output.address) && { isChange: true }) }))
  // A missing fee is refused, while missing lists of inputs or outputs are read as empty.
  const fee = toNumber(fields.get(2n))
  const collateral = findCoins(fields.get(13n))
  const returned = fields.get(16n)
  // A program can be made to fail, and then these are the only outputs: a site would have them for itself.
  const isReturned = returned === undefined || addresses.includes(readOutput(returned).address)
  // The mark of validity is a single byte. A site's transaction passes only if it says that its
  // programs succeed, and if collateral of the account doesn't have its remainder sent to someone
  // else.
  if (rest[0]?.[0] !== IS_VALID || (collateral.length > 0 && !isReturned)) {
    throw new KelvraLocalError('The transaction is made to fail at the account’s expense')
  }
  // Earnings withdrawn come in like an input. With 10 from coins, 3 withdrawn and 12 returned, the
  // account spends 10 + 3 − 12 = 1; the result is negative if it gets more than it gives.
  const withdrawn = readWithdrawn({ withdrawals: fields.get(5n), address: changeAddress.address })
  // The first output to someone else stands for the payment in transferInfo; with none, it is
  // shown as 0 sent to the account itself.
  const payment = outputs.find(({ isChange }) => !isChange)
  return {
    inputs,
    outputs,
    fee: fee.toString(),
    totalSpent: (
      sumAmounts(inputs) +
      withdrawn -
      sumAmounts(outputs.filter(({ isChange }) => isChange))
    ).toString(),
    totalFeeInNative: writeAmount({ units: fee, decimals: feeMeta.decimals }),
    tx: {
      body: bytesToHex(body),
      witnesses: bytesToHex(witnesses),
      rest: bytesToHex(concatBytes(...rest)),
      collateral,
    },
    changeAddress,
    signOnly: false,
    withdrawn: withdrawn.toString(),
    transferInfo: {
      from: changeAddress.address,
      to: payment?.address ?? changeAddress.address,
      amount: writeAmount({ units: payment?.amount ?? '0', decimals }),
    },
  }
}
