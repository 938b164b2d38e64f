/*
 * Checks which wallets are offered a hidden wallet beneath them. Each row of the table gives a
 * wallet and the answer expected while both switches are on, and the same wallet must then be
 * refused with either switch off.
 */
import { expect, it } from 'vitest'
import type { DeviceFeatures } from '@shared/types/deviceFeatures'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import { canAddHiddenWallet } from './canAddHiddenWallet'

/**
 * Builds a plain hardware wallet for a row to vary. The other fields are spread last, so they win
 * over the defaults, while featuresInfo is taken out because it belongs inside
 * associatedDeviceInfo.
 */
const createWallet = ({
  featuresInfo,
  ...fields
}: Partial<RefilledWallet> & { featuresInfo?: DeviceFeatures }): RefilledWallet => ({
  id: 'hw-device',
  name: '',
  type: 'hw',
  backuped: true,
  accounts: [],
  nextIds: {},
  walletNo: 1,
  walletOrder: 1,
  associatedDevice: 'device',
  associatedDeviceInfo: {
    id: 'device',
    name: '',
    connectId: '',
    uuid: '',
    deviceId: '',
    deviceType: 'ulvo',
    settingsRaw: '',
    features: '',
    createdAt: 1,
    updatedAt: 1,
    featuresInfo,
  },
  ...fields,
})

const withPassphrases = { passphrase_protection: true }
const hidden = createWallet({ id: 'hw-device-state', passphraseState: 'state' })
/**
 * Both id and type change, so that the wallet is an air-gap one whichever of them a helper looks
 * at.
 */
const qr = { id: 'qr-device', type: 'qr' } as const

it.each([
  ['a device with passphrases', createWallet({ featuresInfo: withPassphrases }), true],
  ['one without', createWallet({}), false],
  ['one without, that has hidden wallets', createWallet({ hiddenWallets: [hidden] }), true],
  ['one that was reset', createWallet({ featuresInfo: withPassphrases, deprecated: true }), false],
  ['a hidden wallet', { ...hidden, hiddenWallets: [hidden] }, false],
  ['an air-gap device', createWallet({ ...qr, featuresInfo: withPassphrases }), false],
  ['one that has hidden wallets', createWallet({ ...qr, hiddenWallets: [hidden] }), true],
  ['a phrase', createWallet({ id: 'hd-1', type: 'hd', hiddenWallets: [hidden] }), false],
])('hidden wallets under %s', (_, wallet, expected) => {
  // Spread first in the calls below, so that a later isEditMode or showAddHiddenInWalletSidebar
  // replaces one switch and leaves the other on.
  const editing = { isEditMode: true, showAddHiddenInWalletSidebar: true }
  expect(canAddHiddenWallet({ wallet, ...editing })).toBe(expected)
  expect(canAddHiddenWallet({ wallet, ...editing, isEditMode: false })).toBe(false)
  expect(canAddHiddenWallet({ wallet, ...editing, showAddHiddenInWalletSidebar: false })).toBe(false)
})
