import { devSettingsPersistAtom } from '@background/states/atoms'

/** A developer may want one phrase in several wallets. */
export async function maySameHDWalletBeAdded(): Promise<boolean> {
  const { enabled, settings } = await devSettingsPersistAtom.get()
  return enabled && Boolean(settings?.allowAddSameHDWallet)
}
