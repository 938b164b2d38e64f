import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { createDeviceTestSet } from './createDeviceTestSet'
import { createWalletTestSet, wellKnownPhrase, type TestAccount } from './createWalletTestSet'

/** Each has a published phrase of its own: a chain remembers what an address has paid. */
export type Signer = 'a phrase' | 'a device'

/** An account with its first coins, of a new wallet unless it is told who signs. */
export async function createSignerAccount({
  networkId,
  deriveType,
  signer,
}: {
  networkId: string
  deriveType?: string
  signer?: Signer
}): Promise<{ app: TestAccount; address: string }> {
  const app = await createApp()
  const { address } = await app.backgroundApi.serviceAccount.getAccount(app.account)
  return { app, address }

  async function createApp(): Promise<TestAccount> {
    if (signer !== 'a device') {
      const { addAccount } = await createWalletTestSet({ networkId, phrase: signer && wellKnownPhrase })
      return addAccount(deriveType)
    }
    const answers = createDeviceSdk({ phrase: 'test … junk' })
    const device = await createDeviceTestSet({ networkId, deriveType, answers })
    await device.backgroundApi.serviceAccountProfile.fetchAccountDetails(device.account)
    return device
  }
}
