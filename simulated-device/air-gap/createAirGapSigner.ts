/*
 * Plays the signing side of an air-gapped device: it reads a code, works out what to ask the
 * owner, and makes the code that answers it. Reading and answering are two steps, so a signature
 * comes into being only when the caller calls answer after the owner has agreed. Signing requests
 * go through a check of wallet, path and address before the chain's own reader sees them;
 * Bitcoin's PSBTs go to a reader of their own, and other codes are taken as calls. All of it works
 * on the keys of the one seed given at creation.
 */
import { KelvraRequestDeviceQR } from '@chains/base/airGap/KelvraRequestDeviceQR'
import {
  cryptoPsbt,
  deviceKeys,
  ethSignature,
  ethSignRequest,
  signature,
  signRequest,
  type AirGapSignRequest,
} from '@shared/airGap/airGapRecords'
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { Ur } from '@shared/ur/Ur'
import type { Question } from '../firmware/DeviceSide'
import { readPsbt } from '../chains/bitcoin/readPsbt'
import { btc } from './chains/btc'
import { evm } from './chains/evm'
import { sol } from './chains/sol'
import { tron } from './chains/tron'
import { createDeviceKeys } from './createDeviceKeys'
import type { ReadOrder, SignerChain } from './SignerChain'

/**
 * Keyed by the chain names that requests use. Two names share Bitcoin's entry, which is told the
 * name when it derives an address.
 */
const chains: Partial<Record<string, SignerChain>> = { btc, tbtc: btc, evm, sol, tron }

function getChain(name: unknown): SignerChain {
  // A missing name is looked up as text too, and so ends in the error below.
  const chain = chains[String(name)]
  if (chain) return chain
  throw new Error(`This device doesn’t know the chain ${String(name)}`)
}

const describeAddress = (label: string, chain: string, address: string) => ({
  label,
  value: getChain(chain).formatAddress?.(address) ?? address,
})

export type AirGapRequest = {
  /** Shown first. The owner compares it with what the app says. */
  question: Question
  /** Once the owner has agreed: what is shown to the app. */
  answer: () => Ur
}

/** The side of a device that is connected to nothing: it reads codes and shows others. */
export function createAirGapSigner({
  seed,
  ...device
}: {
  /** Of the wallet that is open. */
  seed: Uint8Array
  isHiddenWallet: boolean
  deviceId: string
  name: string
  deviceType: string
}) {
  const keys = createDeviceKeys(seed)

  // Everything given at creation except the seed, which was split off, is written beside the keys.
  const showKeys = (wanted: readonly { path: string; note?: string }[]): Ur =>
    deviceKeys.write({
      ...device,
      xfp: keys.xfp,
      keys: wanted.map(({ path, ...details }) => keys.exportKey(path, details)),
    })

  // The order matters: the wallet is checked before a key is derived, and the address before the
  // data is read, so a foreign request fails without a question.
  const readOrder = (order: AirGapSignRequest & { chain: string; chainId?: number }): ReadOrder => {
    checkIsOwn(order.xfp)
    const { chain, path, address } = order
    const key = keys.getKey(path)
    // Derives the address anew instead of believing the request. With path m/44'/60'/0'/0/1 and
    // the address of …/0/0, the two differ and it fails.
    if (getChain(chain).getAddress({ key, path, chain }) !== address) {
      throw new Error(`The key of ${address} isn’t where the app says`)
    }
    const { question, sign } = getChain(chain).read({ ...order, key })
    // The sender comes first, whatever the chain, and was checked above.
    return {
      question: { ...question, rows: [describeAddress('From', chain, address), ...question.rows] },
      sign,
    }
  }

  const checkIsOwn = (xfp: string | undefined) => {
    if (xfp !== keys.xfp) throw new Error('The request is for another wallet')
  }

  /** What the app asks beside signatures. */
  const readCall = (ur: Ur): AirGapRequest => {
    const { xfp, requestId, method, params } = KelvraRequestDeviceQR.fromUR(ur).data
    checkIsOwn(xfp)
    // Anything but a list counts as empty, and entries that aren't plain objects are dropped.
    const items = Array.isArray(params) ? params.filter(isPlainObject) : []
    if (method === 'getMultiAccounts') {
      const paths = items.flatMap((item) => (Array.isArray(item.paths) ? item.paths.map(String) : []))
      const rows = paths.map((path) => ({ label: 'Account', value: path }))
      return {
        question: { kind: 'publicKey', title: 'Show more accounts', rows },
        answer: () => showKeys(paths.map((path) => ({ path }))),
      }
    }
    if (method !== 'verifyAddress') throw new Error(`This device can’t do ${String(method)}`)
    const found = items.map((item) => {
      const [path, chain] = [String(item.path), String(item.chain)]
      const address = getChain(chain).getAddress({ key: keys.getKey(path), path, chain })
      // The owner sees the address as the chain formats it; the app gets it unformatted, with its
      // path.
      return { row: describeAddress('Address', chain, address), result: { path, address } }
    })
    return {
      question: {
        kind: 'address',
        title: 'Compare the address',
        rows: found.map(({ row }) => row),
      },
      answer: () =>
        new KelvraRequestDeviceQR({ requestId, result: found.map(({ result }) => result) }).toUR(),
    }
  }

  return {
    /** For a wallet that is to know this device. */
    showFirstKeys: (): Ur => showKeys([btc, evm, sol, tron].flatMap(({ firstKeys }) => firstKeys)),

    /** Fails for what isn't for this wallet, and for what this device can't read. */
    read: (ur: Ur): AirGapRequest => {
      switch (ur.type) {
        case ethSignRequest.type: {
          const request = ethSignRequest.read(ur)
          const { question, sign } = readOrder({ ...request, chain: 'evm' })
          // Spreading the request hands its id on to the answer, by which the app can match the
          // two.
          return { question, answer: () => ethSignature.write({ ...request, signature: sign() }) }
        }
        case signRequest.type: {
          const request = signRequest.read(ur)
          const { question, sign } = readOrder(request)
          return { question, answer: () => signature.write({ ...request, signature: sign() }) }
        }
        case cryptoPsbt.type: {
          // A PSBT skips readOrder and gets all the keys, since its inputs can lie at different
          // paths.
          const { question, sign } = readPsbt({ psbt: cryptoPsbt.read(ur), keys })
          return { question, answer: () => cryptoPsbt.write(sign()) }
        }
        default:
          return readCall(ur)
      }
    },
  }
}
