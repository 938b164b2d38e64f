/*
 * Builds a chain's vault for tests in which the key is on a device. The account, the network and
 * the device's answers are put into a test background, and the vault reads them from there as it
 * would in the app.
 */
import type { DBAccount } from '@shared/types/dbAccount'
import type { DBDevice } from '@shared/types/dbDevice'
import type { RefilledWallet } from '@shared/types/refilledRecords'
import type { ServerNetwork } from '@shared/types/serverNetwork'
import type { HardwareSdk, VaultBackground, VaultOptions } from '../base/types'
import type { VaultBase } from '../base/VaultBase'
import { createHardwareSdk } from './testDevices'
import { createAccount, createVaultBackground } from './testVault'

export const testDeviceParams = {
  dbDevice: { connectId: 'connect', deviceId: 'device' } as DBDevice,
  dbWallet: {} as RefilledWallet,
  deviceCommonParams: { useEmptyPassphrase: true },
}

/** A vault of an account whose key is on a device, which answers as the test says. */
export function createDeviceVault<Vault extends VaultBase>({
  Vault: ChainVault,
  network,
  account: { path, ...fields },
  answers,
  services,
}: {
  Vault: new (options: VaultOptions) => Vault
  network: ServerNetwork
  account: Pick<DBAccount, 'path'> & Partial<DBAccount>
  answers: Partial<HardwareSdk>
  /** What else the chain asks the background for. */
  services?: Partial<VaultBackground>
}): Vault {
  // The test's fields come last and may replace even the id, which is why the vault below takes
  // account.id.
  const account = createAccount({ id: `hw-1--${path}`, path, impl: network.impl, ...fields })
  const sdk = createHardwareSdk(answers)
  // The three answers below are laid over this, so an account, network or SDK getter passed in
  // services has no effect. Other methods of those services are kept.
  const known = createVaultBackground(services)
  const vault = new ChainVault({
    networkId: network.id,
    accountId: account.id,
    backgroundApi: {
      ...known,
      serviceAccount: { ...known.serviceAccount, getDBAccount: async () => account },
      serviceNetwork: { ...known.serviceNetwork, getNetwork: async () => network },
      serviceHardware: { ...known.serviceHardware, getSDKInstance: async () => sdk },
    },
  })
  vault.addKeyring()
  return vault
}
