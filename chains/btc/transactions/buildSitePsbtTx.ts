import { SigHash } from '@scure/btc-signer'
import type { Transaction } from '@scure/btc-signer'
import { KelvraLocalError } from '@shared/errors'
import type { BtcEncodedTx, BtcInputToSign } from '@shared/types/btcEncodedTx'
import type { DBAccount } from '@shared/types/dbAccount'
import type { ServerUtxo } from '@shared/types/serverAccount'
import { describeCoin } from '../../base/coins/describeCoin'
import type { BtcForkNetwork } from '../sdk/btcForkNetworks'
import { getInputsToSignFromPsbt } from '../sdk/psbt'
import { describePsbtTx } from './describePsbtTx'

/** An input that a site names. */
export type WantedInput = { index: number; sighashTypes?: number[] }

/** As many as fit into the largest transaction that nodes pass on. The library takes minutes for some more. */
const mostInputs = 2500

const { ALL, ALL_ANYONECANPAY, DEFAULT, SINGLE, SINGLE_ANYONECANPAY } = SigHash

const kindNames = new Map<number, string>([
  [ALL, 'ALL'],
  [ALL_ANYONECANPAY, 'ALL | ANYONECANPAY'],
  [SINGLE, 'SINGLE'],
  [SINGLE_ANYONECANPAY, 'SINGLE | ANYONECANPAY'],
])
const singles: readonly number[] = [SINGLE, SINGLE_ANYONECANPAY]

/** Taproot has a kind of its own that covers the same as ALL. */
const readKind = (type: number = ALL): number => (type === DEFAULT ? ALL : type)
const getKind = ({ sighashTypes = [] }: BtcInputToSign): number => readKind(sighashTypes[0])

function findInputsToSign({
  wanted,
  ...params
}: Parameters<typeof getInputsToSignFromPsbt>[0] & { wanted?: readonly WantedInput[] }): BtcInputToSign[] {
  const open = getInputsToSignFromPsbt(params)
  if (!wanted) return open
  // A site may name thousands, and each as often as it likes.
  const inputs = new Map(open.map((input) => [input.index, input]))
  return wanted.map(({ index, sighashTypes }) => {
    const input = inputs.get(index)
    if (!input) throw new KelvraLocalError(`Input ${index} can’t be signed`)
    if (sighashTypes && !sighashTypes.map(readKind).includes(getKind(input))) {
      throw new KelvraLocalError(`Input ${index} asks for another kind of signature`)
    }
    return input
  })
}

/** A signature that covers no output lets anybody take the coin. */
function checkKinds(inputs: readonly BtcInputToSign[], { outputsLength }: Transaction): void {
  for (const input of inputs) {
    const kind = getKind(input)
    const isSafe = kindNames.has(kind) && (!singles.includes(kind) || input.index < outputsLength)
    if (!isSafe) throw new KelvraLocalError(`The signature of input ${input.index} would give its coin away`)
  }
}

const sum = (values: readonly (bigint | undefined)[]): bigint =>
  values.reduce((total: bigint, value = 0n) => total + value, 0n)

/** A PSBT as somebody else wrote it, held against what the account knows of its coins. */
export function buildSitePsbtTx({
  psbt,
  network,
  account,
  coins,
  wanted,
  isProvider = false,
}: {
  psbt: Transaction
  network: BtcForkNetwork
  account: Pick<DBAccount, 'address' | 'path' | 'pub'>
  /** All that the account has. */
  coins: readonly ServerUtxo[]
  /** Missing: all inputs of the account. */
  wanted?: readonly WantedInput[]
  /** Who wrote it works for this account, which signs wherever a signature is missing. */
  isProvider?: boolean
}): BtcEncodedTx {
  if (psbt.inputsLength > mostInputs) throw new KelvraLocalError('The PSBT is too large for a transaction')
  const inputsToSign = findInputsToSign({
    psbt,
    psbtNetwork: network,
    account,
    wanted,
    isBtcWalletProvider: isProvider || wanted !== undefined,
  })
  if (inputsToSign.length === 0) throw new KelvraLocalError('The account has nothing to sign in this PSBT')
  checkKinds(inputsToSign, psbt)

  const encodedTx = describePsbtTx({ psbt, network, account, inputsToSign })
  const { inputs, outputs } = encodedTx
  const signed = new Set(inputsToSign.map(({ index }) => index))
  const ownCoins = new Map(coins.map((coin) => [describeCoin(coin), coin.value]))
  const ownValues = inputs.map((input, at) => {
    const value = ownCoins.get(describeCoin(input))
    // Signed texts (BIP-322) have the form of such a transaction: it could be a login at another site.
    if (signed.has(at) && input.value === '0') {
      throw new KelvraLocalError(`The coin of ${input.txid} is worth nothing`)
    }
    // The signatures of the other coins don't cover what this one is worth: the rest would be lost as a fee.
    if (signed.has(at) && value !== undefined && value !== input.value) {
      throw new KelvraLocalError(`The coin of ${input.txid} isn't worth ${input.value}`)
    }
    const isOwn = signed.has(at) || value !== undefined || input.address === account.address
    return isOwn ? BigInt(value ?? input.value) : undefined
  })
  const given = sum(ownValues)
  const fee = given - sum(outputs.map(({ value }) => BigInt(value)))
  const partial = inputsToSign.filter((input) => getKind(input) !== ALL)
  const isAlone = ownValues.every((value) => value !== undefined) && partial.length === 0
  if (isAlone && fee >= 0n) return { ...encodedTx, fee: fee.toString() }

  // Each signature can be used without the others, so that only what the weakest covers is sure.
  const covered = partial.filter((input) => singles.includes(getKind(input))).map(({ index }) => index)
  const returned = outputs.map(({ address, value }, at) => {
    const isSure = covered.length === 0 || covered.includes(at)
    return isSure && address === account.address ? BigInt(value) : 0n
  })
  const getCoin = (at: number) => ownValues[at] ?? 0n
  // Whoever takes the coin that goes for too little leaves the one with the good price.
  const hasLoss = covered.some((at) => (returned[at] ?? 0n) < getCoin(at))
  const sure = sum(returned.map((value, at) => (hasLoss && value > getCoin(at) ? getCoin(at) : value)))
  // Signed twice, with two coins, it can be joined to one transaction: the account pays alone then what others get.
  const isJoinable = partial.some((input) => getKind(input) === ALL_ANYONECANPAY)
  const toOthers = sum(
    outputs.map(({ address, value }) => (address === account.address ? 0n : BigInt(value))),
  )
  const left = given > toOthers ? given - toOthers : 0n
  return {
    ...encodedTx,
    // Who pays it can't be told. It is in what the account gives.
    fee: '0',
    psbtShare: {
      given: given.toString(),
      returned: (isJoinable && left < sure ? left : sure).toString(),
      partialSignatures: [...new Set(partial.map((input) => kindNames.get(getKind(input)) ?? ''))],
    },
  }
}
