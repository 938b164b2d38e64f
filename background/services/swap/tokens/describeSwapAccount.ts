import type { BackgroundApi } from '@background/api/BackgroundApi'

/** What the swap server needs beside an address to find an account's coins. */
export async function describeSwapAccount({
  backgroundApi: { serviceAccount, serviceSetting },
  accountId,
  accountAddress,
  networkId,
}: {
  backgroundApi: BackgroundApi
  accountId?: string
  accountAddress?: string
  networkId?: string
}): Promise<{ xpub?: string; withCheckInscription?: true }> {
  if (!accountId || !accountAddress || !networkId) return {}
  const account = { accountId, networkId }
  const [xpub, isProtected] = await Promise.all([
    findXpub(),
    serviceSetting
      .getInscriptionProtection()
      .then((isOn) => isOn && serviceSetting.checkInscriptionProtectionEnabled(account)),
  ])
  return { xpub, ...(isProtected && { withCheckInscription: true }) }

  /** Of another account's address, the key would tell the wrong coins. */
  async function findXpub(): Promise<string | undefined> {
    try {
      const ownAddress = await serviceAccount.getAccountAddressForApi(account)
      return ownAddress === accountAddress ? await serviceAccount.getAccountXpub(account) : undefined
    } catch {
      return undefined
    }
  }
}
