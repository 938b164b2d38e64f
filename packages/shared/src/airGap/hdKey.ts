import { CborTag, type CborValue } from '../cbor/cbor'
import { bytesHelpers } from '../helpers/bytesHelpers'
import { openRecord, readTag, writeFields } from './recordFields'

const tags = { hdKey: 303n, keyPath: 304n, coinInfo: 305n }

/** Where a key stands below its root. */
export type KeyOrigin = {
  /** As in "m/44'/60'/0'". */
  path: string
  /** The root's fingerprint, eight hex digits. Empty where nobody says. */
  xfp: string
}

/** A public key as devices show it. Bytes are hex. */
export type HdKey = KeyOrigin & {
  /** 33 bytes. Keys of ed25519 have 32, and nothing below them. */
  publicKey: string
  /** Needed to derive the keys below. */
  chainCode?: string
  parentFingerprint?: string
  /** Of a network whose coins are worth nothing. */
  isTestnet?: boolean
  /** Tells keys apart that stand in the same place. */
  note?: string
}

const writeFingerprint = (xfp: string | undefined) => (xfp ? BigInt(`0x${xfp}`) : undefined)
const readFingerprint = (number: number) => number.toString(16).padStart(8, '0')

/** Each step is a number and whether it is hardened. */
export function writeKeyPath({ path, xfp }: KeyOrigin): CborTag {
  const steps = path.split('/').slice(1)
  const components = steps.flatMap((step) => [BigInt(step.replace("'", '')), step.endsWith("'")])
  return new CborTag(tags.keyPath, writeFields({ 1: components, 2: writeFingerprint(xfp) }))
}

export function readKeyPath(value: CborValue | undefined): KeyOrigin {
  const fields = openRecord(readTag(value, tags.keyPath))
  const components = fields.list(1)
  const steps = components.flatMap((step, at) => {
    if (at % 2 === 1) return []
    const isHardened = components[at + 1]
    // Others stand for many keys at once.
    if (typeof step !== 'bigint' || typeof isHardened !== 'boolean') throw new TypeError('Not one path')
    return [isHardened ? `${step}'` : `${step}`]
  })
  return { path: ['m', ...steps].join('/'), xfp: fields.has(2) ? readFingerprint(fields.number(2)) : '' }
}

/** `crypto-hdkey`, published with BCR-2020-007. */
export function writeHdKey(key: HdKey): CborTag {
  const { hexToBytes } = bytesHelpers
  const record = writeFields({
    3: hexToBytes(key.publicKey),
    4: key.chainCode ? hexToBytes(key.chainCode) : undefined,
    5: key.isTestnet ? new CborTag(tags.coinInfo, writeFields({ 2: 1n })) : undefined,
    6: writeKeyPath(key),
    8: writeFingerprint(key.parentFingerprint),
    10: key.note,
  })
  return new CborTag(tags.hdKey, record)
}

export function readHdKey(value: CborValue): HdKey {
  const fields = openRecord(readTag(value, tags.hdKey))
  if (fields.flag(2)) throw new TypeError('A private key must stay on its device')
  const coinInfo = fields.has(5) ? openRecord(readTag(fields.value(5), tags.coinInfo)) : undefined
  return {
    ...readKeyPath(fields.value(6)),
    publicKey: fields.hex(3),
    ...(fields.has(4) && { chainCode: fields.hex(4) }),
    ...(fields.has(8) && { parentFingerprint: readFingerprint(fields.number(8)) }),
    ...(coinInfo?.has(2) && { isTestnet: coinInfo.number(2) === 1 }),
    ...(fields.has(10) && { note: fields.text(10) }),
  }
}
