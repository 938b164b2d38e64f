/*
 * Reads a PSBT into a question for the owner and a function that signs it. For each input and
 * output it looks for an origin with this device's fingerprint, derives that key and compares
 * scripts. Inputs that pass are the ones to sign, and their paths decide which outputs are change.
 * The question and the signatures use the same parsed transaction, so nothing may alter it between
 * the two.
 */
import type { BtcSigner } from '@chains/btc/core/findSigners'
import { signInput } from '@chains/btc/core/signInput'
import { getBtcForkNetwork } from '@chains/btc/sdk/btcForkNetworks'
import { parsePsbt } from '@chains/btc/sdk/psbt'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { DeviceKeys } from '../../air-gap/createDeviceKeys'
import type { ReadOrder } from '../../air-gap/SignerChain'
import { describePayment, isChangePath } from './describePayment'
import { createSigner, type KnownCoin } from './signers'

const { bytesToHex } = bytesHelpers
const HARDENED = 0x80000000
const SIGHASH_ALL = 1

type Origin = { fingerprint: number; path: number[] }
type Derivations = {
  bip32Derivation?: [Uint8Array, Origin][]
  tapBip32Derivation?: [Uint8Array, { der: Origin }][]
}

/**
 * Steps from 0x80000000 upwards are hardened: 2147483732 is that plus 84 and becomes 84', while 0
 * stays 0.
 */
const writePath = (steps: number[]): string =>
  ['m', ...steps.map((step) => (step < HARDENED ? `${step}` : `${step - HARDENED}'`))].join('/')

/** Air-gap devices aren't told the coin. */
const getCoin = ([, coinType]: number[]): KnownCoin =>
  coinType === HARDENED + 1
    ? { title: 'Testnet', network: getBtcForkNetwork('tbtc') }
    : { title: 'Bitcoin', network: getBtcForkNetwork('btc') }

/**
 * Whoever wrote the PSBT says whose the coins are. It counts only where this device's own key leads to the same script:
 * else somebody else's address could pass for change.
 */
function findOwnSigner({
  keys,
  script,
  coin,
  derivations: { bip32Derivation = [], tapBip32Derivation = [] },
}: {
  keys: DeviceKeys
  script: Uint8Array | undefined
  coin: KnownCoin | undefined
  derivations: Derivations
}): { signer: BtcSigner; coin: KnownCoin; address_n: number[] } | undefined {
  // Taproot origins are nested one level deeper, under der. Both lists are joined so that one
  // search covers them.
  const origins = [
    ...bip32Derivation.map(([, origin]) => origin),
    ...tapBip32Derivation.map(([, { der }]) => der),
  ]
  // The fingerprint is a number in the PSBT but hex text in xfp, hence the parsing. It is merely a
  // hint, and the comparison of scripts below decides.
  const origin = origins.find(({ fingerprint }) => fingerprint === Number.parseInt(keys.xfp, 16))
  if (!origin || !script) return undefined
  const { path: address_n } = origin
  const own = coin ?? getCoin(address_n)
  const signer = createSigner({ key: keys.getKey(writePath(address_n)), network: own.network, address_n })
  return bytesToHex(script) === bytesToHex(signer.payment.script)
    ? { signer, coin: own, address_n }
    : undefined
}

/** The answer is the PSBT with this device's signatures. */
export function readPsbt({
  psbt,
  keys,
  coin,
}: {
  psbt: string
  keys: DeviceKeys
  coin?: KnownCoin
}): ReadOrder {
  const transaction = parsePsbt(psbt)
  const inputs = Array.from({ length: transaction.inputsLength }, (_, index) => {
    const input = transaction.getInput(index)
    const { witnessUtxo, nonWitnessUtxo, index: vout = 0, sighashType } = input
    // The coin comes from the input itself or else from the transaction that paid it, at position
    // vout. Where both are missing, there is no script, so the input can't count as this wallet's.
    const { script, amount = 0n } = witnessUtxo ?? nonWitnessUtxo?.outputs[vout] ?? {}
    return { amount, sighashType, own: findOwnSigner({ keys, script, coin, derivations: input }) }
  })
  // The first coin of this wallet sets the title and network for the whole question. Without one
  // there would be nothing to sign.
  const found = inputs.find(({ own }) => own)?.own
  if (!found) throw new Error('None of these coins belongs to this wallet')
  const spentPaths = inputs.flatMap(({ own }) => (own ? [own.address_n] : []))

  const outputs = Array.from({ length: transaction.outputsLength }, (_, index) => {
    const output = transaction.getOutput(index)
    const { script = new Uint8Array(), amount = 0n } = output
    const own = findOwnSigner({ keys, script, coin, derivations: output })
    // Owning the output isn't enough: it also has to lie in an account that is spent from. A
    // payment to another account of the same wallet is therefore shown.
    return { script, amount, isChange: own !== undefined && isChangePath(own.address_n, spentPaths) }
  })
  // A missing type counts as ALL, which is 1 and fixes all inputs and outputs. NONE is 2 and
  // SINGLE is 3, and the flag for adding inputs turns 1 into 129, so anything above 1 leaves room
  // for changes. Inputs of others don't matter here.
  const isOpen = inputs.some(({ own, sighashType = SIGHASH_ALL }) => own && sighashType > SIGHASH_ALL)
  return {
    question: describePayment({ ...found.coin, inputs, outputs, isOpen }),
    sign: () => {
      for (const [index, { own, sighashType }] of inputs.entries()) {
        // The type that the input asks for is the only one allowed for it, the same one that was
        // weighed for the warning.
        const sighashTypes = sighashType === undefined ? undefined : [sighashType]
        if (own) signInput({ transaction, index, signer: own.signer, sighashTypes })
      }
      // The inputs aren't finalized, so other signers can still add their signatures to the PSBT.
      return bytesToHex(transaction.toPSBT())
    },
  }
}
