import { devSettingsPersistAtom } from '@background/states/atoms'
import { accountHelpers } from '@shared/accounts/accountHelpers'

/** Who sends a transaction once it is signed. An outside wallet does so as it signs. */
export async function findSender({
  accountId,
  signOnly,
}: {
  accountId: string
  signOnly?: boolean
}): Promise<'wallet' | 'outsideWallet' | 'nobody'> {
  if (signOnly) return 'nobody'
  if (accountHelpers.isExternalAccount({ accountId })) return 'outsideWallet'
  const { enabled, settings } = await devSettingsPersistAtom.get()
  return enabled && settings?.alwaysSignOnlySendTx ? 'nobody' : 'wallet'
}
