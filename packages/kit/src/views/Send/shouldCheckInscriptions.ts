import { backgroundApiProxy } from '@background/api/backgroundApiProxy'
import { settingsPersistAtom } from '@background/states/atoms'

/** Whether coins that carry an inscription are kept from being spent. */
export async function shouldCheckInscriptions(account: {
  accountId: string
  networkId: string
  mergeDeriveAssetsEnabled?: boolean
}): Promise<boolean> {
  const { inscriptionProtection } = await settingsPersistAtom.get()
  return inscriptionProtection && backgroundApiProxy.serviceSetting.checkInscriptionProtectionEnabled(account)
}
