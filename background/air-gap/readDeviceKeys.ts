import { HDKey } from '@scure/bip32'
import { deviceKeys } from '@shared/airGap/airGapRecords'
import type { HdKey } from '@shared/airGap/hdKey'
import { KelvraErrorAirGapInvalidQrCode } from '@shared/errors'
import { bytesHelpers } from '@shared/helpers/bytesHelpers'
import type { AirGapAccount, QrDevice } from '@shared/types/airGapWallet'
import type { Ur } from '@shared/ur/Ur'

export type ExportedKeys = { qrDevice: QrDevice; airGapAccounts: AirGapAccount[] }

/** What a device shows of itself and its keys. Refuses every other code. */
export function readDeviceKeys(ur: Ur): ExportedKeys {
  try {
    const { keys, ...qrDevice } = deviceKeys.read(ur)
    const airGapAccounts = keys.map(toAirGapAccount)
    // Without these, the wallet couldn't be told from others, or have an account.
    if (qrDevice.deviceId && qrDevice.xfp.length === 8 && keys.length > 0) return { qrDevice, airGapAccounts }
  } catch {
    // Told below.
  }
  throw new KelvraErrorAirGapInvalidQrCode({ autoToast: true })
}

function toAirGapAccount({ path, publicKey, note, ...node }: HdKey): AirGapAccount {
  return { path, publicKey, extendedPublicKey: writeExtendedKey({ path, publicKey, ...node }), note }
}

/** In the form of legacy Bitcoin accounts, from which each chain makes its own. */
function writeExtendedKey({
  path,
  publicKey,
  chainCode,
  parentFingerprint = '0',
}: Pick<HdKey, 'path' | 'publicKey' | 'chainCode' | 'parentFingerprint'>): string | undefined {
  if (!chainCode) return undefined
  const steps = path.split('/').slice(1)
  const lastStep = steps.at(-1) ?? '0'
  const key = new HDKey({
    depth: steps.length,
    index: Number.parseInt(lastStep, 10) + (lastStep.endsWith("'") ? 2 ** 31 : 0),
    parentFingerprint: Number.parseInt(parentFingerprint, 16),
    chainCode: bytesHelpers.hexToBytes(chainCode),
    publicKey: bytesHelpers.hexToBytes(publicKey),
  })
  return key.publicExtendedKey
}
