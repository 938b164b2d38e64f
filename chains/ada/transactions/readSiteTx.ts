import { concatBytes } from '@noble/hashes/utils.js'
import { readCbor, splitCbor } from '@shared/cbor/cbor'
import type { CborValue } from '@shared/cbor/cbor'
import { KelvraLocalError } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import { writeAmount } from '@shared/numbers/writeAmount'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import { describeCoin } from '../../base/coins/describeCoin'
import { writeAddress } from '../addresses/writeAddress'
import { sumAmounts } from './assets'
import type { AdaAsset, AdaCoin, AdaOutput, ChangeAddressAda, EncodedTxAda } from './encodedTx'
import { readSet } from './readSet'

const { bytesToHex, hexToBytes } = bytesHelpers

const refuse = (): never => {
  throw new KelvraLocalError('Not a Cardano transaction')
}
const toHex = (value: CborValue | undefined) => (value instanceof Uint8Array ? bytesToHex(value) : refuse())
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
  const [amount, assets] = Array.isArray(value) ? value : [value]
  return {
    address: writeAddress(hexToBytes(toHex(bytes))),
    amount: toNumber(amount).toString(),
    assets: assets === undefined ? [] : readAssets(assets),
  }
}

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
  if (!body || !witnesses || rest.length !== 2) return refuse()
  const fields = toMap(readCbor(body))
  const findCoins = (list: CborValue | undefined) => {
    const ids = new Set(
      readSet(list).map((input) => {
        const [txid, vout] = readSet(input)
        return describeCoin({ txid: toHex(txid), vout: Number(toNumber(vout)) })
      }),
    )
    return coins.filter((coin) => ids.has(describeCoin(coin)))
  }
  const inputs = findCoins(fields.get(0n))
  const outputs = readSet(fields.get(1n))
    .map(readOutput)
    .map((output) => ({ ...output, ...(addresses.includes(output.address) && { isChange: true }) }))
  const fee = toNumber(fields.get(2n))
  const payment = outputs.find(({ isChange }) => !isChange)
  return {
    inputs,
    outputs,
    fee: fee.toString(),
    totalSpent: (sumAmounts(inputs) - sumAmounts(outputs.filter(({ isChange }) => isChange))).toString(),
    totalFeeInNative: writeAmount({ units: fee, decimals: feeMeta.decimals }),
    tx: {
      body: bytesToHex(body),
      witnesses: bytesToHex(witnesses),
      rest: bytesToHex(concatBytes(...rest)),
      collateral: findCoins(fields.get(13n)),
    },
    changeAddress,
    signOnly: false,
    transferInfo: {
      from: changeAddress.address,
      to: payment?.address ?? changeAddress.address,
      amount: writeAmount({ units: payment?.amount ?? '0', decimals }),
    },
  }
}
