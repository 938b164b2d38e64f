import type { BackgroundApi } from '@background/api/BackgroundApi'

/** A device that was reset opens none of its former wallets, and all that it has now. */
export async function updateHwWalletsDeprecatedStatus({
  backgroundApi: { serviceAccount },
  connectId,
  deviceId,
}: {
  backgroundApi: BackgroundApi
  connectId: string
  /** As the device tells it now. Missing when it has just been wiped. */
  deviceId?: string
}): Promise<void> {
  const wallets = await serviceAccount.getAllHwQrWalletWithDevice({ filterQrWallet: true })
  const willUpdateDeprecateMap = Object.fromEntries(
    Object.entries(wallets).flatMap(([walletId, { device }]) =>
      device?.connectId && [device.connectId, device.bleConnectId].includes(connectId)
        ? [[walletId, device.deviceId !== deviceId]]
        : [],
    ),
  )
  await serviceAccount.updateWalletsDeprecatedState({ willUpdateDeprecateMap })
}
