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
}): Promise<TestAccount> {
  if (signer !== 'a device') {
    const { addAccount } = await createWalletTestSet({ networkId, phrase: signer && wellKnownPhrase })
    return addAccount(deriveType)
  }
  const { backgroundApi, account } = await createDeviceTestSet({
    networkId,
    deriveType,
    answers: createDeviceSdk({ phrase: 'test … junk' }),
  })
  await backgroundApi.serviceAccountProfile.fetchAccountDetails(account)
  return { backgroundApi, account }
}
