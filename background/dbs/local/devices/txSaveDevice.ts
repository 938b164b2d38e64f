import type { DBDevice } from '@shared/types/dbDevice'
import type { LocalDbTransaction } from '../storage/LocalDatabase'
import { txAddRecords } from '../storage/writeRecords'

type SeenDevice = Pick<DBDevice, 'id' | 'name' | 'deviceId'> & Partial<DBDevice>

/** Adds a device when its first wallet is made. Of a known one it keeps what is new; an empty text says nothing. */
export function txSaveDevice({ tx, device }: { tx: LocalDbTransaction; device: SeenDevice }): void {
  const now = Date.now()
  const known = tx.get({ store: 'Device', id: device.id })
  if (known) {
    const seen = Object.entries(device).filter(([, value]) => value)
    Object.assign(known, Object.fromEntries(seen), { updatedAt: now })
    return
  }
  const unknown = { connectId: '', uuid: '', deviceType: '', settingsRaw: '', features: '' }
  const record = { ...unknown, ...device, createdAt: now, updatedAt: now }
  txAddRecords({ tx, name: 'Device', records: [record] })
}
