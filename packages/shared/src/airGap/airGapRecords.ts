import { CborTag, readCbor, writeCbor, type CborValue } from '../cbor/cbor'
import { bytesHelpers } from '../helpers/bytesHelpers'
import type { Ur } from '../ur/Ur'
import { readHdKey, readKeyPath, writeHdKey, writeKeyPath, type HdKey, type KeyOrigin } from './hdKey'
import { openRecord, readTag, writeFields } from './recordFields'

const { bytesToHex, hexToBytes } = bytesHelpers

/** What the wallet and an air-gap device show each other. What is of another kind, or incomplete, fails to be read. */
type AirGapRecord<Value> = { type: string; write: (value: Value) => Ur; read: (ur: Ur) => Value }

function defineRecord<Value>({
  type,
  write,
  read,
}: {
  type: string
  write: (value: Value) => CborValue
  read: (value: CborValue) => Value
}): AirGapRecord<Value> {
  return {
    type,
    write: (value) => ({ type, cbor: writeCbor(write(value)) }),
    read: (ur) => {
      if (ur.type !== type) throw new TypeError(`Not a ${type}, but a ${ur.type}`)
      return read(readCbor(ur.cbor))
    },
  }
}

const uuidTag = 37n

const writeId = (id: string) => new CborTag(uuidTag, hexToBytes(id.replaceAll('-', '')))

function readId(value: CborValue | undefined): string {
  const bytes = readTag(value, uuidTag)
  const hex = bytes instanceof Uint8Array ? bytesToHex(bytes) : ''
  return hex.replace(/^(.{8})(.{4})(.{4})(.{4})(.{12})$/, '$1-$2-$3-$4-$5')
}

// Published with BCR-2020-006.

/** As hex. A signed one is the answer. */
export const cryptoPsbt = defineRecord<string>({
  type: 'crypto-psbt',
  write: hexToBytes,
  read: (value) => {
    if (value instanceof Uint8Array) return bytesToHex(value)
    throw new TypeError('No PSBT')
  },
})

// Published with ERC-4527.

export type AirGapSignRequest = KeyOrigin & {
  /** A UUID, which the answer repeats. */
  requestId: string
  /** Hex. */
  signData: string
  /** By the chain's own list. */
  dataType: number
  address: string
  /** Who asks. */
  origin: string
}

/** Hex. */
type AirGapSignature = { requestId: string; signature: string }

export const ethSignRequest = defineRecord<AirGapSignRequest & { chainId: number }>({
  type: 'eth-sign-request',
  write: ({ requestId, signData, dataType, chainId, address, origin, ...key }) =>
    writeFields({
      1: writeId(requestId),
      2: hexToBytes(signData),
      3: BigInt(dataType),
      4: BigInt(chainId),
      5: writeKeyPath(key),
      6: hexToBytes(address),
      7: origin,
    }),
  read: (value) => {
    const fields = openRecord(value)
    return {
      requestId: readId(fields.value(1)),
      signData: fields.hex(2),
      dataType: fields.number(3),
      chainId: fields.number(4),
      ...readKeyPath(fields.value(5)),
      address: `0x${fields.hex(6)}`,
      origin: fields.text(7),
    }
  },
})

const defineSignature = (type: string) =>
  defineRecord<AirGapSignature>({
    type,
    write: ({ requestId, signature }) => writeFields({ 1: writeId(requestId), 2: hexToBytes(signature) }),
    read: (value) => {
      const fields = openRecord(value)
      return { requestId: readId(fields.value(1)), signature: fields.hex(2) }
    },
  })

/** r, s and v in a row. */
export const ethSignature = defineSignature('eth-signature')

// Our own, where nothing is published that several makers use. Devices know them by these numbers: never change them.

/** A device with the keys that it shows to a wallet. */
type ExportedDevice = {
  /** The same for all wallets of the device. */
  deviceId: string
  name: string
  deviceType: string
  /** Only a passphrase opens this wallet. */
  isHiddenWallet: boolean
  xfp: string
  keys: HdKey[]
}

export const deviceKeys = defineRecord<ExportedDevice>({
  type: 'kelvra-device-keys',
  write: ({ deviceId, name, deviceType, isHiddenWallet, xfp, keys }) =>
    writeFields({
      1: deviceId,
      2: name,
      3: deviceType,
      4: isHiddenWallet,
      5: hexToBytes(xfp),
      6: keys.map(writeHdKey),
    }),
  read: (value) => {
    const fields = openRecord(value)
    return {
      deviceId: fields.text(1),
      name: fields.text(2),
      deviceType: fields.text(3),
      isHiddenWallet: fields.flag(4),
      xfp: fields.hex(5),
      keys: fields.list(6).map(readHdKey),
    }
  },
})

/** For chains without a published request: `chain` is the chain's implementation. */
export const signRequest = defineRecord<AirGapSignRequest & { chain: string }>({
  type: 'kelvra-sign-request',
  write: ({ requestId, signData, dataType, chain, address, origin, ...key }) =>
    writeFields({
      1: writeId(requestId),
      2: hexToBytes(signData),
      3: BigInt(dataType),
      4: chain,
      5: writeKeyPath(key),
      6: address,
      7: origin,
    }),
  read: (value) => {
    const fields = openRecord(value)
    return {
      requestId: readId(fields.value(1)),
      signData: fields.hex(2),
      dataType: fields.number(3),
      chain: fields.text(4),
      ...readKeyPath(fields.value(5)),
      address: fields.text(6),
      origin: fields.text(7),
    }
  },
})

export const signature = defineSignature('kelvra-signature')
