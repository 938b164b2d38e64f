/*
 * Carries the device record of a hardware wallet over and returns the device as the current
 * database reads it. The old record is first matched by raw device id and uuid; only without a
 * match is it rebuilt and added under its old id.
 */
import { isPlainObject } from '@shared/helpers/isPlainObject'
import type { DBDevice } from '@shared/types/dbDevice'
import type { RefilledDevice } from '@shared/types/refilledRecords'
import type { V4DBDevice, V4DBWallet } from '@shared/types/v4Records'
import type { V4MigrationForAccount } from './V4MigrationForAccount'

/** A device that was connected in this version already stays as it is, under whatever id. */
export async function migrateDevice({
  manager: { backgroundApi, v4dbHubs },
  v4wallet: { id: v4walletId },
  v4device,
}: {
  manager: V4MigrationForAccount
  v4wallet: V4DBWallet
  v4device: V4DBDevice | undefined
}): Promise<RefilledDevice | undefined> {
  if (!v4device) return undefined
  const { localDb } = backgroundApi
  v4dbHubs.logger.saveWalletDeviceDetailsV4({ v4walletId, v4device })
  const { deviceId: rawDeviceId, uuid } = v4device
  const known = await localDb.getExistingDevice({ rawDeviceId, uuid })
  if (!known) await localDb.addDbDevice({ device: buildV5Device(v4device), skipIfExists: true })
  // A matched device may have another id than the old record, so its own id goes first.
  const v5device = await localDb.getDevice(known?.id ?? v4device.id)
  v4dbHubs.logger.saveWalletDeviceDetailsV5({ v4walletId, v5device })
  return v5device
}

function buildV5Device({ mac, payloadJson, ...device }: V4DBDevice): DBDevice {
  const payload = readPayload(payloadJson)
  // The flag is turned round: onDeviceInputPin true gives false, and a payload without it gives
  // true. A payload that can't be read leaves settingsRaw empty.
  const settings = payload && { inputPinOnSoftware: !payload.onDeviceInputPin }
  return { ...device, connectId: mac || '', settingsRaw: settings ? JSON.stringify(settings) : '' }
}

function readPayload(payloadJson: unknown): Record<string, unknown> | undefined {
  try {
    const payload: unknown = typeof payloadJson === 'string' ? JSON.parse(payloadJson) : payloadJson
    return isPlainObject(payload) ? payload : undefined
  } catch {
    return undefined
  }
}
