import { vi } from 'vitest'
import type { HardwareSdk, HwAllNetworkAddressPayload } from '@chains/base/types'
import { createHardwareSdk } from '@chains/testing/testDevices'
import { createDeviceSdk } from '@simulated-device/testing/createDeviceSdk'
import { createWalletTestSet } from './createWalletTestSet'
import type { TestAccount } from './createWalletTestSet'

/** An app with an account whose key is on a device: a simulated one, or one that answers as the test says. */
export async function createDeviceTestSet({
  networkId,
  deriveType = 'default',
  told,
  answers = createDeviceSdk(),
}: {
  networkId: string
  deriveType?: string
  /** Of the account, by a device that can't tell it. */
  told?: HwAllNetworkAddressPayload
  answers?: Partial<HardwareSdk>
}): Promise<TestAccount & Pick<Awaited<ReturnType<typeof createWalletTestSet>>, 'addAccount'>> {
  const { backgroundApi, addAccount } = await createWalletTestSet({ networkId })
  const { localDb, serviceAccount, serviceHardware } = backgroundApi
  const sdk = createHardwareSdk({
    allNetworkGetAddress: async (_connectId, _deviceId, { bundle }) => ({
      success: true,
      payload: bundle.map((question) => ({ ...question, payload: told })),
    }),
    ...answers,
  })
  vi.spyOn(serviceHardware, 'getSDKInstance').mockResolvedValue(sdk)
  const { wallet } = await localDb.createHwWallet({
    device: { connectId: 'connect', name: 'Safe', deviceType: 'tarnel', deviceId: 'device' },
    features: { device_id: 'device', label: 'Safe' },
    passphraseState: '',
    getFirstEvmAddressFn: async () => null,
  })
  const where = { walletId: wallet.id, networkId, deriveType, indexes: [0] }
  const { accounts } = await serviceAccount.addHDOrHWAccountsFn(where)
  return { backgroundApi, account: { accountId: accounts[0]?.id ?? '', networkId }, addAccount }
}
